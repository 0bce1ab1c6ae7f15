/*
 * Keeps one entry for each spawn, with its holder and its flags for replacing and selection, and
 * starts the scenarios that fit them. A replacement begins with StartReplacingState, which marks
 * the entry and plays the old item out; when the new holder is announced, the mark makes it play
 * its entrance before it rests. Selection moves the active look from one spawn to another. A new
 * chapter or the start of closing empties the entries.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>Knows what stands on each spawn, and plays how items come, rest, are marked and go.</summary>
public sealed class ItemStateController : IItemStateController, IDisposable
{
    private const string OBSTACLE_REMOVED_SCENARIO_KEY = "obstacle_removed";
    private const string OBSTACLE_ACTIVE_SCENARIO_KEY = "interaction_glow";

    private readonly Subscriptions _subscriptions = new();
    private readonly IExpeditionAnalyticsProvider _expeditionAnalyticsProvider;
    /// <summary>
    /// Entries may exist without a holder, since Find also adds them for ids that are only asked
    /// about.
    /// </summary>
    private readonly OrderedDictionary<string, SpawnedItem> _spawnedItems = [];

    public ItemStateController(IExpeditionAnalyticsProvider expeditionAnalyticsProvider)
    {
        _expeditionAnalyticsProvider = expeditionAnalyticsProvider;
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionItemStateHolder>>(), OnHolderInstalled)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), _ => Reset())
            .On(SignalBus.Get<ExpeditionRemoveItemStateHolderSignal>(), spawnId => _spawnedItems.Remove(spawnId))
            .On<ExpeditionBeginCloseSignal>(Reset);
    }

    public void Dispose() => _subscriptions.Dispose();

    public ExpeditionItemStateHolder? GetHolder(string spawnId) => Find(spawnId).Holder;

    public async Task StartReplacingState(string spawnId)
    {
        // Marked before the wait below, so a holder installed while the old one is leaving still
        // plays its entrance. Dropping the selection lets the new item be selected afresh.
        var item = Find(spawnId);
        (item.IsReplacingState, item.IsSelected) = (true, false);
        if (item.Holder?.OutState is not { IsDestroyed: false } leaving)
            return;
        await leaving.ExecuteCommands();
        _expeditionAnalyticsProvider.TrackAnimationShown(OBSTACLE_REMOVED_SCENARIO_KEY);
    }

    /// <summary>Ends after a frame, whether the new look has come in or not.</summary>
    public Task FinishReplacingState(string spawnId)
    {
        var item = Find(spawnId);
        // With a holder in place the mark is left for ReplaceState to clear. With none it is
        // cleared here, and a holder that comes later goes straight to its idle look.
        if (item.Holder != null)
            return Wait.NextFrame();
        item.IsReplacingState = false;
        return Task.CompletedTask;
    }

    public ExpeditionItemStateHolder? SelectSpawn(string spawnId)
    {
        var selected = Find(spawnId);
        // Selecting the same spawn again doesn't replay its scenario or report it twice.
        if (selected.IsSelected)
            return selected.Holder;

        foreach (var other in _spawnedItems.Values.Where(item => item.IsSelected))
        {
            other.IsSelected = false;
            other.Holder?.InactiveState.ExecuteSafe();
        }

        // Set even when there is no active scenario, so the spawn counts as selected and is reset
        // when another takes over.
        selected.IsSelected = true;
        if (selected.Holder?.ActiveState.Exists() != true)
            return selected.Holder;
        selected.Holder.ActiveState.ExecuteSafe();
        _expeditionAnalyticsProvider.TrackAnimationShown(OBSTACLE_ACTIVE_SCENARIO_KEY);
        return selected.Holder;
    }

    public List<ExpeditionItemStateHolder> GetItemsWithinBounds(Rect bounds, float maxNomalizedOffset) =>
    [
        .. _spawnedItems.Values.Select(item => item.Holder).OfType<ExpeditionItemStateHolder>()
            .Where(holder => holder.BoundingCollider is { } collider && IsWithin(BoundsOf(collider), bounds, maxNomalizedOffset)),
    ];

    private static Rect BoundsOf(HitBox collider)
    {
        var center = collider.Owner.ToWorld(collider.Center);
        // A mirrored item has a negative scale, and the absolute value keeps its size positive.
        // Depth is ignored.
        var size = Vector3.Abs(collider.Size * collider.Owner.WorldScale);
        return Rect.Around(new(center.X, center.Y), new(size.X, size.Y));
    }

    private static bool IsWithin(Rect item, Rect bounds, float maxNomalizedOffset)
    {
        var seen = item.Intersect(bounds);
        // Compares the hidden share of the item's area with the limit. An item of 2 by 2 with 1 by
        // 2 in view hides 1 - 2 / 4 = 0.5, which passes a limit of 0.5 but not 0.4. Demanding a
        // visible area first rules out items that only touch the edge.
        return seen is { Width: > 0, Height: > 0 } && 1 - seen.Width * seen.Height / (item.Width * item.Height) <= maxNomalizedOffset;
    }

    private SpawnedItem Find(string spawnId)
    {
        if (!_spawnedItems.TryGetValue(spawnId, out var item))
            _spawnedItems[spawnId] = item = new();
        return item;
    }

    private void OnHolderInstalled(ExpeditionItemStateHolder holder)
    {
        var item = Find(holder.SpawnId);
        item.Holder = holder;
        if (item.IsReplacingState)
            ReplaceState(item).Forget("Expedition");
        else
            holder.IdleState.ExecuteSafe();
    }

    private static async Task ReplaceState(SpawnedItem item)
    {
        // The holder is read again after the wait, because it may have been destroyed or exchanged
        // meanwhile.
        await (item.Holder?.InState).ExecuteCommandsSafe();
        item.IsReplacingState = false;
        item.Holder?.IdleState.ExecuteSafe();
    }

    private void Reset()
    {
        foreach (var item in _spawnedItems.Values)
            item.IsReplacingState = false;
        _spawnedItems.Clear();
    }

    /// <summary>What stands on one spawn.</summary>
    private sealed class SpawnedItem
    {
        public ExpeditionItemStateHolder? Holder
        {
            // A destroyed holder reads as null, so the other methods need no check of their own
            // for it.
            get => field.Exists() ? field : null;
            set;
        }

        public bool IsReplacingState { get; set; }

        public bool IsSelected { get; set; }
    }
}
