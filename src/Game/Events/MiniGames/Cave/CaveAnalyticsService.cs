/*
 * Turns the signals of one cave into analytics events. Initialize fills the data provider and
 * subscribes a handler to each signal under the cave's event id; a handler adds the parameters of
 * its payload and leaves building and sending to Send. Deinitialize undoes both. The provider is
 * shared with the base class, so it has to know the cave before the first signal arrives.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Reports the digging in the one cave that runs.</summary>
public sealed class CaveAnalyticsService(CaveAnalyticsDataProvider dataProvider, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger)
    : LiveOpAnalyticsServiceBase(dataProvider, sender, decorator), ICaveAnalyticsDataProvider, IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync() => Task.CompletedTask;

    /// <summary>
    /// A shutdown of the service also ends the reports of a cave that is still running.
    /// </summary>
    public Task DeinitializeAsync()
    {
        Deinitialize();
        return Task.CompletedTask;
    }

    public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameProgressionController? progressionController, IMiniGameCurrencyController? currencyController)
    {
        // Filled before the subscriptions are made, so that a handler does not report without the
        // cave's data.
        dataProvider.Initialize(liveOpData, progressionController, currencyController);
        var id = liveOpData.EventId;
        // A second call replaces the earlier handlers. Without this, one signal would be reported
        // twice, or the handlers of an earlier event id would stay.
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<MiniGameBadgeClickedSignal>(), id, OnBadgeClicked)
            .On(SignalBus.Get<CaveScreenOpenedSignal>(), id, OnScreenOpened)
            .On(SignalBus.Get<MiniGamePopupClosedSignal>(), id, OnScreenClosed)
            .On(SignalBus.Get<CaveTileRevealedSignal>(), id, OnTileRevealed)
            .On(SignalBus.Get<CaveStageCompletedSignal>(), id, OnStageCompleted)
            .On(SignalBus.Get<CaveCompletedSignal>(), id, OnCaveCompleted)
            .On(SignalBus.Get<CaveRewardsPopupImpressionSignal>(), id, OnRewardsPopupImpression)
            .On(SignalBus.Get<CaveRewardsPopupClickedSignal>(), id, OnRewardsPopupClicked)
            .On(SignalBus.Get<CaveInfoClickedSignal>(), id, OnInfoClicked)
            .On(SignalBus.Get<CaveInfoScreenOpenedSignal>(), id, OnInfoScreenOpened)
            .On(SignalBus.Get<OutOfCaveCurrencyAnalyticSignal>(), id, OnOutOfCaveCurrency)
            .On(SignalBus.Get<CaveAnimationShownSignal>(), id, OnAnimationShown)
            .On(SignalBus.Get<CaveOfflineMessageImpressionSignal>(), id, OnOfflineMessageImpression);
    }

    public void Deinitialize()
    {
        dataProvider.Deinitialize();
        _subscriptions.Clear();
    }

    /// <summary>
    /// A side of 5 gives "5x5". A side of 0, which the strategy passes when it finds no stage,
    /// gives an empty text.
    /// </summary>
    private static string BoardSize(int side) => side < 1 ? "" : $"{side}x{side}";

    private static int Number(bool flag) => flag ? 1 : 0;

    private void OnBadgeClicked() => Send("cave_badge_clicked", report => report.AddParam("clicked_button", "cave"));

    private void OnScreenOpened(CaveScreenOpenedPayload screen) => Send("cave_screen_opened", report => report
        .AddParam("impression_source", screen.ImpressionSource)
        .AddParam("board_dimensions", screen.BoardDimensions)
        .AddParam("grand_prize", screen.GrandPrize)
        .AddParam("is_completed_view", Number(screen.IsCompletedView)));

    private void OnScreenClosed(MiniGamePopupClosedPayload popup)
    {
        // The same signal also tells of the closing of the info page, under another page name. The
        // check keeps that from being reported as the closing of the cave.
        if (popup.PageName == "CavePopup")
            Send("cave_screen_closed", report => report);
    }

    private void OnTileRevealed(CaveTileRevealedPayload tile) => Send("cave_tile_revealed", report =>
    {
        // An entry with several rewards is reported by its first one alone. One without reward
        // data gives no name and the amount 0.
        var prize = tile.RewardEntry?.RewardData?.Rewards.FirstOrDefault();
        return report
            .AddParam("board_dimensions", BoardSize(tile.BoardDimensions))
            .AddParam("tile_index", tile.TileIndex)
            .AddParam("reward_type", tile.RewardEntry?.PrizeType)
            .AddParam("reward_name", prize?.Name)
            .AddParam("reward_amount", prize?.Amount ?? 0)
            .AddParam("tiles_remaining", tile.TilesRemaining)
            .AddParam("is_last_tile", Number(tile.IsLastTile));
    });

    /// <summary>
    /// The payload counts stages from 0 and the report from 1, so the first stage is sent as 1.
    /// This is the stage just finished, while the provider writes the same parameter from the
    /// progression's current one.
    /// </summary>
    private void OnStageCompleted(CaveStageCompletedPayload stage) => Send("cave_stage_completed", report => report
        .AddParam("cave_stage", stage.CompletedStageIndex + 1)
        .AddParam("board_dimensions", BoardSize(stage.BoardDimensions))
        .AddParam("tiles_revealed", stage.TilesRevealed)
        .AddParam("is_last_stage", Number(stage.IsLastStage)));

    /// <summary>
    /// The strategy counts only stages with a board, so three boards and the closing stage without
    /// one are reported as 3.
    /// </summary>
    private void OnCaveCompleted(CaveCompletedPayload cave) =>
        Send("cave_completed", report => report.AddParam("tot_stages", cave.TotStages).AddParam("tot_bombs_used", cave.TotBombsUsed));

    private void OnRewardsPopupImpression(CaveRewardsPopupPayload popup) =>
        Send("cave_rewards_popup_impression", report => report.AddParam("reward_items", popup.RewardItemsJson));

    private void OnRewardsPopupClicked(CaveRewardsPopupPayload popup) =>
        Send("cave_rewards_popup_clicked", report => report.AddParam("reward_items", popup.RewardItemsJson));

    private void OnInfoClicked() => Send("cave_info_clicked", report => report);

    private void OnInfoScreenOpened(CaveInfoScreenOpenedPayload screen) =>
        Send("cave_info_screen_opened", report => report.AddParam("impression_source", screen.ImpressionSource));

    private void OnOutOfCaveCurrency() => Send("out_of_cave_currency", report => report.AddParam("impression_source", "out_of_cave_currency"));

    /// <summary>
    /// Different animations share this event name, so the type also goes into the error text to
    /// tell them apart in the log.
    /// </summary>
    private void OnAnimationShown(string animationType) =>
        Send("animation_shown", report => report.AddParam("page_name", animationType), detail: $" ({animationType})");

    private void OnOfflineMessageImpression(CaveOfflineMessageImpressionPayload message) =>
        Send("cave_offline_message_impression", report => report.AddParam("source", message.Source));

    /// <summary>
    /// The event is created, filled and sent inside the guarded call, so an exception in a
    /// handler's fill is logged under the event's name as well as one from sending. Handlers should
    /// therefore read their payloads inside the fill, as the one for tiles does.
    /// </summary>
    private void Send(string name, Func<IAnalyticsEvent, IAnalyticsEvent> fill, string detail = "") =>
        Reporting.Try(() => fill(CreateEvent(name)).Send(), e => logger.Error($"Error reporting {name}{detail}. {e}", "cave"));
}

[RootInstaller]
public sealed class CaveAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Bound only as itself. ICaveAnalyticsDataProvider thus leads to the service, which fills
        // this provider and subscribes to the signals too; bound to the provider, the strategy's
        // Initialize would start no reports.
        bind.Single<CaveAnalyticsDataProvider>();
        bind.Single<CaveAnalyticsService>().AsInterfaces();
    }
}
