using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.Levels.Requests;

/// <summary>Stands before every way into a level, so that a player whose board is missing gets a pop-up and not an empty table.</summary>
public sealed class EnsureLevelExistsHandler(
    ILevelService levels, IConnectionCheckService connection, ILevelStateService levelState, IQiroMasterProgressService league)
{
    private const string ImpressionSource = "EnsureLevelExistsHandler_HandlingRetryDownloadLevel";

    /// <summary>Says that something went wrong, and then restarts the game, which asks for the levels anew.</summary>
    public static void HandlingMissingLevelsDefault() => UIContainer.Instance!.ScreenManager.OpenScreen(
        "GeneralErrorPopUp",
        new GenericErrorPopUpArguments(new RestartGameCommand(LevelService.MissingLevels).Execute, SomethingWentWrongPopUpType.PlayButton));

    /// <summary>True when the level may start now.</summary>
    /// <param name="onMissingLevels">Called when the backend has named no board for it.</param>
    public bool EnsureLevelExist(GameState gameState, Action? onMissingLevels)
    {
        if (!levelState.SegmentedLevelsEnabled || gameState != GameState.NORMALSEQUENCE)
            return true;

        SignalBus.Get<LevelProgressClearCurrentLevelSignal>().Invoke();
        var (isValid, isIncompatible, boardId, cause) = levels.AreBoardsValidForNextAttempt(gameState, league);
        if (isValid)
            SignalBus.Get<LevelProgressSaveCurrentLevelSignal>().Invoke();
        else if (isIncompatible && cause == LevelService.NewFormat)
            AttemptBoardsCheck.ShowLevelIncompatiblePopup(cause, boardId);
        else if (cause == LevelService.MissingLevels)
            onMissingLevels?.Invoke();
        else
            HandlingRetryDownloadLevel(() => EnsureLevelExist(gameState, onMissingLevels)).Forget();
        return isValid;
    }

    private async Task HandlingRetryDownloadLevel(Action onRetry)
    {
        var view = connection.ConnectionLostView ?? throw new InvalidOperationException("There is no scene that can show the pop-up");
        if (!view.TryShowInternetConnectionLostPopup(ImpressionSource, onRetry))
            view.ShowTechnicalErrorPopup("Levels download failed", "levels_download_failed", ImpressionSource, onRetry);
        await levels.DownloadLevelsForFutureAttemptsAsync(1, 1);
    }
}
