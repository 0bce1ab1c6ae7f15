using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Decides which template a tooltip over the map has.</summary>
public enum ExpeditionTooltipType
{
    InteractionCollect = 0,
    InteractionObstacle = 1,
    RewardInfo = 2,
    GenericBag = 3,
    StageCompletion = 4,
    WithoutTooltip = 5,
    ActivityObstacle = 6,
    InventoryBag = 7,
    TeleportGate = 8,
}

/// <summary>Where the tooltips of one type open, and which template they have.</summary>
public sealed record ExpeditionTooltipConfig
{
    public Element? TooltipHolder { get; init; }

    public int AutoCloseDuration { get; init; } = 1000;

    /// <summary>The name of the template in the bundle of the controls.</summary>
    public string? TooltipCatalogEntry { get; init; }
}

/// <summary>What the reports on a tooltip say of its interaction.</summary>
public sealed record TooltipAnalyticsData(Dictionary<string, object?>? AdditionalParams = null);

/// <summary>What a tooltip over the map shows.</summary>
/// <param name="Source">Where the tooltip comes from.</param>
public sealed record ExpeditionTooltipData(
    string Source, string InteractionId, List<IDynamicUiComponentData> ComponentData, TooltipAnalyticsData? Analytics)
{
    public ExpeditionTooltipType TooltipType { get; set; }
}

/// <summary>A tooltip and the item in the world to which it points.</summary>
public sealed class ExpeditionTooltipPayload : BaseToolTipData
{
    public ExpeditionTooltipPayload(SceneObject target, ExpeditionTooltipData data, ExpeditionTooltipType tooltipType, IAsset? toolTipAsset = null) : base(target)
    {
        (Data, TooltipType, ToolTipAsset) = (data, tooltipType, toolTipAsset);
        IsWorldSpace = true;
    }

    public ExpeditionTooltipData Data { get; }

    public ExpeditionTooltipType TooltipType { get; }

    public IAsset? ToolTipAsset { get; set; }
}
