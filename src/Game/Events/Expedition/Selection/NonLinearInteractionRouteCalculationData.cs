using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Selection;

/// <summary>
/// A way that is built backwards, from its target to something that can be done now. Ways that part share the steps
/// that they have in common.
/// </summary>
/// <param name="way">The way without its last step; none for the target itself.</param>
/// <param name="info">Where the last step lies.</param>
internal sealed class NonLinearInteractionRouteCalculationData(
    NonLinearInteractionRouteCalculationData? way, NonLinearInteractionData lastAddedInteraction, InteractionInfo info) : ISortableInteraction
{
    private const int StepWeight = -1000;

    /// <summary>Where the way begins so far.</summary>
    public string FirstRouteInteractionId => info.IdInfo.InteractionId;

    public IReadOnlyList<NonLinearInteractionData> PrerequisiteInteractions => lastAddedInteraction.PrerequisiteInteractions;

    /// <summary>The target.</summary>
    public string LastRouteInteractionId { get; } = way?.LastRouteInteractionId ?? info.IdInfo.InteractionId;

    /// <summary>Falls with every step that is no treasure.</summary>
    public int RouteWeight { get; } = way == null ? 0 : way.RouteWeight + (lastAddedInteraction.Type == InteractionTypes.Treasure ? 0 : StepWeight);

    public int ExtraWeight => RouteWeight + info.AutoSelectionWeight;

    public int InteractionIndex => info.InteractionIndex;

    public int RoadIndex => info.RoadIndex;

    public int StageIndex => info.StageIndex;

    /// <summary>The target first.</summary>
    public IEnumerable<InteractionInfo> Steps => way == null ? [info] : way.Steps.Append(info);
}
