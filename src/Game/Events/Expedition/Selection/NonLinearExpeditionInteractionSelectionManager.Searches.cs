/*
 * Holds the searches that the selection manager tries in turn; an empty list means "nothing here,
 * ask the next". Two filter the available interactions directly, and two can go through the route
 * lookup to find the first step towards a farther goal. The price search also has a memory, which
 * it fills itself and which TrySelectNextInteraction clears again.
 */
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Selection;

// What could come next, by five different measures.
public sealed partial class NonLinearExpeditionInteractionSelectionManager
{
    /// <summary>Activity obstacles that were too dear when they could have been selected.</summary>
    private readonly HashSet<string> _availablePriceMonitoring = [];

    private List<InteractionInfo> TryGetAvailableInteractionByPriceMonitoring()
    {
        List<InteractionInfo> affordable = [];
        if (!_isAutoSelectActivityObstacle)
            return affordable;

        foreach (var (id, info) in _infoModel.NextAvailableInteractions)
        {
            if (!IsAutoSelectInteraction(id))
                continue;

            // An obstacle too dear now is noted below. Once the currency suffices, a later search
            // offers it, but not while it is out of view; it then stays noted until it can be
            // seen.
            if (_inventory.IsEnoughCurrencyForInteraction(id))
            {
                if (_availablePriceMonitoring.Contains(id) && IsVisible(id))
                    affordable.Add(info);
            }
            else if (_infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.ActivityObstacle)
            {
                _availablePriceMonitoring.Add(id);
            }
        }

        return affordable;
    }

    /// <summary>
    /// The ! leans on IsAutoSelectInteraction, which has already read the SpawnId of the same info.
    /// </summary>
    private List<InteractionInfo> TryGetNewAvailableInteractionInfo() =>
        [.. _infoModel.NewAvailableInteractions.Where(IsAutoSelectInteraction).Select(id => _infoModel.GetInteractionInfo(id)!)];

    private List<InteractionInfo> TryGetCloserStageProgressInteraction() =>
        FirstStepTo(_lookup.GetMatchedInteractionsByFilter(InteractionLookupFilterType.STAGE_POINTS, null));

    private List<InteractionInfo> TryGetTeleportInteraction()
    {
        if (_infoModel.ChapterTeleportGateInteractionInfo is not { } gate)
            return [];
        var id = gate.IdInfo.InteractionId;
        // A gate that is passed or available is itself the goal; otherwise the first step on the
        // way to it is offered.
        return _infoModel.IsPassedInteraction(id) || _infoModel.IsAvailableInteraction(id) ? [gate] : FirstStepTo([id]);
    }

    private List<InteractionInfo> TryGetAnyAvailableInteraction() =>
        [.. _infoModel.NextAvailableInteractions.Where(entry => IsAutoSelectInteraction(entry.Key)).Select(entry => entry.Value)];

    private List<InteractionInfo> FirstStepTo(List<string> targets) =>
        _routes.GetBestRouteToInteraction(targets) is { } route && _infoModel.GetInteractionInfo(route.FirstAvailableInteractionId) is { } step ? [step] : [];

    /// <summary>
    /// Needs known data, no exclusion by the interaction's own options and an item holder for its
    /// spawn.
    /// </summary>
    private bool IsAutoSelectInteraction(string interactionId) => _infoModel.GetInteractionDataById(interactionId) is { } interaction
        && !NonLinearInteractionClientOptionsHelper.IsExcludeFromAutoselect(interaction)
        && _items.GetHolder(_infoModel.GetInteractionInfo(interactionId)!.SpawnId) != null;
}
