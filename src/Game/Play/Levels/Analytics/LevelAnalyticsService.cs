using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Play.Levels.Analytics;

public sealed class LevelAnalyticsService(IDlbAnalyticsProvider balancing, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBaseSingleton<LevelAnalyticsService>(sender, decorator), ILevelAnalyticsService
{
    private const string FailScreenButton = "fail_screen_button_chose";
    private const string FailScreenOfferToggle = "failscreen_areyousure_offer_toggle";

    public void SendLifeFinished(string type, int amount, RefillBundleOffer? bundle, string? content, int? amountLeft)
    {
        var isFree = content == "lives_bank";
        var report = CreateEvent("LifeFinished").AddParam("type", isFree ? null : type).AddParam("amount", isFree ? null : amount);
        if (bundle != null)
            AddPrice(report, bundle);
        report.AddParam("board_ids", GameStatsManager.Instance.GetBoardIds());
        if (content != null)
            report.AddParam("content", content).AddParam("amount_left", amountLeft);
        report.Send();
    }

    public void SendFailScreenButtonChosenStat(ButtonType button, FailScreenAnalyticsData data) =>
        AddButton(CreateOfferEvent(FailScreenButton, FailScreenOfferToggle, data), button, data.Content).Send();

    public void SendFailScreenButtonChosenOldStat(ButtonType button, string content) => AddButton(CreateEvent(FailScreenButton), button, content).Send();

    public void SendNewFailPopupImpressionStat(FailScreenAnalyticsData data) =>
        CreateOfferEvent("fail_screen_are_you_sure_popup_impression", FailScreenOfferToggle, data).Send();

    public void SendFailPopupPromotionBannerClickedStat(FailScreenAnalyticsData data) =>
        CreateOfferEvent("fail_areyousure_screen_promotion_banner_clicked", "areyousure_offer_toggle", data).Send();

    public void SendButtonClickedOnNewFailPopupStat(NewRetryFlowButtonType button) =>
        CreateEvent("button_clicked_on_new_retry_popup").AddParam("clicked_button", button).Send();

    public void SendClaimRewardMultiplierStat(TimeSpan duration, DateTime end) => CreateEvent("x2_claim_count")
        .AddParam("seconds", (float)duration.TotalSeconds)
        .AddParam("x2_end_date", end.ToString(CultureInfo.InvariantCulture))
        .Send();

    public void SendLevelWinWithX2Stat() => CreateEvent("level_win_with_x2").Send();

    public void SendPreBoosterPopUpOpenedStat(LevelDifficulty difficulty) =>
        CreateEvent("PreBoosterPopUpOpened").AddParam("level_difficulty", difficulty).AddParams(balancing.AnalyticsData).Send();

    public void SendCommunityPopUpDisplayedStat(string source, int cooldown, int count) => SendCommunity("community_popup_displayed", source, cooldown, count);

    public void SendCommunityPopUpButtonClickedStat(string source, int cooldown, int count) =>
        SendCommunity("community_popup_button_clicked", source, cooldown, count);

    public void SendCommunityPopUpCloseStat(string source, int cooldown, int count) => SendCommunity("community_popup_closed", source, cooldown, count);

    public void SendLevelInitializationStarted(GameState gameState) => SendMilestone("level_initialization_started", gameState);

    public void SendLevelInitializationFinished(GameState gameState) => SendMilestone("level_initialization_finished", gameState);

    public void SendLevelActionSequenceFinished(GameState gameState) => SendMilestone("level_action_sequence_finished", gameState);

    private static IAnalyticsEvent AddButton(IAnalyticsEvent report, ButtonType button, string content) =>
        report.AddParam("button_type", button).AddParam("content", content).AddParam("clicked_button", button).AddParam("reason", content);

    private static IAnalyticsEvent AddPrice(IAnalyticsEvent report, RefillBundleOffer offer) =>
        report.AddParam("currency", offer.Currency).AddParam("price", offer.Price).AddParam("price_point_usd", offer.DollarEquivalent);

    private IAnalyticsEvent CreateOfferEvent(string name, string toggleName, FailScreenAnalyticsData data)
    {
        var report = AddPrice(CreateEvent(name), new(data.Currency, data.Price, data.PricePointUSD))
            .AddParam("content", data.Content)
            .AddParam(toggleName, data.OfferToggle)
            .AddParam("product_id", data.ProductID)
            .AddParam("product_name", data.ProductName)
            .AddParam("source", data.Source)
            .AddParam("SKU_1", data.SKU);
        data.DecorateWithRewardParam(report.AsDictionary());
        return report;
    }

    private void SendCommunity(string name, string source, int cooldown, int count) =>
        CreateEvent(name).AddParam("source", source).AddParam("popupShownCooldown", cooldown).AddParam("count", count).Send();

    private void SendMilestone(string name, GameState gameState) => CreateEvent(name).AddParam("game_state", gameState).Send();
}

[RootInstaller]
public sealed class LevelAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => LevelAnalyticsService.Instance).As<ILevelAnalyticsService>();
        bind.Single<LevelMetricsService>();
        bind.Single<LevelDifficultyStatSender>();
        bind.Single<NormalSequenceFields>();
        bind.Single<RageQuitReporter>().AsInterfaces();
        bind.Single<DailyPuzzleFields>().AsInterfaces();
        bind.Single<FailFields>().AsInterfaces();
    }
}
