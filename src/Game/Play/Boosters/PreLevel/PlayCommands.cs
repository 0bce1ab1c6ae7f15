using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The way from the lobby's play button to a level: who has a life sees first what can be taken along.</summary>
public sealed class InLobbyPlayCommand(GameState willOpenGameState) : ICommand
{
    public void Execute() => LivesGate.Pass("level_start", () => Open().Forget());

    private async Task Open()
    {
        var services = QiroApplication.RootContainer;
        var hasBoards = await services.Resolve<AttemptBoardsCheck>().EnsureAttemptBoardsExist(willOpenGameState, Execute);
        services.Resolve<LevelMetricsService>().SendLevelClick(hasBoards, services.Resolve<IPlayerState>().IsInEgt);
        if (!hasBoards)
            return;
        await CheckInternetWithRaceCommand.CreateAsyncTask();
        new ShowPreLevelPopupCommand(willOpenGameState, ButtonLocation.Other, isFromContinue: false).Execute();
    }
}

/// <summary>Lets the player choose what to take along. Beginners, who would find nothing but locks there, play at once.</summary>
public sealed class ShowPreLevelPopupCommand(GameState willOpenGameState, ButtonLocation buttonLocation, bool isFromContinue) : ICommand
{
    public void Execute()
    {
        var screens = UIContainer.Instance!.ScreenManager;
        // A second tap finds it open.
        if (screens.IsScreenActive(PreBoosterPopUp.Name))
            return;
        var arguments = new PreBoosterPopUpArguments(
            willOpenGameState, buttonLocation, isFromContinue, ServiceLocator.Get<GameStateManager>()!.GameState);
        if (!ServiceLocator.Get<PreboostersController>()!.HasChoice)
            new PreBoosterPlayOrRestartOrContinueCommand(arguments).Execute();
        else if (ServiceLocator.Get<IActionSequencerService>() is { IsLayeringEnabled: true } sequencer)
            sequencer.AddAction(sequencer.ActiveSequenceKind, new ShowScreenGameAction<PreBoosterPopUpArguments>(
                PreBoosterPopUp.Name, arguments, sequencer.GetLayer(ActionCluster.PreBooster)));
        else
            screens.OpenScreen(PreBoosterPopUp.Name, arguments);
    }
}

/// <summary>What the pop-up's big button does.</summary>
public sealed class PreBoosterPlayOrRestartOrContinueCommand(PreBoosterPopUpArguments arguments) : ICommand
{
    public void Execute()
    {
        var levels = QiroApplication.RootContainer.Resolve<EnsureLevelExistsHandler>();
        if (!levels.EnsureLevelExist(arguments.WillOpenGameState, EnsureLevelExistsHandler.HandlingMissingLevelsDefault))
            return;

        switch (arguments.Location)
        {
            case PreBoosterPopUpLocation.FailScreen:
                LivesGate.Pass("retry", new RestartEndPointCommand(arguments.ButtonLocation).Execute);
                break;
            case PreBoosterPopUpLocation.WinScreen:
                new ContinueEndPointCommand().Execute();
                break;
            default:
                new PlayEndPointCommand(arguments.WillOpenGameState).Execute();
                break;
        }
    }
}

/// <summary>Leaves the lobby for a level.</summary>
public sealed class PlayEndPointCommand(GameState willOpenGameState) : ICommand
{
    public void Execute()
    {
        UIContainer.Instance!.ScreenManager.CloseAllPopUpsUntilScreen();
        ServiceLocator.Get<GameStateManager>()!.StartGame(willOpenGameState).Forget();
    }
}

/// <summary>Begins the next level where the last one was won.</summary>
public sealed class ContinueEndPointCommand : ICommand
{
    public void Execute() => ServiceLocator.Get<EnvironmentManager>()!.EnterLevelNow(new(GameState.NORMALSEQUENCE));
}
