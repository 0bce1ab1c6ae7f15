using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.Changers;
using Oravine.Game.Play.GameLoop.Randomizers;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>What the big button of the pop-up before a level does.</summary>
public sealed class PreBoosterPlayOrRestartOrContinueCommand(
    PreBoosterPopUpLocation preBoosterPopUpLocation, GameState willOpenGameState, ButtonLocation buttonLocation, bool isFromContinue) : ICommand
{
    public void Execute()
    {
        SignalBus.Get<SendLevelWinStreakMetrics>().Invoke(false);
        if (preBoosterPopUpLocation == PreBoosterPopUpLocation.WinScreen)
            new ContinueEndPointCommand(playFtueMoveInAnimation: false).Execute();
        else if (preBoosterPopUpLocation == PreBoosterPopUpLocation.Lobby)
            new PlayEndPointCommand(willOpenGameState).Execute();
        else if (LivesGate.IsOpen("retry", ShowPreLevelAfterLivesGained))
            new RestartEndPointCommand(buttonLocation, willOpenGameState).Execute();
    }

    private void ShowPreLevelAfterLivesGained()
    {
        var services = QiroApplication.RootContainer;
        services.Resolve<ShowPreLevelPopupCommand>()
            .ExecuteAsync(willOpenGameState, buttonLocation, isFromContinue, services.Resolve<IGameStateManager>().GameState).Forget();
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
public sealed class ContinueEndPointCommand(bool playFtueMoveInAnimation) : ICommand
{
    /// <summary>What would have flown to the lobby's counters is counted at once, as the player does not come by there.</summary>
    public static void ClaimRewardsAndCleanQueue()
    {
        PlayerData.ClaimLotusQue();
        PlayerData.ClaimCoinQue();
        LifeSystemData.ClaimLifeQueue();
        CollectibleAnimationManager.Instance?.ClearWillSpawnCollectibles();
        QiroApplication.RootContainer.Resolve<ILobbyRewardAnimationService>().LobbyRewardQueue.ClearRewards();
    }

    public void Execute()
    {
        var services = QiroApplication.RootContainer;
        ClaimRewardsAndCleanQueue();
        UIContainer.Instance!.ScreenManager.CloseAllScreens();
        services.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
        SignalBus.Get<InitializeSeedSignal>().Invoke();
        if (!services.Resolve<EnvironmentManager>().ContinueToNextLevel(new(GameState.NORMALSEQUENCE) { playFtueMoveInAnimation = playFtueMoveInAnimation }))
            return;
        var ads = services.Resolve<AdsManager>();
        ads.ShowInter(ignoreConditions: false);
        ads.ShowBanner(GameState.NORMALSEQUENCE);
    }
}
