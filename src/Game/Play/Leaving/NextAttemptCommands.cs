using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Leaving;

/// <summary>Gives the attempt up and leads to another one.</summary>
/// <param name="gameState">The sort of level that was being played.</param>
/// <param name="isDailyWanted">The player has just asked to try the daily puzzle again; otherwise that is asked first, for it costs a ticket.</param>
public sealed class RestartCommand(ButtonLocation buttonLocation, GameState gameState, bool isDailyWanted = false) : ICommand
{
    /// <summary>The button that asked for it; the pop-up that follows is told of no button.</summary>
    public ButtonLocation ButtonLocation { get; } = buttonLocation;

    public void Execute()
    {
        new PayForAttemptCommand().Execute();
        if (isDailyWanted && PayForAttemptCommand.CostsTicket(gameState))
            new DailyPuzzlePlayCommand(gameState).InitPreLevelParams(ButtonLocation.FailScreenRestartButton, openedFromFailLevel: true).Execute();
        else
            ShowPreLevel(QiroApplication.RootContainer.Resolve<ShowPreLevelPopupCommand>()).Forget();
    }

    private async Task ShowPreLevel(ShowPreLevelPopupCommand preLevel)
    {
        await CheckInternetWithRaceCommand.CreateAsyncTask();
        if (UIContainer.Instance.Exists())
            await preLevel.ExecuteAsync(gameState, ButtonLocation.Other, isFromContinue: false, gameState);
    }
}

/// <summary>Begins another attempt where the last one was lost.</summary>
public sealed class RestartEndPointCommand(ButtonLocation buttonLocation, GameState willOpenGameState) : ICommand
{
    public void Execute()
    {
        var services = QiroApplication.RootContainer;
        if (willOpenGameState == GameState.NORMALSEQUENCE)
            services.Resolve<IRewardMultiplierService>().StartLevel();
        services.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();
        services.Resolve<EnvironmentManager>().RestartLevel();
        Interstitials.ShowFor(buttonLocation);
    }
}

/// <summary>Goes on to the next level after a win.</summary>
/// <param name="skipPreBoosterPopup">The level begins at once, unless the pop-up has something to give or to teach.</param>
/// <param name="playFtueMoveInAnimation">It moves in as a beginner's does.</param>
public sealed class ContinueCommand(bool skipPreBoosterPopup, bool playFtueMoveInAnimation) : ICommand
{
    public void Execute() => Continue().Forget();

    private async Task Continue()
    {
        await new BoosterUnlockCommand().ExecuteAsync();
        if (!LivesGate.IsOpen("level_start", onLivesGained: Execute))
            return;

        var services = QiroApplication.RootContainer;
        await CheckInternetWithRaceCommand.CreateAsyncTask();
        if (!skipPreBoosterPopup || HasNews(services))
        {
            await services.Resolve<ShowPreLevelPopupCommand>().ExecuteAsync(
                GameState.NORMALSEQUENCE, ButtonLocation.Other, isFromContinue: true, services.Resolve<IGameStateManager>().GameState);
        }
        else if (services.Resolve<EnsureLevelExistsHandler>().EnsureLevelExist(GameState.NORMALSEQUENCE, EnsureLevelExistsHandler.HandlingMissingLevelsDefault))
        {
            new ContinueEndPointCommand(playFtueMoveInAnimation).Execute();
        }
    }

    // A new helper is free in the next level alone, the streak's first step is given to who sees it, and of an expert level's attempts the
    // first wins most: without the pop-up each would be lost.
    private static bool HasNews(Container services)
    {
        var (streak, experts) = (services.Resolve<ILevelWinStreakService>(), services.Resolve<IExpertLevelsService>());
        return services.Resolve<IPreboosterInventoryService>().HasFreeHelper
            || streak.GetFeatureUnlockedState() && streak.GetCurrentStep() == 0 && !streak.HasTutorialBeenShown()
            || experts.IsExpertLevel(experts.GetCurrentProgress()) && services.Resolve<ExpertLevelsTutorialFlowService>().IsTutorialActive(ExpertLevelConst.TutorialId);
    }
}
