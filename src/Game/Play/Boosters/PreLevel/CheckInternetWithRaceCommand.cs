using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Warns players of the league, once while the program runs, that levels won without a connection don't count there.</summary>
public sealed class CheckInternetWithRaceCommand(Action completed) : ICommand
{
    private static bool _raceWarningDisplayed;

    static CheckInternetWithRaceCommand() => Stage.Closed += () => _raceWarningDisplayed = false;

    /// <summary>Ends when the player has read the warning, or at once.</summary>
    public static Task CreateAsyncTask()
    {
        var read = new TaskCompletionSource();
        new CheckInternetWithRaceCommand(() => read.TrySetResult()).Execute();
        return read.Task;
    }

    public void Execute()
    {
        if (_raceWarningDisplayed
            || ServiceLocator.Get<IOfflineService>() is { IsOffline: true }
            || Internet.Current.Reachability != Reachability.None
            || ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() != true)
        {
            completed();
            return;
        }

        _raceWarningDisplayed = true;
        var view = QiroApplication.RootContainer.Resolve<IConnectionCheckService>().ConnectionLostView;
        if (view?.TryShowInternetConnectionLostPopup("CheckInternetWithRaceCommand_Execute", completed) == true)
            return;
        UIContainer.Instance!.ScreenManager.OpenScreen("NoInternetConnectionPopUp", new NoInternetConnectionPopUpScreenArguments(
            null, Text.Of("NO_INTERNET_RACE_PROGRESS_WARNING"), NoInternetErrorType.Warning, Text.Of("CONTINUE"))
        { OnCompleteAction = completed });
    }
}
