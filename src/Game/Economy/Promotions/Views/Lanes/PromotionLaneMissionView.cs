/*
 * Adds to a mission's view the states of a lane that can be locked. PushLaneUpdateState moves the
 * cell on after each data update: from locked to locked but claimable when the mission is
 * complete, and to unlocked once it can be purchased. A click on a locked, completed cell shows a
 * tooltip instead of claiming.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Promotions.Views.Lanes;

/// <summary>One cell of a lane. A mission that is complete on a lane that isn't bought says so, and waits.</summary>
public sealed class PromotionLaneMissionView : PromotionMissionView
{
    public const string LockedLaneTooltipDefaultText = "Purchase for more rewards";

    private PromotionViewData? _promotionViewData;
    /// <summary>
    /// Lets rewards be built once for each InitializeView, however many updates follow.
    /// </summary>
    private bool _areRewardsInitialized;

    public string LockedLaneTooltipKey { get; init; } = "vq_multilane_ach_floating_locked";

    public IAsset LockedLaneTooltipAsset { get; init; } = GenericTextTooltip.Asset;

    public bool IsMissionCompleted => Data.MissionData is { IsComplete: true };

    public bool IsLockedClaimable => Data.IsOfferLocked.Value && IsMissionCompleted;

    /// <summary>
    /// Asks for the view's state as well as the data, so it can be false until the state has caught
    /// up.
    /// </summary>
    public bool CanClaim => !Data.IsConsumed && Data.PaymentData.CanPurchase && IsCollectableState();

    public void SetPromotionViewData(PromotionViewData promotionViewData) => _promotionViewData = promotionViewData;

    public void Claim() => OnPurchaseClicked();

    public override void InitializeView()
    {
        // Reset before the base call, so that an UpdateRewards made during it does build the
        // rewards.
        _areRewardsInitialized = false;
        base.InitializeView();
    }

    protected override void UpdateRewards()
    {
        if (!_areRewardsInitialized)
            base.UpdateRewards();
        _areRewardsInitialized = true;
    }

    protected override void OnPurchaseClicked()
    {
        // A consumed offer goes to the base even if its lane is locked.
        if (Data.IsConsumed || !IsLockedClaimable)
            base.OnPurchaseClicked();
        else
            ShowLockedLaneTooltip();
    }

    /// <summary>
    /// IsLockedClaimable reads Data and not the parameter, so SetData must have been called with
    /// the same offer.
    /// </summary>
    protected override PromotionOfferViewState GetInitialState(PromotionOfferViewData data) =>
        !data.IsConsumed && IsLockedClaimable ? PromotionOfferViewState.IdleLockedClaimable : base.GetInitialState(data);

    protected override bool IsCollectableState() => ViewState == PromotionOfferViewState.UnlockedClaimable || base.IsCollectableState();

    protected override void OnPromotionViewDataUpdated()
    {
        // The base goes first, so the lane's step starts from the state it leaves behind.
        base.OnPromotionViewDataUpdated();
        PushLaneUpdateState();
    }

    /// <summary>
    /// Takes one step at most per update. In the second condition the purchase check applies to
    /// both locked states, because "or" belongs to the pattern and binds before "&amp;&amp;".
    /// </summary>
    private void PushLaneUpdateState()
    {
        if (ViewState == PromotionOfferViewState.IdleLocked && IsLockedClaimable)
            EnterState(PromotionOfferViewState.LockedClaimable);
        else if (ViewState is PromotionOfferViewState.IdleLockedClaimable or PromotionOfferViewState.LockedClaimable && Data.PaymentData.CanPurchase)
            EnterState(PromotionOfferViewState.UnlockedClaimable);
    }

    private void ShowLockedLaneTooltip() => ShowTooltip(
        LockedLaneTooltipAsset, new GenericTextTooltipData((Element)Owner, LockedLaneTooltipKey, LockedLaneTooltipDefaultText, TooltipMargin),
        TooltipAnalytics with
        {
            ExtraAnalytics = MultiLaneAnalyticUtilities.CreateTooltipExtraAnalytics(_promotionViewData, Data, MultiLaneAnalyticUtilities.TooltipTypePurchaseToClaim),
        });
}
