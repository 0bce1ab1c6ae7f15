using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Selection;

public interface IExpeditionInteractionRouteLookup
{
    /// <summary>The shortest way from what can be done now to any of these interactions; none when there is no way.</summary>
    RouteToInteraction? GetBestRouteToInteraction(IReadOnlyList<string> interactionIds);
}

/// <summary>
/// Searches backwards from all targets at once. The nearest place is always looked at next, so each is looked at once.
/// Steps over treasures cost nothing.
/// </summary>
public sealed class NonLinearExpeditionInteractionRouteLookup(
    INonLinearExpeditionInfoModel infoModel, IItemsAssetController items, IExpeditionLogger logger, IConfigDefaultsService configDefaults)
    : IExpeditionInteractionRouteLookup
{
    private readonly bool _sortInteractionByStageIndex = configDefaults.GetToggle(ExpeditionToggles.FeatureToggles.SORT_INTERACTIONS_BY_STAGE_ACTIVE, false);

    public RouteToInteraction? GetBestRouteToInteraction(IReadOnlyList<string> interactionIds)
    {
        if (interactionIds.Count == 0)
            return null;

        var routes = FindRoutes(interactionIds);
        if (routes.Count == 0)
        {
            logger.LogError($"Can't find route for next interactions : {string.Join(" : ", interactionIds)}");
            return null;
        }

        var best = InteractionsSortingUtil.SortInteractions(routes, _sortInteractionByStageIndex ? infoModel.CurrentStageIndex : -1)[0];
        return new(GetSpawnsRoute(best), best.FirstRouteInteractionId, best.LastRouteInteractionId);
    }

    private List<NonLinearInteractionRouteCalculationData> FindRoutes(IReadOnlyList<string> targets)
    {
        List<NonLinearInteractionRouteCalculationData> found = [];
        HashSet<string> visited = [];
        var turn = 0;

        // Equal ones come in the order in which they were found.
        PriorityQueue<NonLinearInteractionRouteCalculationData, (int Cost, int Turn)> open = new();
        foreach (var id in targets)
            Extend(null, infoModel.GetInteractionDataById(id));

        while (open.TryDequeue(out var route, out _))
        {
            if (!visited.Add(route.FirstRouteInteractionId))
                continue;

            if (IsFinish(route))
            {
                found.Add(route);
                continue;
            }

            foreach (var before in route.PrerequisiteInteractions.Where(before => !IsBehind(before)))
                Extend(route, before);
        }

        return found;

        void Extend(NonLinearInteractionRouteCalculationData? route, NonLinearInteractionData? step)
        {
            if (step == null || visited.Contains(step.InteractionId!) || infoModel.GetInteractionInfo(step.InteractionId) is not { } info)
                return;
            var extended = new NonLinearInteractionRouteCalculationData(route, step, info);
            open.Enqueue(extended, (-extended.RouteWeight, turn++));
        }
    }

    private bool IsFinish(NonLinearInteractionRouteCalculationData route)
    {
        var id = route.FirstRouteInteractionId;
        var isPassed = infoModel.IsPassedInteraction(id);
        if (id == route.LastRouteInteractionId && isPassed)
            return true;

        // The gate of a stage opens by itself. A passed one may still wait for a second road, which is then the way.
        return infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.CompletionGate
            ? !isPassed && route.PrerequisiteInteractions.Any(before => infoModel.IsPassedInteraction(before.InteractionId))
            : infoModel.IsAvailableInteraction(id);
    }

    // Doing something before it again would open nothing.
    private bool IsBehind(NonLinearInteractionData step) => step.Type != InteractionTypes.CompletionGate && infoModel.IsPassedInteraction(step.InteractionId);

    private List<IInteractionItemSpawnHolder> GetSpawnsRoute(NonLinearInteractionRouteCalculationData route)
    {
        List<IInteractionItemSpawnHolder> spawns = [];
        var previous = "";
        foreach (var step in route.Steps)
        {
            if (step.SpawnId != previous && items.GetSpawnHolderById(step.SpawnId) is { } spawn)
                spawns.Add(spawn);
            previous = step.SpawnId;
        }

        return spawns;
    }
}
