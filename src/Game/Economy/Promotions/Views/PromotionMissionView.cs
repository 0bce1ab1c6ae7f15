using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>An offer that waits for a mission: it shows the way there, and becomes claimable at the goal.</summary>
public class PromotionMissionView : PromotionOfferView
{
    private string? _missionTooltipKey;

    public LocalizedText? MissionDescriptionText { get; init; }

    public LocalizedText? ProgressText { get; init; }

    public ProgressBar? Slider { get; init; }

    public AsyncImage? MissionIconAsync { get; init; }

    public IAsset TooltipAsset { get; init; } = GenericTextTooltip.Asset;

    public int TabIndex => Data.MissionData?.TabIndex ?? 0;

    public bool HasUnlockAnimationItem => UnlockAnimationItemHolder != null;

    public void UpdateMissionView(MissionViewData? missionData)
    {
        MissionViewUtility.UpdateDescriptionText(MissionDescriptionText, missionData);
        MissionViewUtility.UpdateProgress(ProgressText, Slider, missionData);
        MissionViewUtility.UpdateIcon(MissionIconAsync, missionData);
        UpdateMissionTooltip(missionData);
    }

    public void UpdateMissionTooltip(MissionViewData? missionData) => _missionTooltipKey = missionData?.MissionTooltip;

    protected override PromotionOfferViewState GetInitialState(PromotionOfferViewData data) =>
        data.PaymentData.CanPurchase ? PromotionOfferViewState.IdleClaimable : base.GetInitialState(data);

    protected override bool IsCollectableState() =>
        ViewState is PromotionOfferViewState.Claimable or PromotionOfferViewState.IdleClaimable or PromotionOfferViewState.UnlockToClaimable;

    protected override void ChangeStateAfterOfferUnlocked() =>
        EnterState(Data.PaymentData.CanPurchase ? PromotionOfferViewState.Claimable : PromotionOfferViewState.Unlocked);

    protected override void OnPromotionViewDataUpdated()
    {
        base.OnPromotionViewDataUpdated();
        PushUpdateState();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        UpdateMissionView(Data.MissionData);
    }

    protected override void OnPurchaseClicked()
    {
        base.OnPurchaseClicked();
        if (!Data.IsConsumed && !IsCollectableState())
            ShowTooltip();
    }

    private void PushUpdateState()
    {
        if (ViewState == PromotionOfferViewState.IdleLocked && !Data.IsOfferLocked.Value)
            OnOfferUnlocked();
        else if (ViewState is PromotionOfferViewState.IdleUnlocked or PromotionOfferViewState.Unlocked && Data.PaymentData.CanPurchase)
            EnterState(PromotionOfferViewState.UnlockToClaimable);
    }

    private void ShowTooltip()
    {
        if (_missionTooltipKey is not { Length: > 0 } key)
            return;
        ShowTooltip(TooltipAsset, new GenericTextTooltipData((Element)Owner, key, key, TooltipMargin), default);
        SignalBus.Get<PromotionTooltipDisplayedSignal>().Invoke(Data.PromotionId, new(Data, Data.OfferIndex));
    }
}

/// <summary>Writes a mission into those parts that a view has.</summary>
public static class MissionViewUtility
{
    public static void UpdateDescriptionText(LocalizedText? descriptionText, MissionViewData? missionData)
    {
        descriptionText?.Active = missionData != null;
        if (missionData != null)
            descriptionText?.SetLocalization(missionData.MissionTextKey ?? "", missionData.MissionTextKey ?? "", missionData.MissionTextParams ?? []);
    }

    public static void UpdateProgress(LocalizedText? progressText, ProgressBar? slider, MissionViewData? missionData)
    {
        progressText?.Active = missionData != null;
        if (progressText == null || missionData is not { Progress: var progress, TargetProgress: var target })
            return;
        progressText.SetNonLocalizedText($"{Math.Min(progress, target)}/{target}");
        slider?.Value = (float)progress / target;
    }

    public static void UpdateIcon(AsyncImage? iconImage, MissionViewData? missionData)
    {
        if (missionData?.Icon is { } icon)
            iconImage?.Load(icon);
    }
}
