using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model;
using static Oravine.Game.Play.AreYouSure.AreYouSureContentType;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Reports what the pop-up shows and what the player does there.</summary>
public sealed class AreYouSureAnalyticsService(
    GameStateManager game, IConfigDefaultsService configDefaults, ILevelDifficultyService difficulty, ILevelAttemptNumberService attempts,
    Lazy<IDailyPuzzleAnalytics> dailyPuzzle, ITimeBaseLevelAnalyticsService timedLevels, IRewardedAdsAnalyticsPayload rewardedAds, ILogger logger,
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private bool IsNewDailyPuzzle => game.GameState == GameState.DAILYQUEST && configDefaults.GetToggle("new_daily_puzzle", false);

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<AreYouSureHoldToSeeBoardSignal>(), SendHoldToSeeBoard)
        .On(SignalBus.Get<AreYouSurePopupClickedSignal>(), Guarded<AreYouSurePopupClickedPayload>(SendAreYouSurePopupClicked))
        .On(SignalBus.Get<AreYouSureCoinBalanceClickedSignal>(), clicked => Begin("coin_balance_click", clicked.DataWrapper).Send())
        .On(SignalBus.Get<AreYouSureBannerClickedSignal>(), SendBannerClicked)
        .On(SignalBus.Get<AreYouSurePopupImpressionSignal>(), Guarded<AreYouSurePopupImpressionPayload>(SendAreYouSurePopupImpression))
        .On(SignalBus.Get<AreYouSureStripImpressionSignal>(), Guarded<AreYouSureStripImpressionPayload>(SendAreYouSureStripImpression))
        .On(SignalBus.Get<AreYouSureBannerImpressionSignal>(), shown => Send(Banner("level_fail_offer_banner_impression", shown.DataWrapper, shown.BundleData)));

    private Action<T> Guarded<T>(Action<T> report) => payload =>
    {
        try
        {
            report(payload);
        }
        catch (Exception e)
        {
            logger.Error($"Error reporting {report.Method.Name}. {e}", AreYouSureConst.AreYouSureFeature);
        }
    };

    private void SendAreYouSurePopupImpression(AreYouSurePopupImpressionPayload shown) =>
        Send(Step("level_fail_screen_impression", shown.DataWrapper, shown.ContentType));

    private void SendAreYouSureStripImpression(AreYouSureStripImpressionPayload shown) =>
        Send(AddTickets(Begin("level_fail_strip_impression", shown.DataWrapper).AddParam("game_state", game.GameState)));

    private void SendAreYouSurePopupClicked(AreYouSurePopupClickedPayload clicked) => Send(AddMissions(Step(
        "level_fail_screen_click", clicked.DataWrapper, clicked.ContentType,
        clickType: clicked.ClickType == AreYouSureClickType.Unspecified ? ClickText(clicked.ContentType) : $"{clicked.ClickType}")));

    private void SendBannerClicked(AreYouSureBannerClickedPayload clicked) =>
        Send(AddMissions(Banner("level_fail_offer_banner_click", clicked.DataWrapper, clicked.BundleData)));

    private void SendHoldToSeeBoard(AreYouSureHoldToSeeBoardPayload held)
    {
        var hold = Begin("hold_to_see_board", held.DataWrapper);
        Send(IsNewDailyPuzzle ? AddTickets(hold.AddParam("game_state", game.GameState)) : hold);
    }

    private void Send(IAnalyticsEvent analyticsEvent)
    {
        timedLevels.DecorateEvent(analyticsEvent);
        analyticsEvent.Send();
    }

    private IAnalyticsEvent Begin(string name, AreYouSureAnalyticsDataWrapper data) => AddStep(AddReason(name, data), data);

    private IAnalyticsEvent AddReason(string name, AreYouSureAnalyticsDataWrapper data) =>
        CreateEvent(name).AddParam("reason", EnumToText.AreYouSureReasonToText(data.Reason));

    private static IAnalyticsEvent AddStep(IAnalyticsEvent analyticsEvent, AreYouSureAnalyticsDataWrapper data) =>
        analyticsEvent.AddParam("step", data.CurrentAttemptsAmount + 1);

    /// <param name="clickType">None when the step has only come into sight.</param>
    private IAnalyticsEvent Step(string name, AreYouSureAnalyticsDataWrapper data, AreYouSureContentType content, string? clickType = null)
    {
        var rewards = new Dictionary<string, object?>();
        if (data.AvailableReviveRewards is { Rewards.Count: > 0 })
            RewardsUtil.AddRewardsAnalytics(rewards, data.AvailableReviveRewards, allRewards: true);
        var (step, isNormal) = (Begin(name, data).AddParam("coins_amount", data.ReviveCost == 0 ? null : data.ReviveCost), game.GameState == GameState.NORMALSEQUENCE);
        if (clickType != null)
            step.AddParam("click_type", clickType);
        step.AddParam("content", ContentText(content))
            .AddParam("achievements", data.Achievements)
            .AddParam("source", LosingBlocker.Of(data.Reason)?.Type.ToAnalyticsSource())
            .AddParams(rewards);
        if (clickType == null && isNormal)
            AddRewardedAds(step, data.Reason);
        step.AddParam("attempt_num", attempts.GetLevelAttemptNumber());
        if (isNormal)
            step.AddParam("level_tag", difficulty.GetLevelDifficultyForProgress().ToAnalyticsTag());
        return AddDailyPuzzle(step);
    }

    private IAnalyticsEvent Banner(string name, AreYouSureAnalyticsDataWrapper data, AreYouSureBundleAnalyticsData bundle)
    {
        var totals = RewardsUtil.GetCalculatedRewards(bundle.GiftData);
        var items = Json.Write(totals);
        var rewards = new Dictionary<string, object?> { ["reward_items"] = items, ["reward_id"] = RewardsUtil.GetRewardId(items) };
        RewardsUtil.AddAllRewardParams(rewards, totals);
        return AddDailyPuzzle(AddStep(AddReason(name, data).AddParam("content", ContentText(data.ContentType)), data)
            .AddParam("product_id", bundle.ProductID)
            .AddParam("failscreen_areyousure_offer_toggle", bundle.OfferToggle)
            .AddParam("product_name", bundle.ProductName)
            .AddParam("price", bundle.Price)
            .AddParam("price_point_usd", bundle.PricePointUSD)
            .AddParam("currency", bundle.Currency)
            .AddParam("source", bundle.Source)
            .AddParam("SKU_1", bundle.SKU)
            .AddParam("coins_amount", data.ReviveCost == 0 ? null : data.ReviveCost)
            .AddParams(rewards));
    }

    private void AddRewardedAds(IAnalyticsEvent impression, AreYouSureReason reason)
    {
        var placement = reason switch
        {
            AreYouSureReason.OutOfSpace => RewardedAdsConsts.OutOfSpace,
            AreYouSureReason.Bomb => RewardedAdsConsts.BombExploded,
            _ => null,
        };
        rewardedAds.GetAnalyticsPayload(impression, placement ?? "");
    }

    private IAnalyticsEvent AddTickets(IAnalyticsEvent analyticsEvent) =>
        IsNewDailyPuzzle ? analyticsEvent.AddParam("tickets", BlueHeartsSystemData.CurrentBlueLifeCount) : analyticsEvent;

    private IAnalyticsEvent AddDailyPuzzle(IAnalyticsEvent analyticsEvent)
    {
        if (!IsNewDailyPuzzle)
            return analyticsEvent;
        var capping = BlueHeartsSystemData.AdsSettings.adsCapping;
        return AddTickets(analyticsEvent.AddParam("game_state", dailyPuzzle.Value.AnalyticsGameState))
            .AddParam("configured_ad_capping", capping)
            .AddParam("ads_watched", capping - DailyPuzzleAdsData.GetAvailableAds());
    }

    private IAnalyticsEvent AddMissions(IAnalyticsEvent analyticsEvent)
    {
        if (IsNewDailyPuzzle && dailyPuzzle.Value.Missions is { } missions)
            AppCycleAnalyticsService.AddMissions(analyticsEvent, missions);
        return analyticsEvent;
    }

    private string ContentText(AreYouSureContentType content) => content switch
    {
        HoleBombLoseLife or OutOfTimeLoseLife or QuitLoseLife or IceLoseLife or ConeLoseLife or LockedJellyLoseLife =>
            IsNewDailyPuzzle ? AreYouSureConst.AnalyticsLoseATicketScreen : AreYouSureConst.AnalyticsLoseALifeScreen,
        HoleBombAchievement or OutOfTimeAchievement or QuitAchievement or IceAchievement or ConeAchievement or LockedJellyAchievement or CupcakeTray =>
            AreYouSureConst.AnalyticsAchievementsLostScreen,
        DailyPuzzleLoseLife or QuitDailyPuzzle => AreYouSureConst.AnalyticsLoseATicketScreen,
        HoleBomb or OutOfTime or QuitGeneral or Ice or Cone or LockedJelly or Weight or Crate or NestingJelly => AreYouSureConst.AnalyticsAreYouSureScreen,
        _ => "",
    };

    private static string ClickText(AreYouSureContentType content) => content switch
    {
        HoleBomb or HoleBombLoseLife or HoleBombReviveReward or HoleBombAchievement or OutOfSpace or >= Ice => nameof(AreYouSureClickType.PlayOn),
        OutOfTime or OutOfTimeLoseLife or OutOfTimeAchievement => nameof(AreYouSureClickType.MoreTime),
        QuitAchievement or QuitLoseLife or QuitGeneral => nameof(AreYouSureClickType.Quit),
        _ => "",
    };
}
