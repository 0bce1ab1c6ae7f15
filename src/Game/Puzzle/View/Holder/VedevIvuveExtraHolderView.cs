using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>The second row of waiting shooters: those for which the holder has no place after a revive.</summary>
public sealed class VedevIvuveExtraHolderView(VedevIvuveMachinesView machines, VedevIvuveMachineQueueView queue) : Component
{
    private const float MachineSpacing = 1.2f;
    private const float MaxWidth = 9.6f;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<int, (Tween Tween, Vector3 Target)> _moves = [];
    private LevelContext? _level;

    public void Initialize(LevelContext level)
    {
        _level = level;
        for (var i = 0; i < level.State.ExtraHolder.Count; i++)
            machines.GetMachine(level.State.ExtraHolder[i])?.StandInExtraHolder(PlaceOf(i, level.State.ExtraHolder.Count));
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachinesMovedToExtraHolderSignal>(), OnMachinesMoved)
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced)
            .On(SignalBus.Get<VedevIvuveHolderReorderedSignal>(), UpdateRow)
            .On(SignalBus.Get<VedevIvuveNestingJellySplitSignal>(), OnJellySplit);
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        _moves.Clear();
        _level = null;
    }

    private void UpdateRow()
    {
        var row = _level!.State.ExtraHolder;
        queue.LeaveRoom(row.Count > 0);
        for (var i = 0; i < row.Count; i++)
        {
            if (machines.GetMachine(row[i]) is not { IsBeingDestroyed: false, IsAloft: false } machine)
                continue;
            var target = PlaceOf(i, row.Count);
            var isMoving = _moves.TryGetValue(row[i], out var move) && move.Tween.IsActive;
            if (Vector3.DistanceSquared(isMoving ? move.Target : machine.Owner.WorldPosition, target) > 0.0001f)
                _moves[row[i]] = (machine.MoveToExtraHolder(target), target);
        }
    }

    // The row begins at its left end, so that nobody moves when one joins it. A long one stands closer.
    private Vector3 PlaceOf(int index, int count) =>
        Owner.ToWorld(new(MathF.Min(MachineSpacing, MaxWidth / Math.Max(1, count - 1)) * index - MaxWidth / 2, 0, 0));

    private void OnMachinesMoved(IReadOnlyList<int> machineIds) => UpdateRow();

    private void OnMachinePlaced(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        _moves.Remove(machineId);
        UpdateRow();
    }

    // The new shooters come out of the jelly.
    private void OnJellySplit(VedevIvuveNestingJellySplitSignalPayload split)
    {
        if (machines.GetView(split.SourceMachineId) is { } source)
        {
            foreach (var id in split.NewMachineIds)
                machines.GetView(id)?.SetPosition(source.Owner.WorldPosition);
        }

        UpdateRow();
    }
}
