using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.World;
using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>A feature that has tooltips of its own for some items of the map.</summary>
public interface ITooltipOverrideProvider
{
    /// <param name="target">What the tooltip points to.</param>
    bool TryGetOverrideTooltip(
        string? interactionId, SceneObject target, ExpeditionItemStateHolder holder, [NotNullWhen(true)] out TooltipOverrideData? customTooltip);
}

/// <param name="ShouldCloseByClick">A tap beside the tooltip closes it.</param>
/// <param name="ShowRegularTooltipAfterClose">The item's own tooltip follows.</param>
public sealed record TooltipOverrideData(
    IAsset TooltipAsset, ExpeditionTooltipData TooltipData, ExpeditionTooltipType TooltipType, bool ShouldCloseByClick, bool ShowRegularTooltipAfterClose);

/// <summary>The templates of the tooltips by their types.</summary>
public sealed class ExpeditionTooltipConfigDictionary : Dictionary<ExpeditionTooltipType, ExpeditionTooltipConfig>;

/// <summary>Several things for a tooltip under one name.</summary>
public sealed class TooltipMultipleData : IDynamicUiComponentData
{
    public TooltipMultipleData(string id, Dictionary<string, IDynamicUiComponentData> tooltipComponentDataList) =>
        (Id, TooltipComponentDataList) = (id, tooltipComponentDataList);

    /// <summary>Each component's key is its place: "0", "1" and so on.</summary>
    public TooltipMultipleData(string id, IReadOnlyList<IDynamicUiComponentData>? components) =>
        (Id, TooltipComponentDataList) = (id, components?.Index().ToDictionary(entry => $"{entry.Index}", entry => entry.Item));

    public string Id { get; }

    public Dictionary<string, IDynamicUiComponentData>? TooltipComponentDataList { get; }
}
