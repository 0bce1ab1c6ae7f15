using System.Runtime.CompilerServices;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Tutorials;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass.Reports;

/// <summary>Reports what players see and press of the season pass. A report that can't be built is logged and dropped.</summary>
public sealed class QiroPassAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger, ITimeProvider time, IQiroPassBalanceDataProvider balance,
    QiroPassSaleResolver sales, IAppCycleAnalyticsService appCycle) : AnalyticsServiceBase(sender, decorator), IListener
{
    private const SaleAnalyticsFields BadgeSaleFields = SaleAnalyticsFields.Timing | SaleAnalyticsFields.Positions;
    private const SaleAnalyticsFields PopupSaleFields = BadgeSaleFields | SaleAnalyticsFields.Prices | SaleAnalyticsFields.Sku;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<QiroPassActivationSucceededSignal>(), OnQiroPassActivated)
        .On(SignalBus.Get<QiroPassPopupShownSignal>(), OnQiroPassPopupShown)
        .On(SignalBus.Get<QiroPassPopupClosedSignal>(), OnQiroPassPopupClosed)
        .On(SignalBus.Get<QiroPassPopupClickedSignal>(), OnQiroPassPopupClicked)
        .On(SignalBus.Get<QiroPassTooltipClickedSignal>(), OnRewardTooltipClicked)
        .On(SignalBus.Get<QiroPassBadgeSignal>(), OnBadge)
        .On(SignalBus.Get<QiroPassFtueStepImpressionSignal>(), step => SendStep("feature_tutorial_step_impression", "step", step))
        .On(SignalBus.Get<QiroPassFtueStepSignal>(), step => SendStep("feature_tutorial_step_click", "button_type", step))
        .On(SignalBus.Get<QiroPassSalePurchaseBlockedSignal>(), OnSalePurchaseBlocked);

    /// <summary>What reports tell of one bundle of rewards.</summary>
    public static Dictionary<string, object?> QiroPassRewardAnalytics(GenericRewardsData rewardsData)
    {
        var gifts = RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewardsData);
        var items = Json.Write(RewardsUtil.GetCalculatedRewards(gifts));
        var first = rewardsData.Rewards.FirstOrDefault();
        return new()
        {
            ["reward_id"] = RewardsUtil.GetRewardId(items), ["type"] = first?.Name, ["group_type"] = first?.Type, ["amount"] = first?.Amount, ["reward_items"] = items,
            ["coins_amount"] = GiftManager.ConvertGiftListToCoinGiftList(gifts).Sum(gift => gift.amount),
        };
    }

    private static int Minutes(long milliseconds) => (int)(milliseconds / TimeSpan.MillisecondsPerMinute);

    private static string VaultCollect(QiroPassLiveOpData data) => data.IsPartialBonusVaultCollectionAllowed() ? QiroPassLiveOpConst.Partial : QiroPassLiveOpConst.Full;

    // Of the vault's mission that the player is on, or comes to first; a pass without a vault has none.
    private static (int Points, int Coins) VaultIntervalOf(QiroPassLiveOpData data)
    {
        var (index, missions) = (data.State?.MissionIndex ?? 0, data.Config?.Missions ?? []);
        var mission = index < data.Settings?.VaultFirstMissionIndex ? missions.Find(mission => mission.IsBonusVault) : missions.ElementAtOrDefault(index);
        return mission == null ? default : (mission.TargetPoint - mission.StartPoint, mission.BonusVaultPoints);
    }

    private static void AddProgress(IAnalyticsEvent report, QiroPassLiveOpData data, int overflow)
    {
        report
            .AddParam("current_mission_index", data.GetMissionIndex())
            .AddParam("total_missions_count", data.GetNumberOfRegularMissions())
            .AddParam("total_vault_missions", data.GetNumberOfVaultMissions())
            .AddParam("mission_target", data.GetRequiredPointsForMissionComplete(data.State?.MissionIndex ?? 0))
            .AddParam("total_event_points_required", data.GetRequiredPointsForEventComplete())
            .AddParam("last_mission_ind", data.GetLastMissionInd());
        if (overflow != 0 && data.State?.MissionIndex <= data.Settings?.VaultFirstMissionIndex)
            report.AddParam("final_mission_overflow", overflow);
    }

    private void OnQiroPassActivated(QiroPassActivationSucceededData activated)
    {
        var data = activated.Data;
        var (points, coins) = VaultIntervalOf(data);
        var report = CreatePassEvent("special_event_activated", data)
            .AddParam("duration", Minutes(data.EndDate - data.StartDate))
            .AddParam("name", data.Analytics?.ConfigName);
        AddProgress(report, data, overflow: 0);
        report
            .AddParam("configuration_id", data.EventId)
            .AddParam("first_mission_target", data.GetMissionPointsTarget(1))
            .AddParam("vault_collect", VaultCollect(data))
            .AddParam("vault_configuration", string.Join('\n',
                "{",
                $"  \"vault_indexes\": '{data.GetNumberOfVaultMissions()}',",
                $"  \"vaultRewardIntervalPoints\": '{points}',",
                $"  \"vaultCoinsEachInterval\": '{coins}',",
                $"  \"vaultMaxCoins\": '{data.Settings?.VaultMaxSize}'",
                "}"))
            .AddParam("multiplier_coeff", data.Analytics?.Actions?.Action?.Points)
            .Send();
    }

    private void OnQiroPassPopupShown(QiroPassPopupShownData shown)
    {
        if (CreatePopupEvent("special_event_popup_displayed", shown.Common) is not { } report)
            return;
        report.AddParam("collectable_rewards", shown.UnclaimedRewardsCount);
        AddSaleOfPopup(report, shown.Common).Send();
    }

    private void OnQiroPassPopupClosed(QiroPassPopupCloseData closed) => CreatePopupEvent("special_event_popup_closed", closed.Common)?
        .AddParam("collectable_rewards", closed.UnclaimedRewardsCount).AddParam("clicked_button", closed.ClickedButton).AddParam("group_type", LiveOpConst.LiveOp).Send();

    private void OnQiroPassPopupClicked(QiroPassPopupClickedData click)
    {
        if (CreatePopupEvent("special_event_popup_clicked", click.Common) is not { } report)
            return;
        report.AddParam("collectable_rewards", click.UnclaimedRewardsCount).AddParam("clicked_button", click.ClickedButton).AddParam("group_type", LiveOpConst.LiveOp);
        AddSaleOfPopup(report, click.Common).Send();
    }

    private void OnRewardTooltipClicked(QiroPassTooltipData tooltip)
    {
        if (CreatePopupEvent("tooltip_opened", tooltip.Common) is not { } report)
            return;
        var rewards = (tooltip.tooltipData as RewardsTooltipData)?.Rewards ?? [];
        var totals = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(new(rewards)));
        RewardsUtil.AddAllRewardParams(report.AsDictionary(), totals);
        report
            .AddParamIfNotNull("reward_chest", RewardsUtil.GetChestsRewards(rewards).FirstOrDefault()?.Name)
            .AddParam("tooltip_type", tooltip.TooltipType)
            .AddParam("theme_id", tooltip.Common.Data!.Theme?.Id)
            .AddParam("reward_items", Json.Write(totals))
            .Send();
    }

    private void OnBadge(QiroPassAnalyticsIconData badge)
    {
        var (action, common, unclaimed) = badge;
        if (common.Data is not { } data || action is not (QiroPassLiveOpConst.BadgeIn or QiroPassLiveOpConst.BadgeClicked))
            return;

        var report = CreatePassEvent(action, data);
        AddProgress(report, data, common.MissionOverflowValue);
        AddBalance(report, data);
        report
            .AddParam("collectable_rewards", unclaimed)
            .AddParam("theme_id", data.Theme?.Id)
            .AddParam("group_type", LiveOpConst.LiveOp)
            .AddParams(SaleOf(common, BadgeSaleFields));
        if (action != QiroPassLiveOpConst.BadgeIn)
            report.AddParam("vault_collect", VaultCollect(data)).AddParam("perks", Json.Write(data.Settings?.Perks));
        report.AddParam("state", "unlocked").Send();
    }

    private void SendStep(string name, string indexKey, StepFtuePayload step) => CreateEvent(name)
        .AddParam("event_id", step.EventId).AddParam("type", step.EventType).AddParam("sub_type", step.EventSubType)
        .AddParam("name", step.StepName).AddParam(indexKey, step.StepIndex).Send();

    private void OnSalePurchaseBlocked(QiroPassSalePurchaseBlockedData blocked)
    {
        var (offer, analytics) = (blocked.Offer, blocked.Offer.AnalyticsData);
        appCycle.SendPurchaseFail(SaleAnalyticsKeys.SaleEndedReason, offer.Sku, new Dictionary<string, object?>(blocked.SaleParams)
        {
            ["source"] = "Promotion", ["impression_source"] = analytics.ImpressionSource, ["purchase_source"] = analytics.Source,
            ["type"] = analytics.Type, ["sub_type"] = analytics.SubType, ["event_id"] = offer.Id,
        });
    }

    private IAnalyticsEvent CreatePassEvent(string name, QiroPassLiveOpData data) => CreateEvent(name)
        .AddParam("event_id", data.EventId)
        .AddParam("type", data.EventType)
        .AddParam("sub_type", data.EventSubType)
        .AddParam("combo", data.SubEventIndex)
        .AddParam("action", data.GetActionType())
        .AddParam("start_date", data.StartDate)
        .AddParam("end_date", data.EndDate)
        .AddParam("time_left", Math.Max(0, Minutes(data.EndDate - time.ServerTimeInMilliseconds)));

    private IAnalyticsEvent? CreatePopupEvent(string name, QiroPassAnalyticsCommonData common, [CallerMemberName] string handler = "")
    {
        var data = common.Data;
        var missing = data switch
        {
            null => "Data",
            { State: null } => "State",
            { Config: null } => "Config",
            { Settings: null } => "Settings",
            _ => null,
        };
        if (missing != null)
        {
            logger.Error($"Error reporting analytics for Qiro Pass V2 in {handler}. {missing} is NULL", QiroPassLiveOpConst.Tag);
            return null;
        }

        balance.TryGetPerks(data!.PerksId, out var perks);
        var report = CreatePassEvent(name, data)
            .AddParam("source", common.Source)
            .AddParam("page_name", common.Page)
            .AddParam("perks", Json.Write(perks.ToDictionary(perk => perk, _ => "activated")));
        AddProgress(report, data, common.MissionOverflowValue);
        AddBalance(report, data);
        return report;
    }

    private void AddBalance(IAnalyticsEvent report, QiroPassLiveOpData data) => report
        .AddParam("points_balance", data.GetCurrentMissionProgress())
        .AddParam("points_balance_total", data.State?.CurrentAmount)
        .AddParam("is_qiro_pass_premium", balance.TryGetPurchased(data.EventId, out var purchased) && purchased ? 1 : 0);

    private IAnalyticsEvent AddSaleOfPopup(IAnalyticsEvent report, QiroPassAnalyticsCommonData common) =>
        common.Page is QiroPassLiveOpConst.MainPopup or QiroPassLiveOpConst.OfferPopup ? report.AddParams(SaleOf(common, PopupSaleFields)) : report;

    private OrderedDictionary<string, object?> SaleOf(QiroPassAnalyticsCommonData common, SaleAnalyticsFields fields) =>
        sales.Resolve(common.Data).ToAnalyticsParams(time.ServerTimeInMilliseconds, fields, common.RenderedSku);
}
