using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Promotions.Views.Lanes;

/// <summary>The header of a lane. It sells the lane, and from then on collects all of its complete missions at once.</summary>
public sealed class PromotionLaneTabView : BasePromotionOfferView
{
    public const string NoRewardsTooltipDefaultText = "Finish missions to earn more rewards";

    private List<PromotionOfferViewData> _laneMissions = [];
    private Func<bool>? _isAllMissionsCompleted;
    private PromotionViewData? _promotionViewData;
    private int _claimableFromMissionIndex;
    private bool _isSubscribed;
    private bool _isPurchasePendingOnUnlock;

    // What the looks show; a look is played only when that changes.
    private bool? _hasCompletedMission;
    private bool? _isActionAvailable;

    /// <summary>Collect was pressed with something to collect: the lane's tab index.</summary>
    public event Action<int>? ClaimClicked;

    public Button? CollectButton { get; init; }

    /// <summary>Seen once the lane has reached its first claimable mission.</summary>
    public SceneObject? RewardsSection { get; init; }

    /// <summary>Shows what collecting would bring, when that is one thing.</summary>
    public RewardsHolderViewBase? RewardsHolder { get; init; }

    /// <summary>Stands in its place when collecting would bring more.</summary>
    public SceneObject? SeveralRewardsMark { get; init; }

    public SceneObject? CollectedMark { get; init; }

    public ScenarioBase? RewardedViewScenario { get; init; }

    public ScenarioBase? NarrowViewScenario { get; init; }

    public ScenarioBase? StateClaimableIdleScenario { get; init; }

    public ScenarioBase? StateCollectedIdleScenario { get; init; }

    public ScenarioBase? StateClaimableToCollectScenario { get; init; }

    public Element? NoRewardsTooltipAnchor { get; init; }

    public string NoRewardsTooltipKey { get; init; } = "vq_multilane_ach_floating_no_rewards";

    public IAsset NoRewardsTooltipAsset { get; init; } = GenericTextTooltip.Asset;

    public int TabIndex => Data.MissionData!.TabIndex;

    public bool IsCollectMode => Data.IsConsumed || Data.PaymentData.IsFree;

    public static bool IsMissionCompleted(PromotionOfferViewData mission) => mission.IsConsumed || mission.MissionData is { IsComplete: true };

    public static bool IsMissionClaimable(PromotionOfferViewData mission) => mission is { IsConsumed: false, MissionData.IsComplete: true };

    public static bool HasReachedClaimableMission(IEnumerable<PromotionOfferViewData> laneMissions, int claimableFromMissionIndex) =>
        laneMissions.Count(IsMissionCompleted) >= Math.Max(claimableFromMissionIndex, 1);

    public void SetLaneMissions(IEnumerable<PromotionOfferViewData> laneMissions, int claimableFromMissionIndex, Func<bool>? isAllMissionsCompleted) =>
        (_laneMissions, _claimableFromMissionIndex, _isAllMissionsCompleted) = ([.. laneMissions], claimableFromMissionIndex, isAllMissionsCompleted);

    public void SetPromotionViewData(PromotionViewData promotionViewData) => _promotionViewData = promotionViewData;

    public override void InitializeView()
    {
        base.InitializeView();
        CollectButton?.Name = $"Collect {Data.OfferId}";
        (_hasCompletedMission, _isActionAvailable) = (null, null);
        if (!_isSubscribed)
        {
            Subscriptions.Of(this)
                .On(SignalBus.Get<PromotionOfferViewUpdatedSignal>(), OnPromotionViewDataUpdated)
                .OnChange(Data.IsOfferLocked, OnLockChanged);
        }

        _isSubscribed = true;
        UpdateView();
    }

    public void UpdateView()
    {
        CollectButton?.Active = IsCollectMode;
        PurchaseButton?.Button.Active = !IsCollectMode;
        PurchaseButton?.UpdateView(Data.PaymentData);

        var (hasReached, isAvailable) = (HasCompletedMission(), !IsCollectMode || HasClaimableMissions());
        RewardsSection?.Active = hasReached;
        if (hasReached)
            UpdateRewards();
        if (_hasCompletedMission != hasReached)
            (hasReached ? RewardedViewScenario : NarrowViewScenario).ExecuteSafe();
        if (_isActionAvailable != isAvailable)
            (isAvailable ? StateClaimableIdleScenario : StateCollectedIdleScenario).ExecuteSafe();
        (_hasCompletedMission, _isActionAvailable) = (hasReached, isAvailable);
    }

    public bool HasCompletedMission() => HasReachedClaimableMission(_laneMissions, _claimableFromMissionIndex);

    public bool HasClaimableMissions() => _laneMissions.Exists(IsMissionClaimable);

    public List<IGenericRewardData> GetClaimableRewards() => [.. _laneMissions.Where(IsMissionClaimable).SelectMany(mission => mission.Rewards?.Rewards ?? [])];

    public void TryPurchaseFreeTab()
    {
        if (Data is { PaymentData: { IsFree: true, CanPurchase: true }, IsOfferLocked.Value: false })
            InvokePurchaseClick();
    }

    protected override void OnPurchaseClicked()
    {
        if (Data.PaymentData.CanPurchase)
            InvokePurchaseClick();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        CollectButton?.Clicked += OnCollectClicked;
    }

    private void UpdateRewards()
    {
        var rewards = RewardsUtil.GetCollectablesAggregatedRewards(GetClaimableRewards());
        CollectedMark?.Active = !HasClaimableMissions();
        SeveralRewardsMark?.Active = rewards.Count > 1;
        RewardsHolder?.Owner.Active = rewards.Count == 1;
        if (rewards.Count == 1)
            RewardsHolder?.SetRewards(new(rewards), TooltipAnalytics);
    }

    private void OnCollectClicked()
    {
        if (HasClaimableMissions())
        {
            StateClaimableToCollectScenario.ExecuteSafe();
            ClaimClicked?.Invoke(TabIndex);
        }
        else if (_isAllMissionsCompleted?.Invoke() != true)
        {
            var extra = MultiLaneAnalyticUtilities.CreateTooltipExtraAnalytics(_promotionViewData, Data, MultiLaneAnalyticUtilities.TooltipTypeFinishMissions);
            ShowTooltip(
                NoRewardsTooltipAsset, new GenericTextTooltipData(NoRewardsTooltipAnchor ?? CollectButton!, NoRewardsTooltipKey, NoRewardsTooltipDefaultText, TooltipMargin),
                TooltipAnalytics with { ExtraAnalytics = extra });
        }
    }

    private void OnLockChanged(bool isLocked) => _isPurchasePendingOnUnlock |= !isLocked;

    private void OnPromotionViewDataUpdated(string promotionId)
    {
        if (promotionId != Data.PromotionId)
            return;

        UpdateView();
        if (!_isPurchasePendingOnUnlock)
            return;
        _isPurchasePendingOnUnlock = false;
        TryPurchaseFreeTab();
    }
}
