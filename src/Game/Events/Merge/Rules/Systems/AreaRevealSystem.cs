/*
 * Opens covered areas in two ways: Initialize silently uncovers those already revealed, and
 * Execute opens the lowest covered area when a pass finds a request.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Opens the next hidden area when asked to. It takes part in play once the view has shown it.</summary>
public sealed class AreaRevealSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IMergeGameQuery query, MergeGameRequests requests, int revealedAreaCount) : MergeGameSystem
{
    private readonly MergeGameGroup _covered = context.GetGroup(AllOf(Area, Covered));

    public override void Initialize()
    {
        // Uncovering takes an entity out of _covered, so the loop walks a filtered list and not
        // the live group.
        foreach (var entity in _covered.GetEntitiesList(entity => entity.area.Index <= revealedAreaCount))
            entity.isCovered = false;
    }

    public override void Execute()
    {
        if (!requests.AreaReveal)
            return;
        // Taken away before the search, so a request with no covered area left does not linger.
        requests.AreaReveal = false;

        if (!query.TryGetLowestCoveredAreaIndex(out var areaIndex))
            return;

        foreach (var entity in _covered.GetEntitiesList(entity => entity.area.Index == areaIndex))
        {
            entity.isCovered = false;
            // AvailabilitySystem holds the entity out of play for as long as this mark stands.
            entity.SetAnimationPending(AnimationPendingReason.AreaReveal, isPending: true);
        }
        actions.AreaRevealed?.Invoke(areaIndex);
    }
}
