using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Frees the holder slots that wait for a collectable.</summary>
public sealed class HolderUnlockSystem : IVedevIvuveService
{
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        SignalBus.Get<VedevIvuveCollectableCollectedSignal>().Subscribe(OnCollectableCollected);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveCollectableCollectedSignal>().Unsubscribe(OnCollectableCollected);
        _world = null!;
    }

    private void OnCollectableCollected(VedevIvuveCollectableCollectedPayload collected)
    {
        var locks = new List<int>();
        foreach (var slot in _world.GetEntitiesWithComponent<HolderLockComponent>())
            if (collected.GroupId >= 0 && slot.GetComponent<HolderLockComponent>().UnlockGroupId == collected.GroupId)
                locks.Add(slot.Id);

        foreach (var id in locks)
        {
            SignalBus.Get<VedevIvuveHolderLockReleasedSignal>()
                .Invoke(new VedevIvuveHolderLockReleasedPayload(collected.GroupId, collected.CollectableEntityId, id));
            _world.DestroyEntity(id);
        }
        if (locks.Count > 0)
            SignalBus.Get<VedevIvuveHolderReorderedSignal>().Invoke();
    }
}
