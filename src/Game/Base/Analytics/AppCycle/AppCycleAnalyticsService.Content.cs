/*
 * Reports downloads of content, failures while loading, and a few measurements of the connection
 * and of bulk requests. Each method turns its arguments into one event and sends it without
 * keeping anything. Three of them, for preloaded levels, the background fallback and the websocket
 * log, are also handlers that InitializeAsync subscribes to signals, so they run both on a signal
 * and on a direct call.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics;

// What is downloaded, and what goes wrong.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="contentType">"bundle" or "sprite".</param>
    void SendBundleDownloadStarted(string source, string contentType);

    /// <param name="duration">In seconds.</param>
    /// <param name="size">In bytes.</param>
    void SendBundleDownloadCompleted(string source, string contentType, float duration, int size);

    void SendBundleDownloadFailed(string source, string reason, bool isLoadedFromCache);

    void SendLocalizationLoadingFailed(string source, string reason);

    /// <param name="source">What was being loaded.</param>
    void SendAssetLoadingMsgDisplayed(string source);

    /// <summary>A picture took so long that its stand-in was seen.</summary>
    void SendLoaderImpression(string pageName, string reason);

    void OnLevelFinishedPreLoading(bool result, int duration);

    void OnBackgroundFallBack();

    /// <param name="gameState"><see cref="GameState.NOTINITIALIZED"/> for the current one.</param>
    void SendSomethingWentWrongAnalytics(string eventName, string reason, GameState gameState);

    void OnWebsocketVerboseLogAnalytic(WebsocketVerboseLogAnalyticPayload payload);

    void SendPlayerBulkDataPerformanceStats(float startTime, float endTime, string requestName);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendBundleDownloadStarted(string source, string contentType) =>
        CreateEvent("bundle_download_start").AddParam("source", source).AddParam("type", contentType).Send();

    public void SendBundleDownloadCompleted(string source, string contentType, float duration, int size) => CreateEvent("bundle_download_completed")
        .AddParam("source", source)
        .AddParam("type", contentType)
        .AddParam("download_time", duration)
        .AddParam("size", size)
        .Send();

    /// <summary>
    /// The flag is sent as a word: true gives the configuration_origin "cache", false gives
    /// "remote".
    /// </summary>
    public void SendBundleDownloadFailed(string source, string reason, bool isLoadedFromCache) => CreateEvent("bundle_download_failed")
        .AddParam("source", source)
        .AddParam("reason", reason)
        .AddParam("configuration_origin", isLoadedFromCache ? "cache" : "remote")
        .Send();

    public void SendLocalizationLoadingFailed(string source, string reason) =>
        CreateEvent("localization_loading_failed").AddParam("source", source).AddParam("reason", reason).Send();

    public void SendAssetLoadingMsgDisplayed(string source) => CreateEvent("asset_loading_failed_msg_displayed").AddParam("source", source).Send();

    public void SendLoaderImpression(string pageName, string reason) =>
        CreateEvent("loader_impression").AddParam("page_name", pageName).AddParam("reason", reason).Send();

    /// <summary>
    /// Handles FinishedLevelsPreloadingSignal, so its parameters must keep matching what that
    /// signal delivers. The result is sent as 1 or 0, and the duration goes out in whatever unit
    /// the caller measured.
    /// </summary>
    public void OnLevelFinishedPreLoading(bool result, int duration) =>
        CreateEvent("levels_content_loaded").AddParam("result", result ? 1 : 0).AddParam("duration", duration).Send();

    public void OnBackgroundFallBack() => CreateEvent("background_fallback").Send();

    /// <summary>
    /// NOTINITIALIZED serves as "not given" and is replaced by the state that the game state
    /// manager reports at this moment; another value is sent as it came. A caller therefore cannot
    /// force NOTINITIALIZED into the event while the game is in a different state.
    /// </summary>
    public void SendSomethingWentWrongAnalytics(string eventName, string reason, GameState gameState) => CreateEvent(eventName)
        .AddParam("reason", reason)
        .AddParam("game_state", gameState == GameState.NOTINITIALIZED ? GameState : gameState)
        .Send();

    /// <summary>
    /// The topic of the payload travels under the key reason and its data under msg.
    /// </summary>
    public void OnWebsocketVerboseLogAnalytic(WebsocketVerboseLogAnalyticPayload payload) =>
        CreateEvent("websocket_verbose_log").AddParam("reason", payload.Topic).AddParam("msg", payload.Data).Send();

    /// <summary>
    /// Sends the difference and not the two times, so both must come from the same clock and in the
    /// same unit: 2.5 and 4.0 give a duration of 1.5.
    /// </summary>
    public void SendPlayerBulkDataPerformanceStats(float startTime, float endTime, string requestName) =>
        CreateEvent("player_bulk_data_performance").AddParam("duration", endTime - startTime).AddParam("request_name", requestName).Send();
}
