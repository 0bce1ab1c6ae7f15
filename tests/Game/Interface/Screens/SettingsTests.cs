/*
 * Checks the settings pop-up as a player meets it during a level: it is opened, its switches are
 * pressed and it is closed again. The constructor starts the services and spawns the interface
 * container in which screens open. The test listens to the opened and closed signals and compares
 * the list of what it heard at the end.
 */
using Oravine.Engine.Hosting;
using Oravine.Engine.Injection;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Xunit;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class SettingsTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = QiroApplication.StartServices();

    public SettingsTests() => _container.Spawn(UIContainer.Template);

    public void Dispose()
    {
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Fact]
    public void A_switch_is_kept_and_the_level_hears_of_the_pause_and_of_its_end_once()
    {
        var heard = new List<string>();
        void Opened() => heard.Add("opened");
        void Closed() => heard.Add("closed");
        SignalBus.Get<SettingsPopupOpenedSignal>().Subscribe(Opened);
        SignalBus.Get<SettingsPopupClosedSignal>().Subscribe(Closed);

        _container.Resolve<GameStateManager>().SetGameState(GameState.NORMALSEQUENCE);
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.NormalInGame);
        _host.Run(0.5);
        _host.Press("SOUND");
        // Pressing one switch must leave the other as it was.
        Assert.Equal((false, true), (PlayerData.IsSoundOn, PlayerData.IsMusicOn));
        _host.Press("MUSIC");
        _host.Press("SOUND");
        Assert.Equal((true, false), (PlayerData.IsSoundOn, PlayerData.IsMusicOn));
        _host.Press("RESUME");
        // RESUME has already begun to close the screen. Closing everything again on top of that
        // must not send a second closed signal.
        UIContainer.Instance!.ScreenManager.CloseAllScreensNow();
        _host.Run(0.5);

        // The signals are reached through a static bus, so the handlers are taken off before the
        // last check can fail.
        SignalBus.Get<SettingsPopupOpenedSignal>().Unsubscribe(Opened);
        SignalBus.Get<SettingsPopupClosedSignal>().Unsubscribe(Closed);
        Assert.Equal(["opened", "closed"], heard);
    }
}
