/*
 * Derives isUnavailable from an entity's cover, its pending animation and the board window.
 * Initialize computes it for the whole board. After that, Execute repeats the full sweep only when
 * the window's scroll count has moved, and otherwise refreshes what the collectors caught since
 * they were last cleared.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Marks what is out of play: in a hidden area, outside the window, or not yet shown by the view.</summary>
public sealed class AvailabilitySystem(MergeGameContext context, BoardWindow window) : MergeGameSystem
{
    private readonly MergeGameGroup _positioned = context.GetGroup(Position.NoneOf(Destroyed));
    private readonly MergeGameCollector[] _changed =
    [
        MergeGameCollector.OfRemoved(context.GetGroup(Covered)),
        MergeGameCollector.OfAdded(context.GetGroup(Position)),
        MergeGameCollector.OfAdded(context.GetGroup(AnimationPending)),
        MergeGameCollector.OfRemoved(context.GetGroup(AnimationPending)),
    ];

    private int _refreshedScrollRows;

    public override void Initialize()
    {
        RefreshAll();
        // RefreshAll has just dealt with these changes.
        foreach (var collector in _changed)
            collector.Clear();
    }

    public override void Execute()
    {
        if (window.AppliedScrollRows != _refreshedScrollRows)
            RefreshAll();

        foreach (var collector in _changed)
        {
            // Refresh writes only isUnavailable, which no collector here watches, so the walk does
            // not feed itself.
            foreach (var entity in collector.Entities)
                Refresh(entity);
            collector.Clear();
        }
    }

    private void RefreshAll()
    {
        foreach (var entity in _positioned)
            Refresh(entity);
        _refreshedScrollRows = window.AppliedScrollRows;
    }

    private void Refresh(MergeGameEntity entity)
    {
        // A collected entity may be destroyed by now, and the Covered and AnimationPending groups
        // do not ask for a position.
        if (!entity.hasPosition || entity.isDestroyed)
            return;
        var row = entity.position.Position.Row;
        // The && binds first: the window counts only for rows on the board, cover and pending
        // animation count anywhere.
        entity.isUnavailable = entity.isCovered || entity.hasAnimationPending || window.IsOnBoard(row) && !window.Contains(row);
    }
}
