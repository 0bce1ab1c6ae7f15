/*
 * Finds uncompleted interactions by reward, stage points, type or asset. The lookup keeps one
 * matcher per filter type, and GetMatchedInteractionsByFilter runs the fitting one over the info
 * model's uncompleted interactions. The two TryLookup methods build on it and also hand the ids to
 * the navigation model; automatic selection calls the plain method, which leaves the navigation
 * alone.
 */
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Selection;

/// <summary>By what interactions can be looked for.</summary>
public enum InteractionLookupFilterType { REWARD_NAME = 0, STAGE_POINTS = 1, TYPE = 2, ASSET_NAME = 3 }

public readonly record struct ExpeditionInteractionLookupFilter(InteractionLookupFilterType FilterType, string? FilterValue);

public interface INonLinearInteractionLookupByFilter
{
    InteractionLookupFilterType FilterType { get; }

    /// <summary>
    /// The filter value may be null, and a matcher is free to ignore it, as the one for stage
    /// points does.
    /// </summary>
    bool IsFilterMatch(NonLinearInteractionData interactionData, string? filterValue);
}

/// <summary>Finds what is left to do of some kind.</summary>
public interface IExpeditionInteractionLookup
{
    /// <summary>Also makes the matches what the player looked for last; false when there are none.</summary>
    bool TryLookupInteractionsByFilter(string source, InteractionLookupFilterType filterType, string? filterValue);

    /// <summary>
    /// The filters widen the result: an interaction has to fit one of them, not the whole list.
    /// </summary>
    bool TryLookupInteractionsByFilters(string source, IReadOnlyList<ExpeditionInteractionLookupFilter> filters);

    List<string> GetMatchedInteractionsByFilter(InteractionLookupFilterType filterType, string? filterValue);
}

public sealed class NonLinearExpeditionInteractionLookup : IExpeditionInteractionLookup
{
    private readonly INonLinearExpeditionInfoModel _infoModel;
    private readonly IExpeditionNavigationModel _navigation;
    private readonly Dictionary<InteractionLookupFilterType, INonLinearInteractionLookupByFilter> _filters = [];

    public NonLinearExpeditionInteractionLookup(
        INonLinearExpeditionInfoModel infoModel, IExpeditionNavigationModel navigation, IReadOnlyList<INonLinearInteractionLookupByFilter> filters)
    {
        (_infoModel, _navigation) = (infoModel, navigation);
        // When two matchers name the same type, the later one in the list replaces the earlier.
        foreach (var filter in filters)
            _filters[filter.FilterType] = filter;
    }

    public bool TryLookupInteractionsByFilter(string source, InteractionLookupFilterType filterType, string? filterValue) =>
        TryLookupInteractionsByFilters(source, [new(filterType, filterValue)]);

    public bool TryLookupInteractionsByFilters(string source, IReadOnlyList<ExpeditionInteractionLookupFilter> filters)
    {
        // Matches are joined in the order of the filters and not made distinct, so an id that fits
        // two filters is in the list twice.
        List<string> matches = [.. filters.SelectMany(filter => GetMatchedInteractionsByFilter(filter.FilterType, filter.FilterValue))];
        // Comes before the count is looked at, so a search without matches hands over its empty
        // list too.
        _navigation.UpdateLookupResult(source, matches);
        return matches.Count > 0;
    }

    /// <summary>
    /// A type without a matcher gives an empty list, the same answer as a type that matches
    /// nothing.
    /// </summary>
    public List<string> GetMatchedInteractionsByFilter(InteractionLookupFilterType filterType, string? filterValue) =>
        _filters.TryGetValue(filterType, out var filter)
            ? [.. _infoModel.UncompletedInteractions.Where(entry => filter.IsFilterMatch(entry.Value, filterValue)).Select(entry => entry.Key)]
            : [];
}

public sealed class NonLinearInteractionLookupByReward : INonLinearInteractionLookupByFilter
{
    public InteractionLookupFilterType FilterType => InteractionLookupFilterType.REWARD_NAME;

    /// <summary>
    /// Without rewards the left side is null, which is not equal to true, so the interaction does
    /// not match.
    /// </summary>
    public bool IsFilterMatch(NonLinearInteractionData interactionData, string? filterValue) =>
        interactionData.Rewards?.Rewards.Exists(reward => reward.Name == filterValue) == true;
}

/// <summary>What still brings points for the present stage or an earlier one.</summary>
public sealed class NonLinearInteractionLookupByStagePoints(INonLinearExpeditionInfoModel infoModel) : INonLinearInteractionLookupByFilter
{
    public InteractionLookupFilterType FilterType => InteractionLookupFilterType.STAGE_POINTS;

    /// <summary>
    /// With the present stage at index 2, an interaction worth 3 points matches at index 1 or 2 but
    /// not at 3. If its info is missing, the comparison with null is false and it does not match.
    /// </summary>
    public bool IsFilterMatch(NonLinearInteractionData interactionData, string? filterValue) =>
        interactionData.Points >= 1 && infoModel.GetInteractionInfo(interactionData.InteractionId)?.StageIndex <= infoModel.CurrentStageIndex;
}

public sealed class NonLinearInteractionLookupByType : INonLinearInteractionLookupByFilter
{
    public InteractionLookupFilterType FilterType => InteractionLookupFilterType.TYPE;

    /// <summary>
    /// An exact, case-sensitive comparison; a null filter value matches an interaction whose type
    /// is null.
    /// </summary>
    public bool IsFilterMatch(NonLinearInteractionData interactionData, string? filterValue) => interactionData.Type == filterValue;
}

public sealed class NonLinearInteractionLookupByAsset : INonLinearInteractionLookupByFilter
{
    public InteractionLookupFilterType FilterType => InteractionLookupFilterType.ASSET_NAME;

    public bool IsFilterMatch(NonLinearInteractionData interactionData, string? filterValue) => interactionData.AssetItem == filterValue;
}
