using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Home.Connection;
using Oravine.Game.Home.Consent.KId;
using Oravine.Game.Home.Consent.Legal;
using Oravine.Game.Home.Startup.Loading;
using Oravine.Game.Home.Startup.Sdks;
using Oravine.Game.Home.Startup.Strategies;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Game.Home.Startup;

/// <summary>What stands in each scene when it is loaded.</summary>
internal static class GameScenes
{
    [Scene((int)SceneMap.SplashScene, nameof(SceneMap.SplashScene))]
    public static SceneObject Splash() => new Slot("Title") { Inset = default, Content = [new Valley(), LoadingPanel.Logo()] };

    [Scene((int)SceneMap.LoadingScene, nameof(SceneMap.LoadingScene))]
    private static SceneObject Loading()
    {
        var panel = LoadingPanel.Build();
        return new("Loading")
        {
            new SceneObject("Installers") { new AssetInstallerProvider(new QiroAssetInstaller()) },
            new SceneObject("SceneLoader") { panel, new SceneLoaderProgressBarController(panel.Get<LoadingPanel>()!), new SceneLoader() },
            new SceneObject("FallbackFonts") { new LocalizationFontHandler() },
            new SceneObject("Factories") { new FactoryBootstrapper() },
            new SceneObject("OnlineServices") { new OnlineServicesInitializer(new StandInOnlineServices()), new PreventSleep() },
            LegalPopUps.Build(),
            ConnectionManager.Build(),
            UpdateManager.Build(),
            KIdAgeVerificationPopup.Build(),
        };
    }

    // The loading panel still covers it.
    [Scene((int)SceneMap.ManagersScene, nameof(SceneMap.ManagersScene))]
    private static SceneObject Managers() => new("Managers")
    {
        new SceneObject("GameManager") { new GameManager() },
        new SceneContext(new ManagersLoadingSceneInstaller()),
    };

    [Scene((int)SceneMap.SampleScene, nameof(SceneMap.SampleScene))]
    private static SceneObject Game() => new("Game")
    {
        UIContainer.Build(),
        ConnectionStateController.Build(),
        new EscapeCommandManager(),
        new GameSceneStart(),
    };
}
