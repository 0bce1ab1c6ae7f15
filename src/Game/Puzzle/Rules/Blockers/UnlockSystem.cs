using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Takes away what a key has opened.</summary>
public sealed class UnlockSystem : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<UnlockerActivatedSignal>().Subscribe(OnUnlockerActivated);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<UnlockerActivatedSignal>().Unsubscribe(OnUnlockerActivated);
        _state = null!;
    }

    private void OnUnlockerActivated(int unlockerEntityId)
    {
        if (_state.World.GetEntity(unlockerEntityId) is not { } unlocker || !unlocker.TryGetComponent<UnlockComponent>(out var unlock))
            return;
        UnlockGroup(unlock.TargetGroupId, unlocker);
        _state.World.DestroyEntity(unlockerEntityId);
    }

    private void UnlockGroup(int groupId, Entity unlocker)
    {
        var world = _state.World;
        if (world.GetEntitiesInGroup(groupId) is not { } members
            || members.FindAll(member => member != unlocker && member.HasComponent<LockedComponent>()) is not { Count: > 0 } locked)
            return;

        foreach (var member in locked)
            world.RemoveComponentFromEntity<LockedComponent>(member.Id);
        foreach (var member in locked)
        {
            if (member.HasComponent<ColorComponent>()
                && member.HasComponent<PositionComponent>()
                && !member.HasComponent<ShooterComponent>()
                && !member.HasComponent<QueueItemComponent>())
                _state.RemainingCells.Value--;
            world.DestroyGridEntity(member);
        }

        world.UnregisterGroup(groupId);
        GroupRemoval.Announce(groupId, locked);
        SignalBus.Get<VedevIvuveGroupUnlockedSignal>().Invoke(groupId);
    }
}
