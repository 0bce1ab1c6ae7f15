/*
 * Fills the tooltip with a bomb reward and the currency holder, then plays it in. SetComponentData
 * stores the data that Compose reads, so it has to run first. Close starts the hide scenario and
 * leaves the rest to the base class.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World.Hud;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>Tells over the map that something there pays bombs.</summary>
public sealed class CaveBombTooltipView : ExpeditionBaseTooltipView
{
    private CaveBombTooltipComponentData? _tooltipData;
    private IExpeditionLogger _logger = null!;

    public RewardsHolderView? BombRewardsHolder { get; init; }

    /// <summary>What it costs to get them.</summary>
    public ExpeditionCurrencyHolderView? EcHolder { get; init; }

    public ScenarioBase? ShowTooltipScenario { get; init; }

    public ScenarioBase? HideTooltipScenario { get; init; }

    [Inject]
    public void InjectLogger(IExpeditionLogger logger) => _logger = logger;

    public void PlayShowAnimation() => ShowTooltipScenario.ExecuteSafe();

    public override void Close()
    {
        HideTooltipScenario.ExecuteSafe();
        base.Close();
    }

    /// <summary>
    /// Null or data of another type leaves the earlier data in place.
    /// </summary>
    protected override void SetComponentData(IDynamicUiComponentData? data) => _tooltipData = data as CaveBombTooltipComponentData ?? _tooltipData;

    protected override void Compose()
    {
        base.Compose();
        // Without data there is no currency name to show, so the show scenario isn't played
        // either.
        if (_tooltipData == null)
        {
            _logger.LogError("TooltipData is null in CaveBombTooltipView");
            return;
        }

        if (BombRewardsHolder == null)
            _logger.LogError("BombRewardsHolder is null in CaveBombTooltipView");
        // The amount is a fixed 1. A missing holder is only logged, and the rest of the tooltip is
        // still composed.
        BombRewardsHolder?.SetRewards(CaveLooks.Currency(_tooltipData.BombCurrencyName, 1));
        if (EcHolder == null)
            _logger.LogError("ECHolder is null in CaveBombTooltipView");
        EcHolder?.Init();
        PlayShowAnimation();
    }
}
