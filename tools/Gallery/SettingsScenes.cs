using Oravine.Engine.Hosting;
using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
using Oravine.Engine.Web;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;

namespace Oravine.Tools.Gallery;

/// <summary>Screens as a player meets them: opened by the running services in front of the lobby.</summary>
internal static class SettingsScenes
{
    [Template("opened/settings")]
    private static SceneObject Settings() => Open("SettingsPopUpLifeSystem");

    /// <summary>With a backend that knows social accounts.</summary>
    [Template("opened/settings-accounts")]
    private static SceneObject Accounts() => Open("SettingsPopUpLifeSystem", """{"token_based_social_login":true,"google_play_login":true}""");

    [Template("opened/menu")]
    private static SceneObject Menu() => Open("HamburgerMenuPopup", """{"token_based_social_login":true,"google_play_login":true}""");

    [Template("opened/pause")]
    private static SceneObject Pause() => Open("SettingsPopupInLevel");

    private static SceneObject Open(string screen, string? clientConfig = null) =>
        new Slot("Opened") { Inset = default, Content = [Templates.Create("screens/lobby"), new Opens(screen, clientConfig)] };

    private sealed class Opens(string screen, string? clientConfig) : Component
    {
        protected override void OnCreate() => Open().Forget();

        private async Task Open()
        {
            QiroApplication.StartServices();
            if (clientConfig != null)
            {
                var backend = new FakeInternet();
                backend.Answer("client/config", clientConfig);
                Internet.Current = backend;
                BackendEnvironmentService.Address = new Uri("http://gallery/");
                await QiroApplication.RootContainer.Resolve<ConfigurationService>().DownloadAndGetClientConfig();
            }

            Stage.Add(UIContainer.Build());
            UIContainer.Instance!.ScreenManager.OpenScreen(screen);
        }
    }
}
