using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;

namespace Oravine.Tools.Gallery;

/// <summary>Screens as a player meets them: opened by the running services in front of the lobby.</summary>
internal static class SettingsScenes
{
    [Template("opened/settings")]
    private static SceneObject Settings() => Open("SettingsPopUpLifeSystem");

    [Template("opened/pause")]
    private static SceneObject Pause() => Open("SettingsPopupInLevel");

    private static SceneObject Open(string screen) => new Slot("Opened") { Inset = default, Content = [Templates.Create("screens/lobby"), new Opens(screen)] };

    private sealed class Opens(string screen) : Component
    {
        protected override void OnCreate()
        {
            QiroApplication.StartServices();
            Stage.Add(UIContainer.Build());
            UIContainer.Instance!.ScreenManager.OpenScreen(screen);
        }
    }
}
