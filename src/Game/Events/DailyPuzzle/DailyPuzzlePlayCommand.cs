using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The player wants to play a day, from the calendar or again after a lost attempt.</summary>
public sealed class DailyPuzzlePlayCommand(DateTime day) : ICommand
{
    public void Execute() => CheckBoardAndEnter().Forget();

    private async Task CheckBoardAndEnter()
    {
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(day.Date);
        if (await QiroApplication.RootContainer.Resolve<AttemptBoardsCheck>().EnsureAttemptBoardsExist(GameState.DAILYQUEST, Execute))
            Enter();
    }

    private void Enter()
    {
        var puzzles = ServiceLocator.Get<IDailyPuzzleController>()!;
        switch (puzzles.GetEntry(day))
        {
            case DailyPuzzleEntry.Open when puzzles.CostsTickets:
                puzzles.Play(day);
                break;
            case DailyPuzzleEntry.Open:
                LivesGate.Pass("daily_puzzle", () => puzzles.Play(day));
                break;
            case DailyPuzzleEntry.OutOfTickets:
                TellOutOfTickets();
                break;
            case DailyPuzzleEntry.NeedsVideo:
                WatchVideo(puzzles).Forget();
                break;
            default:
                UIContainer.Instance!.ScreenManager.OpenScreen("NoDailyPopUp");
                break;
        }
    }

    private static void TellOutOfTickets()
    {
        var isInLevel = ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true };
        var location = isInLevel ? ButtonLocation.FailScreenRestartButton : ButtonLocation.DailyPuzzleLobbyScreen;
        UIContainer.Instance!.ScreenManager.OpenScreen(DailyPuzzleOutOfTicketsPopup.Name, new DailyPuzzleOutOfTicketsArguments(location, isInLevel));
    }

    /// <summary>Shows the video; if it is watched to the end, unlocks the day for good and starts it.</summary>
    private async Task WatchVideo(IDailyPuzzleController puzzles)
    {
        if (!(await ServiceLocator.Get<IAdsManager>()!.ShowRewardedVideo("DailyRewardedVideoWatched")).IsSuccessful)
            return;
        QuestData.DailyRewardedVideoWatched(day);
        LivesGate.Pass("daily_puzzle", () => puzzles.Play(day));
    }
}
