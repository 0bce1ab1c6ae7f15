using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The player wants to play the chosen day, from the calendar or again after a lost attempt. No pop-up comes before it.</summary>
public sealed class DailyPuzzlePlayCommand(GameState willOpenGameState) : ICommand
{
    private readonly Container _services = QiroApplication.RootContainer;
    private readonly IDailyPuzzleController _puzzles = QiroApplication.RootContainer.Resolve<IDailyPuzzleController>();

    private ButtonLocation _buttonLocation = ButtonLocation.Other;
    private bool _openedFromFailLevel;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>Says where the player comes from, for the pop-up that sells tickets.</summary>
    public DailyPuzzlePlayCommand InitPreLevelParams(ButtonLocation buttonLocation, bool openedFromFailLevel)
    {
        (_buttonLocation, _openedFromFailLevel) = (buttonLocation, openedFromFailLevel);
        return this;
    }

    public void Execute() => StartGameWithoutPreBooster(_puzzles.CurrentSelectedDay).Forget();

    private async Task StartGameWithoutPreBooster(DateTime day)
    {
        _services.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(day.Date);
        // A search puzzle brings its own board.
        if (!_services.Resolve<IDailyPuzzleAnalytics>().IsFindingQuilloAlgo
            && !await _services.Resolve<AttemptBoardsCheck>().EnsureAttemptBoardsExist(willOpenGameState, Execute))
            return;

        switch (_puzzles.GetEntry(day))
        {
            case DailyPuzzleEntry.Open:
                await Enter(day);
                break;
            case DailyPuzzleEntry.OutOfTickets:
                Screens.OpenScreen(DailyPuzzleOutOfTicketsPopup.Name, new DailyPuzzleOutOfTicketsArguments(_buttonLocation, _openedFromFailLevel));
                break;
            case DailyPuzzleEntry.NeedsVideo:
                await WatchVideo(day);
                break;
            default:
                Screens.OpenScreen("NoDailyPopUp");
                break;
        }
    }

    private async Task Enter(DateTime day)
    {
        if (!_puzzles.CostsTickets && !LivesGate.IsOpen("daily_puzzle", onLivesGained: Execute))
            return;

        await CheckInternetWithRaceCommand.CreateAsyncTask();
        Screens.CloseAllPopUpsUntilScreen();
        _puzzles.Play(day);
    }

    /// <summary>Shows the video; if it is watched to the end, unlocks the day for good and starts it.</summary>
    private async Task WatchVideo(DateTime day)
    {
        if (!(await _services.Resolve<IAdsManager>().ShowRewardedVideo("DailyRewardedVideoWatched")).IsSuccessful)
            return;
        QuestData.DailyRewardedVideoWatched(day);
        await Enter(day);
    }
}
