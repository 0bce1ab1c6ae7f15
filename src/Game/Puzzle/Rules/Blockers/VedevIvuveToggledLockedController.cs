using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Flipping jellies: shooters of the queue that lock and unlock whenever the player takes another one from it.</summary>
public sealed class VedevIvuveToggledLockedController(VedevIvuveConnectedShootersController connectedShooters) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private VedevIvuveLevelState _state = null!;

    // The rest of a glued group follows its first member without flipping anything again.
    private int _lastToggledGroupId;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _lastToggledGroupId = -1;
        foreach (var jelly in state.World.GetEntitiesWithComponent<ToggledComponent>())
            SetLocked(jelly, jelly.GetComponent<ToggledComponent>().State);

        // Late, after unlock conditions have counted the shooter.
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced, SignalCallbackPhase.Late)
            .On(SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>(), FreePickedJelly)
            .On(SignalBus.Get<VedevIvuveMachinePickedByPropellerSignal>(), OnMachinePickedByPropeller, SignalCallbackPhase.Late);
        state.IsInFastLoopAnimation.OnValueChanged += FreeAll;
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _state.IsInFastLoopAnimation.OnValueChanged -= FreeAll;
        _state = null!;
    }

    public void ForceUnlock(int machineId)
    {
        if (_state.World.GetEntity(machineId) is { } jelly && jelly.HasComponent<ToggledComponent>())
            SetToggled(jelly, false);
    }

    private void OnMachinePlaced(Source source, int machineId)
    {
        if (source is not (Source.Queue or Source.ShooterPicker)
            || _state.IsInFastLoopAnimation.Value
            || _state.World.GetEntity(machineId) is not { } machine
            || machine.HasComponent<JokerComponent>())
            return;

        _state.World.RemoveComponentFromEntity<ToggledComponent>(machineId);
        var groupId = machine.TryGetComponent<GroupComponent>(out var group) ? group.GroupId : -1;
        if (groupId > 0 && groupId == _lastToggledGroupId)
            return;
        _lastToggledGroupId = groupId;
        ToggleAllBut(groupId);
    }

    private void OnMachinePickedByPropeller(int machineId)
    {
        if (_state.IsInFastLoopAnimation.Value
            || !_state.IsMachineInQueue(machineId)
            || _state.World.GetEntity(machineId)?.HasComponent<JokerComponent>() != false)
            return;
        if (!connectedShooters.GetConnectedMachines(machineId).Exists(member => member != machineId && _state.BulletsOf(member) > 0))
            ToggleAllBut(-1);
    }

    private void FreePickedJelly(int machineId)
    {
        if (_state.IsInFastLoopAnimation.Value || _state.World.GetEntity(machineId) is not { } machine || !machine.HasComponent<ToggledComponent>())
            return;
        SetLocked(machine, false);
        _state.World.RemoveComponentFromEntity<ToggledComponent>(machineId);
    }

    private void ToggleAllBut(int groupId)
    {
        foreach (var jelly in AllJellies())
            if (groupId <= 0 || !jelly.TryGetComponent<GroupComponent>(out var group) || group.GroupId != groupId)
                SetToggled(jelly, !jelly.GetComponent<ToggledComponent>().State);
    }

    private void FreeAll(bool isInFastLoop)
    {
        foreach (var jelly in AllJellies())
            SetToggled(jelly, false);
    }

    private void SetToggled(Entity jelly, bool isLocked)
    {
        jelly.GetComponent<ToggledComponent>().State = isLocked;
        SetLocked(jelly, isLocked);
        SignalBus.Get<VedevIvuveFlippingJellyToggledSignal>().Invoke(jelly.Id, isLocked);
    }

    private void SetLocked(Entity jelly, bool isLocked)
    {
        if (!isLocked)
            _state.World.RemoveComponentFromEntity<LockedComponent>(jelly.Id);
        else if (!jelly.HasComponent<LockedComponent>())
            _state.World.AddComponentToEntity(jelly.Id, new LockedComponent());
    }

    // A copy: listeners may take components away.
    private Entity[] AllJellies() => [.. _state.World.GetEntitiesWithComponent<ToggledComponent>()];
}
