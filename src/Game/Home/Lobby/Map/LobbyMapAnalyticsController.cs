/*
 * Turns two signals of the lobby map into analytics events, one for a whole build of the strip and
 * one for each slot's picture. Listen connects each signal to a handler, which passes Report an
 * event name and a function that adds the parameters. Report checks the toggles, creates the
 * event, has it filled and sends it, so both events share one gate and one place where errors are
 * caught.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>Reports how often the map's pictures are missing, and why.</summary>
public sealed class LobbyMapAnalyticsController(
    IConfigDefaultsService configDefaults, ILogger logger, IExpertLevelsService expertLevels, IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator), IListener
{
    private bool IsLobbyMapActive => configDefaults.GetToggle(LobbyMapConst.Toggle, false);

    private bool IsLobbyMapAnalyticsActive => configDefaults.GetToggle(LobbyMapConst.ToggleAnalytics, false);

    /// <summary>
    /// Both toggles are read anew for each event, so reporting follows their present value. The
    /// analytics toggle has no effect while the map itself is off.
    /// </summary>
    private bool CanReportAnalytics => IsLobbyMapActive && IsLobbyMapAnalyticsActive;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LobbyLoadAttemptAnalyticsSignal>(), OnLobbyLoadAttempt)
        .On(SignalBus.Get<LevelPreviewRenderedAnalyticsSignal>(), OnLevelPreviewRendered);

    /// <summary>
    /// None has no case of its own and falls to the last arm, so a slot reported with no error
    /// carries the reason "unknown". A new reason needs an arm here to be told apart.
    /// </summary>
    private static string GetErrorReasonString(LevelPreviewErrorReason reason) => reason switch
    {
        LevelPreviewErrorReason.DownloadError => "download_error",
        LevelPreviewErrorReason.FileMissing => "file_missing",
        LevelPreviewErrorReason.NullResult => "null_result",
        LevelPreviewErrorReason.Exception => "exception",
        _ => "unknown",
    };

    private void OnLobbyLoadAttempt(LobbyLoadAttemptAnalyticsPayload payload) => Report("lobby_load_attempt", report =>
    {
        report.AddParam("is_egt_lobby", payload.IsEgtLobby);
        // In rounds the counts are left out altogether instead of being sent as zeros.
        if (payload.IsEgtLobby)
            return;
        report
            .AddParam("levels_until_eoc", payload.LevelsUntilEoc)
            .AddParam("expected_preview_count", payload.ExpectedPreviewCount)
            .AddParam("successful_preview_count", payload.SuccessfulPreviewCount)
            .AddParam("default_fallback_count", payload.DefaultFallbackCount);
    });

    private void OnLevelPreviewRendered(LevelPreviewRenderedAnalyticsPayload payload) => Report("level_preview_rendered", report =>
    {
        // The payload counts levels from 1 and the expert service takes an index from 0: level 12
        // is asked for as 11.
        var (attemptNumber, isFallback) = GetExpertLevelPreviewParams(payload.Level - 1, payload.LevelDifficulty);
        report
            .AddParam("slot_index", payload.SlotIndex)
            .AddParam("level", payload.Level)
            .AddParam("level_tag", payload.LevelDifficulty.ToAnalyticsTag())
            .AddParam("render_status", payload.IsLoaded ? "success" : "default_fallback")
            .AddParam("error_reason", GetErrorReasonString(payload.ErrorReason))
            .AddParam("attempt_num", attemptNumber)
            .AddParam("is_fallback", isFallback);
    });

    /// <summary>
    /// Null means that the value does not apply. With expert levels off both are null; an expert
    /// level gives its attempt number and 0; another level gives no attempt, and 1 or 0 for whether
    /// its fallback was triggered.
    /// </summary>
    private (int? AttemptNumber, int? IsFallback) GetExpertLevelPreviewParams(int levelIndex, LevelDifficulty difficulty)
    {
        if (!expertLevels.IsExpertEnabled())
            return (null, null);
        if (difficulty == LevelDifficulty.Expert)
            return (expertLevels.GetCurrentAttemptNumber(), 0);
        return (null, expertLevels.HasTriggeredFallback(levelIndex) ? 1 : 0);
    }

    private void Report(string name, Action<IAnalyticsEvent> describe)
    {
        if (!CanReportAnalytics)
            return;
        // The description runs inside the try as well, so an error in a service it asks is logged
        // and does not reach whoever raised the signal.
        try
        {
            var report = CreateEvent(name);
            describe(report);
            report.Send();
        }
        catch (Exception e)
        {
            logger.Error($"Failed to send {name} analytics. Exception: {e}", LobbyMapConst.Tag);
        }
    }
}
