using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.Levels.Requests;

/// <summary>Stands behind the play buttons: fetches a board that is missing, and says so when that fails, before the attempt costs anything.</summary>
public sealed class AttemptBoardsCheck(
    ILevelService levels, IConnectionCheckService connection, IConfigDefaultsService configDefaults, ILevelStateService levelState, ILogger logger,
    IQiroMasterProgressService league)
{
    private const string Loader = "FailedToLoadPopup";
    private const string UpdatePopUp = "LevelUpdatePopup";
    private const double LoaderDelaySeconds = 0.5;
    private const double DailyDownloadSeconds = 5;

    private bool _isFetching;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>Tells the player that only a newer version of the game can play this board.</summary>
    public static void ShowLevelIncompatiblePopup(string cause, int boardId)
    {
        Screens.OpenScreen(UpdatePopUp);
        ((LevelUpdatePopup)Screens.GetScreen(UpdatePopUp)!).Initialize(cause, boardId);
    }

    /// <summary>True when the attempt may begin. With its boards at hand, the answer comes at once.</summary>
    /// <param name="retry">What the error pop-up's button does.</param>
    public async Task<bool> EnsureAttemptBoardsExist(GameState gameState, Action retry)
    {
        // A second tap while the first one waits.
        if (_isFetching)
            return false;

        try
        {
            if (gameState != GameState.DAILYQUEST && levelState.SegmentedLevelsEnabled)
                SignalBus.Get<LevelProgressClearCurrentLevelSignal>().Invoke();
            if (!ShouldDownloadAttemptBoards(gameState, out var isValid, out var cause))
                return isValid;

            await Fetch(gameState, cause);
            if (!ShouldDownloadAttemptBoards(gameState, out isValid, out _))
                return isValid;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Failed to ensure attempt boards. {e}", ErrorTags.Global);
        }

        ShowError(gameState, retry);
        return false;
    }

    // No download helps with a board that this version can't read, nor with a level that the list lacks.
    private bool ShouldDownloadAttemptBoards(GameState gameState, out bool isValid, out string cause)
    {
        (isValid, var isIncompatible, var boardId, cause) = levels.AreBoardsValidForNextAttempt(gameState, league);
        if (isIncompatible)
            ShowLevelIncompatiblePopup(cause, boardId);
        else if (cause == LevelService.MissingLevels)
            EnsureLevelExistsHandler.HandlingMissingLevelsDefault();
        return !isValid && !isIncompatible && cause != LevelService.MissingLevels;
    }

    private async Task Fetch(GameState gameState, string cause)
    {
        var root = UIContainer.Instance!;
        _isFetching = true;
        root.BlockInputPriority(this);
        try
        {
            var isDaily = gameState == GameState.DAILYQUEST;
            var download = isDaily ? DownloadDaily(root.DestroyToken) : Download(gameState, root.DestroyToken);
            if (await Task.WhenAny(download, Wait.UnscaledSeconds(LoaderDelaySeconds, root.DestroyToken)) != download && !root.IsDestroyed)
                Screens.OpenScreen(Loader, new FailedToLoadPopupScreenArguments(isDaily ? "levels_ota" : cause));
            await download;
            root.DestroyToken.ThrowIfCancellationRequested();
        }
        finally
        {
            _isFetching = false;
            UIContainer.Instance?.DontBlockInputPriority(this);
            if (UIContainer.Instance != null && Screens.IsScreenActive(Loader))
                Screens.CloseScreen(Loader);
        }
    }

    // A failure is told only after some seconds, so that a retry is seen to have tried.
    private async Task Download(GameState gameState, CancellationToken token)
    {
        var leastWait = Wait.UnscaledSeconds(configDefaults.GetClientDefault("failed_asset_loader_time_seconds", 3), token);
        await levels.DownloadLevelsForFutureAttemptsAsync(1, 1);
        if (levels.AreBoardsValidForNextAttempt(gameState, league) is { Valid: false, CompatibilityPopupOpened: false })
            await leastWait;
    }

    // A download that takes longer counts as failed, and goes on for the retry.
    private async Task DownloadDaily(CancellationToken token) =>
        await await Task.WhenAny(levels.DownloadLevelsForFutureAttemptsAsync(1, 1), Wait.UnscaledSeconds(DailyDownloadSeconds, token));

    private void ShowError(GameState gameState, Action retry)
    {
        var (source, description) = gameState == GameState.DAILYQUEST
            ? ("DailyPuzzlePlayCommand_EnsureAttemptBoardsExist", "Daily puzzle levels download failed")
            : ("InLobbyPlayCommand_EnsureAttemptBoardsExist", "Attempt levels download failed");
        var view = connection.ConnectionLostView ?? throw new InvalidOperationException("There is no scene that can show the pop-up");
        if (!view.TryShowInternetConnectionLostPopup(source, retry))
            view.ShowTechnicalErrorPopup(description, "levels_download_failed", source, retry);
    }
}
