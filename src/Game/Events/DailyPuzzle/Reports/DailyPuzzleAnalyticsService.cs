/*
 * Turns signals from the daily puzzle's page, pop-ups, retry screen and tutorial into analytics
 * events. Listen ties each signal to a report; Create or Lesson starts the event, and the Add
 * helpers each append a group of parameters and return the same report, so that they can be
 * nested. Values are read from the controller and the saved data when the signal arrives, not when
 * its cause began. A spent ticket goes another way, as a currency stat through the app cycle
 * service. The installer at the end registers this service with its two companions.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Events.DailyPuzzle.Tutorials;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.DailyPuzzle.Reports;

/// <summary>How the daily puzzle stands with the player. Analytics knows the names.</summary>
public enum DailyPuzzleLobbyState
{
    /// <summary>
    /// The member names themselves are sent as text, through string interpolation of State, so
    /// renaming one changes the reported value.
    /// </summary>
    without_tickets = 0,
    daily_quest_locked = 1,
    with_tickets = 2,
    completed_month = 3,
}

/// <summary>Reports what the player sees and presses around the daily puzzle.</summary>
public sealed class DailyPuzzleAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IDailyPuzzleController controller, IConfigDefaultsService configDefaults,
    IGameStateManager gameState, IAppCycleAnalyticsService appCycle, Lazy<IAdsManager> ads) : AnalyticsServiceBase(sender, decorator), IListener
{
    private static SkipSettingsDataModel Skip => BlueHeartsSystemData.SkipSettings;

    private static AdsSettingsDataModel Ads => BlueHeartsSystemData.AdsSettings;

    private static int Tickets => BlueHeartsSystemData.CurrentBlueLifeCount;

    /// <summary>
    /// The first match wins. A player below the unlock level counts as locked even without tickets,
    /// and a completed month hides whether tickets are left. With no current live event the month
    /// is passed over and the tickets decide.
    /// </summary>
    private DailyPuzzleLobbyState State => PlayerData.Progress < BlueHeartsSystemData.UnlockLevel ? DailyPuzzleLobbyState.daily_quest_locked
        : controller.CurrentLiveOp is { Data: var month } && controller.IsMonthCompleted(month.Year, month.Month) ? DailyPuzzleLobbyState.completed_month
        : Tickets < 1 ? DailyPuzzleLobbyState.without_tickets
        : DailyPuzzleLobbyState.with_tickets;

    /// <summary>
    /// Signals whose content is needed are taken through SignalBus.Get; for the others only the
    /// moment counts. The report of a completed mission, for one, ignores the mission that was sent
    /// and describes the controller's present one.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On<DailyPuzzleScreenViewOpenedSignal>(OnPageViewed)
        .On(SignalBus.Get<DailyPuzzleScreenClickSignal>(), click => OnPageClicked(click.ClickType))
        .On<BaseCoinVisualizer.CoinVisualizerClickedSignal>(OnCoinsClicked)
        .On<OutOfTicketPopUpViewOpenedSignal>(() => OutOfTickets("out_of_tickets_popup_view").Send())
        .On(SignalBus.Get<OutOfTicketPopUpClickedSignal>(), click => OutOfTickets("out_of_tickets_popup_click").AddParam("click_type", $"{click.ClickType}").Send())
        .On<DailyPuzzleInfoPopUpViewOpenedSignal>(() => Create("daily_quest_info_popup_view").Send())
        .On<DailyPuzzleInfoPopUpClickSignal>(() => Create("daily_quest_info_popup_click").Send())
        .On<DailyPuzzleMissionCompleteSignal>(() => AddMission(Create("daily_quest_mission_complete", withMissions: true)).AddParam("state", $"{State}").Send())
        .On<DailyPuzzleRetryScreenOpenedSignal>(() => AddCap(Create("retry_screen_view")).AddParam("state", $"{State}").Send())
        .On(SignalBus.Get<DailyPuzzleRetryScreenClickSignal>(), OnRetryClicked)
        .On<ErrorPopUpViewSignal>(() => CreateEvent("error_popup_view").AddParam("game_state", controller.AnalyticsGameState).AddParam("reason", Tickets).Send())
        .On(SignalBus.Get<DailyPuzzleFTUEOpenedSignal>(), step => Lesson("daily_quest_ftue_view").AddParam("step", step).Send())
        .On(SignalBus.Get<DailyPuzzleFTUEClickSignal>(), step => Lesson("daily_quest_ftue_click").AddParam("step", step).Send())
        .On<DailyPuzzleFTUECompletedSignal>(() => Lesson("daily_quest_ftue_complete").Send())
        .On<DailyPuzzleSpentSignal>(OnTicketSpent);

    /// <summary>
    /// The invariant culture keeps the year Gregorian. With a Thai culture, the same format would
    /// write 2024 as 2567.
    /// </summary>
    private static string DayText(DateTime day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Derived from what is left: with a cap of 5 and 3 adverts available, 2 were watched. A cap
    /// that changes during the day shifts the result too.
    /// </summary>
    private static int WatchedAds() => Ads.adsCapping - DailyPuzzleAdsData.GetAvailableAds();

    private static IAnalyticsEvent AddSettings(IAnalyticsEvent report) => report
        .AddParam("skip_button_enabled_ind", Skip.IsSkipInCoinsDisabled ? 1 : 0)
        .AddParam("is_rewarded_ad_enabled_ind", Ads.isAdsButtonDisabled ? 1 : 0);

    private static IAnalyticsEvent AddSkip(IAnalyticsEvent report) => report
        .AddParam("max_skip_price", Skip.MaxCostForSkippingCooldown)
        .AddParam("min_skip_price", Skip.MinCostForSkippingCooldown)
        .AddParam("skip_price_markdown_interval", Skip.IntervalsTimeInMinutes)
        .AddParam("skip_price_markdown_coin_amount", Skip.IntervalReductionCost)
        .AddParam("reduction_time", Ads.adsCoolDownReduction)
        .AddParam("max_configured_tickets", BlueHeartsSystemData.MaxBlueLifeCount);

    private static IAnalyticsEvent AddCap(IAnalyticsEvent report) => report.AddParam("configured_ad_capping", Ads.adsCapping).AddParam("ads_watched", WatchedAds());

    private static IAnalyticsEvent AddPrice(IAnalyticsEvent report) => report.AddParam("current_skip_price", BlueHeartsSystemData.CalculatePrice());

    /// <summary>
    /// The ads manager is resolved lazily, when the first report that needs it is built, and not
    /// when this service is created.
    /// </summary>
    private IAnalyticsEvent AddAds(IAnalyticsEvent report) => report
        .AddParam("ad_loader_ind", ads.Value.IsRewardedAdLoaded ? 0 : 1)
        .AddParam("ad_cap_reached_ind", DailyPuzzleAdsData.GetAvailableAds() == 0 ? 1 : 0);

    /// <summary>
    /// Without missions the report comes back unchanged, so the four parameters are absent and not
    /// zero.
    /// </summary>
    private IAnalyticsEvent AddMission(IAnalyticsEvent report) => controller.Missions is not { } missions ? report : report
        .AddParam("current_mission_index", missions.MissionIndex)
        .AddParam("mission_target", missions.MissionTarget)
        .AddParam("current_points_in_mission", missions.PointsInMission)
        .AddParam("accumulated_points", missions.AccumulatedPoints);

    /// <summary>
    /// Tutorial events go without the ticket count that Create would add.
    /// </summary>
    private IAnalyticsEvent Lesson(string name) => CreateEvent(name).AddParam("game_state", controller.AnalyticsGameState);

    /// <summary>
    /// The number of missions is added only if the caller asks for it and the controller has
    /// missions; game state and tickets are always added.
    /// </summary>
    private IAnalyticsEvent Create(string name, bool withMissions = false)
    {
        var report = CreateEvent(name);
        if (withMissions && controller.Missions is { } missions)
            report.AddParam("total_missions_count", missions.MissionCount);
        return report.AddParam("game_state", controller.AnalyticsGameState).AddParam("tickets", Tickets);
    }

    /// <summary>
    /// The innermost call runs first, and the event isn't sent here, so that the click can still
    /// add its type.
    /// </summary>
    private IAnalyticsEvent OutOfTickets(string name) => AddMission(AddCap(AddPrice(AddAds(AddSettings(Create(name))))));

    private void OnPageViewed()
    {
        var report = Create("daily_quest_screen_view", withMissions: true);
        // The number of the month, 1 to 12, in which the event starts by UTC, whatever the
        // player's time zone. It is left out when there is no current live event.
        if (controller.CurrentLiveOp is { Data: var month })
            report.AddParam("month_viewed", DateTimeOffset.FromUnixTimeMilliseconds(month.StartDate).Month);
        AddAds(AddCap(AddPrice(AddSkip(AddSettings(AddMission(report))))))
            .AddParam("state", $"{State}")
            .AddParam("grace_period_time", configDefaults.GetClientDefault("DailyPuzzleGracePeriod", 0))
            .AddParam("no_ads_ind", PlayerData.NoAdsPurchased ? 1 : 0)
            .AddParam("unlock_level", BlueHeartsSystemData.UnlockLevel)
            .Send();
    }

    private void OnPageClicked(DailyPuzzleViewClickType click) => AddAds(AddMission(AddPrice(AddCap(AddSettings(Create("daily_quest_screen_click"))))))
        .AddParam("state", $"{State}")
        .AddParam("click_type", $"{click}")
        .AddParam("daily_quest_date", DayText(controller.CurrentSelectedDay))
        .Send();

    /// <summary>
    /// The signal comes from the coin display and doesn't tell on which page it was pressed. Only a
    /// press on the selected daily puzzle page while the game is in the lobby is reported; others
    /// are dropped here.
    /// </summary>
    private void OnCoinsClicked()
    {
        if (UIContainer.Instance?.MenuManager.GetCurrentScreen() is { IsPageSelected: true } page && page.GetName() == DailyPuzzleLobbyScreen.Name
            && gameState.GameState == GameState.LOBBY)
            OnPageClicked(DailyPuzzleViewClickType.Coins);
    }

    private void OnRetryClicked(DailyScreenClickPayload click)
    {
        // Clicks count only with the newer puzzle switched on and during a daily level. The view
        // of the retry screen, reported in Listen, has no such condition.
        if (configDefaults.GetToggle("new_daily_puzzle", false) && gameState.GameState == GameState.DAILYQUEST)
            AddMission(AddCap(Create("retry_screen_click", withMissions: true)))
                .AddParam("max_configured_tickets", BlueHeartsSystemData.MaxBlueLifeCount)
                .AddParam("click_type", $"{click.ClickType}")
                .AddParam("state", $"{State}")
                .Send();
    }

    /// <summary>
    /// Tickets is read after the spending was signalled, and the stat is sent with the reason of a
    /// failed level.
    /// </summary>
    private void OnTicketSpent()
    {
        var extras = new Dictionary<string, object?>
        {
            ["tickets"] = Tickets, ["ads_watched"] = WatchedAds(), ["game_state"] = controller.AnalyticsGameState,
            ["daily_quest_date"] = DayText(BlueHeartsSystemData.Instance.model.LastPickedDay ?? controller.CurrentSelectedDay),
        };
        // With full tickets there is no wait to report, so the key is missing altogether.
        if (!BlueHeartsSystemData.IsBlueLivesFull)
            extras["cooldown"] = BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
        appCycle.SendSoftCurrencyStat(InventorySpendType.Ticket, InventorySpendSource.Inventory, InventorySpendReason.DailyPuzzleLevelFail, 1, 0, extras);
    }
}

/// <summary>
/// Binds the three by their interfaces. The two listeners get their signals through IListener, and
/// DailyBoardIds is found as a source of board ids, so no code needs to name the classes.
/// </summary>
[RootInstaller]
public sealed class DailyPuzzleAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyPuzzleMetricsService>().AsInterfaces();
        bind.Single<DailyPuzzleAnalyticsService>().AsInterfaces();
        bind.Single<DailyBoardIds>().AsInterfaces();
    }
}
