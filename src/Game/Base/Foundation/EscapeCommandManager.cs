using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Foundation;

/// <summary>The back key: leaves the game from the lobby, and closes the settings, also those of a level. A held key counts again and again.</summary>
public sealed class EscapeCommandManager : Component, IUpdate
{
    private const double ClickPeriod = 0.4;
    private const string LobbyScreen = "LobbyScreenLifeSystem";

    private double _lastClickTime;

    public void Update()
    {
        if (!Keys.IsDown(Key.Back) || Stage.Clock.Time - _lastClickTime < ClickPeriod)
            return;

        _lastClickTime = Stage.Clock.Time;
        if (UIContainer.Instance is { Curtain.BlocksInput: true })
            return;
        var screen = UIContainer.Instance?.ScreenManager.Peek();
        if (screen?.GetName() == LobbyScreen)
            Platform.Quit();
        else if (screen is SettingsPopUpBase settings)
            settings.OnCloseButtonDown();
    }

    // A key that is still down from before does not count.
    protected override void OnCreate() => _lastClickTime = Stage.Clock.Time;
}
