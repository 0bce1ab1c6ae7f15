using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Network.StandIn;
using Oravine.Game.Economy.Ads.Tracking;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>The game's own card in place of adverts, and all that is offered for watching one.</summary>
internal static class AdScenes
{
    private static EnvironmentManager Environment => QiroApplication.RootContainer.Resolve<EnvironmentManager>();

    [Template("watched/advert")]
    private static SceneObject Rewarded() => Shown(AdUnitType.Rewarded);

    [Template("watched/break")]
    private static SceneObject Interstitial() => Shown(AdUnitType.Interstitial);

    /// <summary>Where the configuration has banners.</summary>
    [PlayedScene("watched/banner")]
    private static void Banner(TestGame game)
    {
        game.Level = 14;
        game.Start();
        UserAdsInfoConfigData.Instance.model.silver.shouldShowBanner = true;
        game.EnterLevel();
    }

    /// <summary>What a platform shows that asks for leave to track.</summary>
    [PlayedScene("watched/tracking")]
    private static void Tracking(TestGame game)
    {
        game.Level = 8;
        game.Start().Get<IPopupService>().ShowAsync(new ResourceAsset(DeferredIosAttView.Asset), new DeferredIosAttData(() => Task.CompletedTask)).Forget();
    }

    /// <summary>More coins for a won level.</summary>
    [Template("watched/win")]
    private static SceneObject LevelWon() => LevelScenes.InGame(() => UIContainer.Instance!.ScreenManager.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (3, 5) }));

    [Template("watched/lives")]
    private static SceneObject OutOfLives() => LevelScenes.InGame(LoseAllLives);

    /// <summary>Free lives leave no place for those that cost coins.</summary>
    [PlayedScene("watched/lives-team")]
    private static void FreeLives(TestGame game)
    {
        game.Start().ReceiveTeamLives();
        LoseAllLives();
    }

    private static void LoseAllLives()
    {
        Environment.ReturnToLobbyNow();
        for (var i = 0; i < 5; i++)
            LifeSystemData.LooseLife();
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
    }

    [Template("watched/play-on")]
    private static SceneObject OutOfSpace() => LevelScenes.InGame(() => Fail(FailReason.STACKOVERSHOOT));

    [Template("watched/more-time")]
    private static SceneObject OutOfTime() => LevelScenes.InGame(() => Fail(FailReason.TIMESISUP));

    /// <summary>Where the configuration has videos in place of coins.</summary>
    [Template("watched/play-on-first")]
    private static SceneObject PlayOnForVideo() => LevelScenes.InGame(() =>
    {
        RewardedBoostersConfigData.Instance.model.playOn = RewardedBoosterState.Mix;
        Fail(FailReason.STACKOVERSHOOT);
    });

    private static void Fail(FailReason reason)
    {
        TestBoards.Load();
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
        LevelManager.Instance!.LevelFail(new(reason));
    }

    private static SceneObject Shown(AdUnitType type) => LevelScenes.InGame(() =>
    {
        TestBoards.Load();
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
        QiroApplication.RootContainer.Resolve<OwnAdDisplay>().ShowCard(type, () => { }).Forget();
    });
}
