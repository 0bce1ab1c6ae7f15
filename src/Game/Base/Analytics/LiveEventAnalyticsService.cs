/*
 * Reports what happens around the puzzle: compatibility, connection and error popups, taps and
 * views in the lobby, friends and tournaments. A public method names its event, often through a
 * small builder such as From, WithLevelOrigin or CreateLobbyEvent that adds shared parameters, and
 * ends with Send. Listen connects game signals to the methods that report them, so those need no
 * direct call. The installer binds the one instance in the container.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics;

/// <summary>The events of the features around the puzzle. A topic that takes a feature's types has its file in that feature's folder.</summary>
/// <remarks>The features report here themselves, so what this service reads of them it takes lazily.</remarks>
public sealed partial class LiveEventAnalyticsService(
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator,
    IMetricsReporter metricsReporter,
    IConfigDefaultsService toggles,
    IGameStateManager gameStateManager,
    Lazy<IDailyPuzzleAnalytics> dailyPuzzle) : AnalyticsServiceBaseSingleton<LiveEventAnalyticsService>(sender, decorator), IListener
{
    /// <summary>
    /// Names both the analytics event and the metric, so that the two can be compared under one
    /// name.
    /// </summary>
    private const string CompatibilityPopupOpened = "level_compatibility_popup_opened";

    /// <summary>
    /// Asked of the manager at each read, so an event tells the state at the time it is built.
    /// </summary>
    private GameState GameState => gameStateManager.GameState;

    /// <summary>
    /// The daily quest supplies its own text; any other state gives its enum name, such as LOBBY,
    /// so renaming a member changes the reports. The daily puzzle's analytics are resolved at the
    /// first read in that state, not in the constructor.
    /// </summary>
    private string GameStateText => GameState == GameState.DAILYQUEST ? dailyPuzzle.Value.AnalyticsGameState : $"{GameState}";

    private bool AreLevelsDownloaded => toggles.GetToggle("ota_levels_on", false);

    /// <summary>
    /// The subscriptions belong to the caller. This class keeps no reference to them, so ending
    /// them is up to whoever passed them in.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<CalendricWinStreakOnlineSpecialEventCreatedSignal>(), SendOnlineSpecialEventActivatedStat)
        .On<PiggyBankBrokenSignal>(SendPiggyBankBroken)
        .On<CalendricWinStreakResetWinStreakSignal>(SendWinStreakBrokenStat)
        .On<CalendricWinStreakLevelCompletedSignal>(SendFortunePathLevelCompletedStat)
        .On(SignalBus.Get<EnterQiroMasterFlowSignal>(), SendEnterQiroMasterFlowStat)
        .On(SignalBus.Get<EnterQiroMastersSignal>(), SendEnterQiroMasterStat)
        .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), SendGaeFtueImpression);

    /// <summary>A level needs a newer version of the game.</summary>
    public void SendLevelCompatibilityPopupShownStat(string errorMessage, int boardId)
    {
        WithLevelOrigin(CreateEvent(CompatibilityPopupOpened).AddParam("reason", errorMessage)).Send();
        // Besides the event, a metric with the value 1 counts each showing by reason. It carries
        // no level origin.
        metricsReporter.Send(CompatibilityPopupOpened, 1, [new("reason", errorMessage)]);
    }

    public void SendLevelCompatibilityPopupClosedStat() => WithLevelOrigin(CreateEvent("level_compatibility_popup_closed")).Send();

    public void SendLevelCompatibilityPopupButtonClickedStat(int boardId) => WithLevelOrigin(CreateEvent("level_compatibility_popup_button_clicked")).Send();

    public void SendWeakConnectionImpressionStat(string impressionSource) => From("weak_connection_impression", impressionSource).Send();

    public void SendConnectionLostImpressionStat(string impressionSource) => From("connection_lost_impression", impressionSource).Send();

    public void SendConnectionLostRetryButtonClickedStat() => CreateEvent("connection_lost_click").Send();

    public void SendErrorPopupImpression(string impressionSource, string reason) =>
        From("error_popup_impression", impressionSource).AddParam("reason", reason).Send();

    public void SendErrorPopupClick(string impressionSource, string reason, string clickedButton) =>
        From("error_popup_click", impressionSource).AddParam("reason", reason).AddParam("clicked_button", clickedButton).Send();

    public void SendOnLobbyScreenLevelButtonDownStat() => CreateLobbyEvent("on_lobby_screen_level_button_down").Send();

    public void SendOnLobbyScreenDecorationButtonDownStat() => CreateLobbyEvent("on_lobby_screen_decoration_button_down").Send();

    public void SendOnRoomViewStat(string impressionSource) => CreateLobbyEvent("room_impression").AddParam("impression_source", impressionSource).Send();

    /// <summary>
    /// Both counts are ints, and the new friends come first in the call although the total is added
    /// first. Swapped arguments would compile.
    /// </summary>
    public void SendFriendJoinedStat(int newFriendsNumber, int totalFriendsNumber) =>
        CreateEvent("FriendJoined").AddParam("total_friends_number", totalFriendsNumber).AddParam("new_friends_number", newFriendsNumber).Send();

    public void SendFriendMeterLobbyIconClickedStat() => CreateEvent("FriendMeterLobbyIconClicked").Send();

    public void SendFriendMeterPopUpShownStat() => CreateEvent("FriendMeterPopUpShown").Send();

    public void SendOnTournamentJoinScreenOpen() => CreateEvent("OnTournamentJoinScreenOpen").Send();

    private static string? GetBoardIds() => GameStatsManager.Instance.GetBoardIds();

    /// <summary>
    /// Lets AddParamIfNotNull drop empty text too. Text made only of blanks is kept.
    /// </summary>
    private static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    /// <summary>
    /// Adds both dates whatever the time is, unlike AddGenericParamsForLiveOpEvents, which gives
    /// null outside the event's run.
    /// </summary>
    private static IAnalyticsEvent WithDates(IAnalyticsEvent analyticsEvent, DateTime start, DateTime end) =>
        analyticsEvent.AddParam("start_date", start.ToUnixTimeMilliseconds()).AddParam("end_date", end.ToUnixTimeMilliseconds());

    private string ResolveOtaSource() => AreLevelsDownloaded ? "ota" : "local";

    private string ResolveConfigurationOrigin() => AreLevelsDownloaded ? "admin" : "firebase";

    /// <summary>
    /// Both values hang on one toggle, so they come in fixed pairs: ota with admin when it is on,
    /// local with firebase when it is off.
    /// </summary>
    private IAnalyticsEvent WithLevelOrigin(IAnalyticsEvent analyticsEvent) =>
        analyticsEvent.AddParam("configuration_origin", ResolveConfigurationOrigin()).AddParam("level_source", ResolveOtaSource());

    private IAnalyticsEvent From(string name, string impressionSource) => CreateEvent(name).AddParam("impression_source", impressionSource);

    /// <summary>
    /// Session, coins and board ids are read at this moment, so call it when the player acts and
    /// not later.
    /// </summary>
    private IAnalyticsEvent CreateLobbyEvent(string name) =>
        CreateEvent(name).AddParam("session", Player.SessionCount).AddParam("piggy_bank", PiggyBankData.Coins).AddParam("board_ids", GetBoardIds());
}

[RootInstaller]
public sealed class LiveEventAnalyticsInstaller : Installer
{
    /// <summary>
    /// Hands out the singleton instead of making a second object, so code that resolves the service
    /// and code that uses Instance share one.
    /// </summary>
    protected override void Install(Container bind) => bind.From(_ => LiveEventAnalyticsService.Instance).As<LiveEventAnalyticsService, IService>();
}
