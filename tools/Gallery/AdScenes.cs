using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Winning;
using Oravine.Game.Teams.Service;

namespace Oravine.Tools.Gallery;

/// <summary>The game's own card in place of adverts, and all that is offered for watching one.</summary>
internal static class AdScenes
{
    private static EnvironmentManager Environment => QiroApplication.RootContainer.Resolve<EnvironmentManager>();

    [Template("watched/advert")]
    private static SceneObject Rewarded() => Shown(AdUnitType.Rewarded);

    [Template("watched/break")]
    private static SceneObject Interstitial() => Shown(AdUnitType.Interstitial);

    /// <summary>More coins for a won level.</summary>
    [Template("watched/win")]
    private static SceneObject LevelWon() => Offered(() => UIContainer.Instance!.ScreenManager.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (3, 5) }));

    [Template("watched/lives")]
    private static SceneObject OutOfLives() => Offered(LoseAllLives);

    /// <summary>Free lives leave no place for those that cost coins.</summary>
    [Template("watched/lives-team")]
    private static SceneObject FreeLives() => Offered(() =>
    {
        QiroApplication.RootContainer.Instance<ITeamsLivesService>(new LivesScenes.KindTeam());
        LoseAllLives();
    });

    private static void LoseAllLives()
    {
        Environment.ReturnToLobbyNow();
        for (var i = 0; i < 5; i++)
            LifeSystemData.LooseLife();
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
    }

    [Template("watched/play-on")]
    private static SceneObject OutOfSpace() => Offered(() => Fail(FailReason.STACKOVERSHOOT));

    [Template("watched/more-time")]
    private static SceneObject OutOfTime() => Offered(() => Fail(FailReason.TIMESISUP));

    /// <summary>Where the configuration has videos in place of coins.</summary>
    [Template("watched/play-on-first")]
    private static SceneObject PlayOnForVideo() => Offered(() =>
    {
        RewardedBoostersConfigData.Instance.model.playOn = RewardedBoosterState.Mix;
        Fail(FailReason.STACKOVERSHOOT);
    });

    private static void Fail(FailReason reason)
    {
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
        QiroApplication.RootContainer.Resolve<VedevIvuveLevelManager>().LevelFail(new(reason));
    }

    /// <summary>With what the game's own backend begins with.</summary>
    private static SceneObject Offered(Action open) => LevelScenes.InGame(() =>
    {
        var document = JObject.Parse(Oravine.Game.Home.Startup.ShippedConfiguration.Read());
        var config = document["gameConfig"]!.ToObject<GameConfig>()!;
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(config.FeatureToggles, config.GameplayDefaults);
        SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>().Invoke(config);
        open();
    });

    private static SceneObject Shown(AdUnitType type) => LevelScenes.InGame(() =>
    {
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
        QiroApplication.RootContainer.Resolve<IAdNetwork>().Show(type, "", () => { }).Forget();
    });
}
