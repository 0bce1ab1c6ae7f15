using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Generic;

/// <summary>A reward whose look goes by its name. A tap on a chest or a pack opens its tooltip.</summary>
public abstract class BaseGenericRewardView : RewardView
{
    private readonly Button? _tooltipButton;
    private readonly Element? _tooltipAnchor;

    /// <param name="tooltipAnchor">What the tooltip points at; the view itself without one.</param>
    protected BaseGenericRewardView(Element? tooltipAnchor = null, Button? tooltipButton = null)
    {
        (_tooltipAnchor, _tooltipButton) = (tooltipAnchor, tooltipButton);
        tooltipButton?.Clicked += ShowTooltip;
    }

    public IAsset TooltipAsset { get; init; } = RewardsTooltip.Asset;

    public IAsset PackTooltipAsset { get; init; } = PacksTooltip.Asset;

    protected IGenericRewardData? RewardData { get; set; }

    protected TooltipAnalyticData AnalyticData { get; set; }

    protected bool IsTooltipDisabled { get; private set; }

    protected RewardTextAttributes? Attributes { get; private set; }

    private (bool IsOverridden, Vector3 Scale) TooltipScale { get; set; }

    public void DisableTooltipOpened() => IsTooltipDisabled = true;

    public void UpdateTooltipData(bool shouldOverrideTooltipScale, Vector3 tooltipScale) => TooltipScale = (shouldOverrideTooltipScale, tooltipScale);

    public void EnableTooltipButton(bool isEnabled) => _tooltipButton?.Active = isEnabled;

    public void UpdateRewardAttributes(RewardTextAttributes? attributes)
    {
        Attributes = attributes;
        ApplyAttributes();
    }

    public void ShowTooltip()
    {
        if (IsTooltipDisabled)
            return;

        var target = _tooltipAnchor ?? Owner;
        if (RewardData is GenericRewardChestData chest)
        {
            var analytics = Clicked("chest");
            Show(TooltipAsset, new RewardsTooltipData(target, chest.RewardItems, analytics), analytics, closesOthers: GetAbove<RewardsTooltip>() == null);
        }
        else if (RewardData is GenericRewardPackData pack)
        {
            var analytics = Clicked("pack");
            Show(PackTooltipAsset, new RewardInfoTooltipData<GenericRewardPackData>(pack, target, analytics), analytics, closesOthers: false);
        }
    }

    protected virtual void ApplyAttributes() => Attributes?.ApplyTo(Owner);

    private TooltipAnalyticData Clicked(string button) => AnalyticData with
    {
        ExtraAnalytics = new Dictionary<string, object?>(AnalyticData.ExtraAnalytics ?? new Dictionary<string, object?>()) { ["clicked_button"] = button },
    };

    private void Show(IAsset asset, ITooltipData data, TooltipAnalyticData analytics, bool closesOthers)
    {
        if (TooltipScale.IsOverridden)
            data.OverrideTooltipScale(TooltipScale.Scale, shouldOverride: true);

        SignalBus.Get<ShowTooltipSignal>().Invoke(
            new(asset, data, analytics, DestroyToken, closesOthers, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }
}

/// <summary>How a holder wants its generic views.</summary>
public sealed record GenericViewSettings
{
    public bool ShouldOverrideTooltipScale { get; init; }

    public Vector3 NewTooltipScale { get; init; }

    public bool HideInfoIcon { get; init; }

    public bool ShowAmounts { get; init; } = true;

    public bool EnableTooltipButton { get; init; } = true;

    /// <summary>Which of its special scenarios the view plays.</summary>
    public string ScenarioKey { get; init; } = "";
}
