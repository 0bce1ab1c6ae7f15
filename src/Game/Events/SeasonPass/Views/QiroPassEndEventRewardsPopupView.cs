using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Pays what the player has earned on an ended pass and never claimed. Chests and packs are opened after it.</summary>
public sealed class QiroPassEndEventRewardsPopupView : PopupViewBase, IPopupDataInitializable<QiroPassEndEventRewardsPopupViewData>
{
    private const int MaxSupportedRewards = 12;
    private const int MostInRow = 4;
    private const float RewardSize = 180;

    private readonly RewardsHolderView _rewardsHolderView = RewardHolders.In(new Grid(new(RewardSize), new(24), "Rewards"), RewardSize);
    private readonly BigButton _claimButton;
    private QiroPassEndEventRewardsPopupViewData _popupData = null!;
    private IQiroPassRewardsController _rewards = null!;
    private IQiroPassBalanceDataProvider _balance = null!;
    private IGenericRewardsDataFlowHandler _rewardsFlow = null!;
    private ILogger _logger = null!;

    public QiroPassEndEventRewardsPopupView() => _claimButton = new(Text.Of("PASS_CLAIM"), ClaimAndClose) { Name = "Claim rewards" };

    [Inject]
    public void Inject(IQiroPassBalanceDataProvider balance, IGenericRewardsDataFlowHandler rewardsFlow, ILogger logger) =>
        (_balance, _rewardsFlow, _logger) = (balance, rewardsFlow, logger);

    public void Initialize(QiroPassEndEventRewardsPopupViewData data)
    {
        (_popupData, _rewards) = (data, data.QiroPassRewardsController!);
        var unclaimed = _rewards.GetUnclaimedRewards();
        if (unclaimed.Count > 0)
        {
            // Chests and packs are seen again when they open. So if there is no room for all, the others come first.
            var shown = RewardsUtil.AggregateRewards(unclaimed.SelectMany(reward => reward.RewardsData!.Rewards))
                .OrderBy(item => item is GenericRewardChestData or GenericRewardPackData).Take(MaxSupportedRewards).ToList();
            var rows = (shown.Count + MostInRow - 1) / MostInRow;
            ((Grid)_rewardsHolderView.Element).Columns = Math.Max(1, (shown.Count + rows - 1) / Math.Max(1, rows));
            _rewardsHolderView.SetRewards(new(shown));
        }
        else
        {
            _logger.Error("The rewards of chest can not be null or empty", QiroPassLiveOpConst.Tag);
            Close();
        }

        Report(QiroPassAnalyticsType.EndEventRewardsPopupOpened);
    }

    public void ClaimAndClose()
    {
        _claimButton.Interactable = false;
        var claimed = _rewards.GetUnclaimedRewards().FindAll(reward =>
            reward.RewardsData == null || reward.RewardsData.Rewards.Exists(item => item is not (GenericRewardChestData or GenericRewardPackData)));
        foreach (var reward in claimed)
        {
            _rewardsFlow.QueueRewards(reward.RewardsData?.Rewards ?? [], _rewards.GetInventorPayload(reward, autoClaimed: true), reward.Id);
            _rewards.AddClaimedReward(reward.Id);
        }

        _rewardsFlow.PlayRewardsClaim([.. claimed.SelectMany(reward => reward.RewardsData?.Rewards ?? [])]).Forget(QiroPassLiveOpConst.Tag);
        SendRewardsMetrics(claimed);
        Report(QiroPassAnalyticsType.EndEventRewardsPopupClicked, "claim_clicked");
        Report(QiroPassAnalyticsType.EndEventRewardsPopupClosed, "claim_clicked");
        SignalBus.Get<QiroPassClaimRewardsPopupClosedSignal>().Invoke(_popupData.Id);
        Close();
    }

    // One reward after the other; many don't take longer than a few.
    protected override async Task PopIn()
    {
        const float allSeconds = 0.6f;
        var shown = _rewardsHolderView.Element.Children.OfType<Element>().ToList();
        foreach (var (order, reward) in shown.Index())
        {
            reward.Scale = Vector3.Zero;
            reward.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(0.25f + order * allSeconds / shown.Count);
        }

        await base.PopIn();
    }

    private void SendRewardsMetrics(List<QiroPassRewardData> claimed)
    {
        var isPurchased = _balance.TryGetPurchased(_popupData.Id, out var purchased) && purchased;
        foreach (var (type, count) in claimed.CountBy(reward => reward.RewardType))
        {
            if (type == QiroPassRewardType.Free || isPurchased)
                SignalBus.Get<QiroPassRewardClaimedMetricSignal>().Invoke(new((QiroPassRewardClaimType)type, count, isFinalClaim: true));
        }
    }

    private void Report(QiroPassAnalyticsType type, string clickSource = "") =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_popupData.Id, type, _popupData.Source, QiroPassLiveOpConst.ClaimRewardsPopup, clickSource));

    [Template(PassLayout.Folder + "Rewards")]
    private static SceneObject Build()
    {
        var view = new QiroPassEndEventRewardsPopupView();
        return MessageLayout.BuildWithScenery(
            view, "Pass rewards", Text.Of("PASS_REWARDS"), onClose: null, "headers/pass", [PassLayout.Words("PASS_REWARDS_TEXT"), view._rewardsHolderView.Element, view._claimButton]);
    }
}
