using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>What sits on the holder's locked slots, by the entities of the locks.</summary>
public sealed class HolderLockedElements(IObjectPool pool, SceneObject container, Func<int, SceneObject> slotAt)
{
    private const float HopSeconds = 0.3f;

    private static readonly Dictionary<string, string> PoolIdsByViewType = new() { [ViewTypeIds.HolderCow] = "HolderCowView" };

    private readonly Dictionary<int, VedevIvuveHolderElementView> _views = [];

    public VedevIvuveHolderElementView? Get(int lockEntityId) => _views.GetValueOrDefault(lockEntityId);

    /// <summary>Puts one element on each locked slot, from the first slot on.</summary>
    public void Spawn(VedevIvuveLevelState state, int slotCount)
    {
        var slot = 0;
        foreach (var locked in state.World.GetEntitiesWithComponent<HolderLockComponent>())
        {
            if (slot >= slotCount)
                return;
            if (!_views.ContainsKey(locked.Id) && Take(locked) is { } view)
            {
                _views[locked.Id] = view;
                view.Activate();
                view.Owner.SetParent(slotAt(slot), keepWorld: false);
                view.Owner.Position = new(0, view.HolderYPosition, 0);
                view.PlayIdle().Forget();
            }

            slot++;
        }
    }

    /// <summary>Shooters stand behind the locks that are left, so those close up after one has gone.</summary>
    public void CloseUp(VedevIvuveLevelState state)
    {
        var slot = 0;
        foreach (var locked in state.World.GetEntitiesWithComponent<HolderLockComponent>())
        {
            var place = slotAt(slot++);
            if (Get(locked.Id) is not { } view || view.Owner.Parent == place)
                continue;
            view.Owner.SetParent(place);
            view.Owner.MoveTo(new(0, view.HolderYPosition, 0), HopSeconds).Ease(Ease.OutQuad);
        }
    }

    /// <summary>Lets an element go; ends when it has left.</summary>
    public async Task Release(int lockEntityId)
    {
        if (Get(lockEntityId) is not { } view)
            return;
        if (view.Exists())
        {
            view.Owner.SetParent(container);
            await view.PlayRelease();
        }

        _views.Remove(lockEntityId);
        if (view.Exists())
            view.ResetAndReturnToPool(pool);
    }

    public void Cleanup()
    {
        var views = _views.Values.ToArray();
        _views.Clear();
        foreach (var view in views)
        {
            if (view.Exists())
                view.ResetAndReturnToPool(pool);
        }
    }

    private VedevIvuveHolderElementView? Take(Entity locked)
        => locked.TryGetComponent<ViewComponent>(out var type) && PoolIdsByViewType.TryGetValue(type.ViewTypeId, out var poolId)
            ? pool.Take(poolId)?.Get<VedevIvuveHolderElementView>()
            : null;
}
