/*
 * Draws pooled pipes between neighbouring members of connected shooter groups. Initialize resolves
 * the controller, builds the pipes and subscribes; after that a destroyed group, a disconnected
 * machine or a connected machine that becomes head leads to ConnectAll, which returns the pipes to
 * the pool and builds them anew from the controller's Groups. The handlers use _level and
 * _shooters without a null check, so Initialize has to come first.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>Keeps a pipe between each two members of every glued group that follow one another.</summary>
public sealed class ConnectionPipesView(VedevIvuveMachinesView machines) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<SceneObject> _pipes = [];
    private LevelContext? _level;
    private VedevIvuveConnectedShootersController? _shooters;

    public void Initialize(LevelContext level)
    {
        _level = level;
        _shooters = level.Container.Resolve<VedevIvuveConnectedShootersController>();
        ConnectAll();
        _subscriptions
            .On(SignalBus.Get<VedevIvuveConnectedGroupDestroyedSignal>(), OnGroupDestroyed)
            .On(SignalBus.Get<VedevIvuveMachineDisconnectedFromGroupSignal>(), OnMachineDisconnected)
            .On(SignalBus.Get<VedevIvuveMachineBecameHeadSignal>(), OnBecameHead);
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        // Runs while _level is still set, because Clear reaches the pool through it.
        Clear();
        (_level, _shooters) = (null, null);
    }

    private void OnGroupDestroyed(int groupId) => ConnectAll();

    private void OnMachineDisconnected(int machineId, int groupId) => ConnectAll();

    // A hidden shooter shows its colour there.
    private void OnBecameHead(int machineId)
    {
        if (_shooters!.IsConnected(machineId))
            ConnectAll();
    }

    private void ConnectAll()
    {
        Clear();
        // Members 4, 7, 9 give the pipes 4-7 and 7-9; a group of one gives none.
        foreach (var members in _shooters!.Groups.Values)
            for (var i = 1; i < members.Count; i++)
                Connect(members[i - 1], members[i]);
    }

    /// <summary>
    /// Skips the pair if a view or a pipe is missing: without a view for 7, members 4, 7, 9 get no
    /// pipe, and 4 is not joined to 9.
    /// </summary>
    private void Connect(int first, int second)
    {
        // Locks and the like have no arms.
        if (machines.GetMachine(first) is not { } machine1 || machines.GetMachine(second) is not { } machine2
            || _level!.Pool.Take("ConnectionPipe") is not { } pipe)
            return;
        pipe.SetParent(Owner, keepWorld: false);
        pipe.Get<VedevIvuvePipeView>()!.Setup(machine1, MaterialOf(machine1), machine2, MaterialOf(machine2));
        _pipes.Add(pipe);
    }

    private Material MaterialOf(VedevIvuveMachineView machine)
    {
        var colors = _level!.Configuration.ColorConfiguration;
        // A hidden shooter's pipe must not give its colour away; one without a colour looks the
        // same.
        return machine.Entity!.HasComponent<HiddenShooterComponent>() || !machine.Entity.TryGetComponent<ColorComponent>(out var color)
            ? colors.HiddenGlueArmMaterial
            : colors.GetMachineColorDefinition(_level.ColorIdOf(color.ColorIndex)).Material;
    }

    private void Clear()
    {
        _pipes.ForEach(pipe => _level!.Pool.GiveBack(pipe));
        _pipes.Clear();
    }
}
