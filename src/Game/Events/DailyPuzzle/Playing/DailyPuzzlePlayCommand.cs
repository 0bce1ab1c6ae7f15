using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>Leads from the calendar, or from a lost attempt, into the chosen day. No pop-up comes before it.</summary>
public sealed class DailyPuzzlePlayCommand(GameState willOpenGameState) : ICommand
{
    private readonly Container _services = QiroApplication.RootContainer;

    private ButtonLocation _buttonLocation = ButtonLocation.Other;
    private bool _openedFromFailLevel;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>Says where the player comes from, for the pop-up that sells tickets.</summary>
    public DailyPuzzlePlayCommand InitPreLevelParams(ButtonLocation buttonLocation, bool openedFromFailLevel)
    {
        (_buttonLocation, _openedFromFailLevel) = (buttonLocation, openedFromFailLevel);
        return this;
    }

    public void Execute() => StartGameWithoutPreBooster().Forget();

    private async Task StartGameWithoutPreBooster()
    {
        _services.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();

        // The backend counts the won days.
        if (_services.Resolve<IOfflineService>().IsOffline)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("NO_INTERNET_WARNING"));
            return;
        }

        // A search puzzle brings its own board.
        if (!_services.Resolve<IDailyPuzzleController>().IsFindingQuilloAlgo
            && !await _services.Resolve<AttemptBoardsCheck>().EnsureAttemptBoardsExist(willOpenGameState, Execute))
            return;

        // Asking for the time claims the tickets that are due.
        BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
        if (!BlueHeartsSystemData.CanUseBlueLives)
        {
            Screens.OpenScreen(DailyPuzzleOutOfTicketsPopup.Name, new DailyPuzzleOutOfTicketsArguments(_buttonLocation, _openedFromFailLevel));
            return;
        }

        await CheckInternetWithRaceCommand.CreateAsyncTask();

        // A chest or pack is about to come up, and the player will press again after it.
        if (_services.Resolve<IGenericRewardsDataFlowHandler>().IsOpening)
            return;
        Screens.CloseAllPopUpsUntilScreen();
        var game = _services.Resolve<GameStateManager>();
        if (game.IsInLevel)
            _services.Resolve<EnvironmentManager>().RestartLevel();
        else
            await game.StartDailyQuest();
    }
}
