using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home;

public sealed class SettingsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2, Toggles = { ["new_menu"] = false } }.Start();

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_back_key_closes_the_settings_and_then_the_game()
    {
        foreach (var name in (string[])[SettingsPopUpLifeSystem.Name, SettingsPopupInLevel.Name])
        {
            Screens.OpenScreen(name);
            _game.Run(0.5);
            _game.PressKey(Key.Back);
            Assert.False(Screens.IsScreenActive(name));
        }

        _game.Run(0.5);
        Screens.OpenScreen("GeneralErrorPopUp");
        _game.PressKey(Key.Back);
        _game.Run(0.5);
        Assert.False(Platform.IsQuitting);
        Screens.CloseAllScreensNow();
        Screens.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(1.5);
        _game.PressKey(Key.Back);
        _game.Step();
        Assert.True(Platform.IsQuitting);
    }

    [Theory, InlineData("held"), InlineData("pressed twice"), InlineData("profile"), InlineData("store"), InlineData("bubble")]
    public void The_back_key_never_ends_the_game_by_surprise(string situation)
    {
        Screens.CloseAllScreensNow();
        Screens.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(2);
        if (situation == "profile")
            _game.Press("Profile");
        else if (situation == "store")
            _game.Press("TAB_STORE");
        else if (situation == "bubble")
            SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(new("Here", default, Screens.Peek()!.Owner, default, BubbleTextDisplayKind.TextBubbleDisplayer));
        else
            Screens.OpenScreen(SettingsPopUpLifeSystem.Name);
        _game.Run(2);

        RawInput.Add(new(InputKind.KeyDown, Key: Key.Back));
        _game.Run(situation == "held" ? 3 : 0.05);
        RawInput.Add(new(InputKind.KeyUp, Key: Key.Back));
        _game.Run(0.5);
        _game.PressKey(Key.Back);
        Assert.False(Platform.IsQuitting);

        if (situation == "store")
            _game.Press("TAB_HOME");
        _game.Run(2);
        _game.PressKey(Key.Back);
        Assert.True(Platform.IsQuitting);
    }

    [Fact]
    public void A_switch_is_kept_and_the_level_hears_of_the_pause_and_of_its_end_once()
    {
        var heard = new List<string>();
        void Opened() => heard.Add("opened");
        void Closed() => heard.Add("closed");
        SignalBus.Get<SettingsPopupOpenedSignal>().Subscribe(Opened);
        SignalBus.Get<SettingsPopupClosedSignal>().Subscribe(Closed);

        _game.Get<GameStateManager>().SetGameState(GameState.NORMALSEQUENCE);
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.NormalInGame);
        _game.Run(0.5);
        _game.Press("SOUND");
        Assert.Equal((false, true), (PlayerData.IsSoundOn, PlayerData.IsMusicOn));
        _game.Press("MUSIC");
        _game.Press("SOUND");
        Assert.Equal((true, false), (PlayerData.IsSoundOn, PlayerData.IsMusicOn));
        _game.Press("RESUME");
        UIContainer.Instance!.ScreenManager.CloseAllScreensNow();
        _game.Run(0.5);

        SignalBus.Get<SettingsPopupOpenedSignal>().Unsubscribe(Opened);
        SignalBus.Get<SettingsPopupClosedSignal>().Unsubscribe(Closed);
        Assert.Equal(["opened", "closed"], heard);
    }

    [Fact]
    public void The_menu_takes_the_place_of_the_settings_and_leads_to_them()
    {
        var screens = UIContainer.Instance!.ScreenManager;
        _game.Get<GameStateManager>().SetGameState(GameState.LOBBY);
        TurnOn("new_menu");
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.Lobby);
        _game.Run(0.5);
        Assert.True(screens.IsScreenActive(HamburgerMenuPopup.Name));
        _game.Press("SETTINGS");
        _game.Run(0.5);
        Assert.True(screens.IsScreenActive(SettingsPopUpV3.Name));
        Assert.False(screens.IsScreenActive(HamburgerMenuPopup.Name));
    }

    [Theory, InlineData(true, "icons/menu"), InlineData(false, "icons/gear")]
    public void The_lobbys_button_shows_what_it_leads_to_and_says_once_when_that_is_the_menu(bool hasMenu, string icon)
    {
        var appeared = 0;
        void Count() => appeared++;
        SignalBus.Get<HamburgerMenuAppearedSignal>().Subscribe(Count);
        TurnOn("new_menu", hasMenu);
        var (inLobby, inLevel) = (SettingsScreenOpenButton.Build(SettingsLocation.Lobby), SettingsScreenOpenButton.Build(SettingsLocation.NormalInGame));
        Stage.Add(new Slot { Content = [inLobby, inLevel] });
        _game.Run(0.1);
        inLobby.Active = false;
        inLobby.Active = true;
        _game.Run(0.1);
        SignalBus.Get<HamburgerMenuAppearedSignal>().Unsubscribe(Count);
        Assert.Equal((icon, "icons/pause", hasMenu ? 1 : 0), (inLobby.Icon.Art, inLevel.Icon.Art, appeared));
    }

    [Fact]
    public void The_settings_of_a_game_with_invitations_open_the_legal_pages_where_there_is_a_web_site()
    {
        _game.Services.Instance(new WebPages { Site = "https://example.org", Support = "" });
        _game.Get<GameStateManager>().SetGameState(GameState.LOBBY);
        Assert.Equal(SettingsPopUpLifeSystem.Name, _game.Get<SettingsPopupNameResolver>().GetName());
        TurnOn("invite_friends_general");
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.Lobby);
        _game.Run(0.5);
        Assert.True(UIContainer.Instance!.ScreenManager.IsScreenActive(SettingsPopupInviteFriends.Name));
        _game.Press("PRIVACY_POLICY");
        _game.Press("TERMS");
        Assert.Equal(["/legal/privacy.html", "/legal/terms.html"], _game.OpenedLinks.Select(link => link.AbsolutePath));
    }

    [Fact]
    public void The_support_page_is_not_told_by_what_the_device_logs_in()
    {
        _game.Services.Instance(new WebPages { Site = "", Support = "https://example.org" });
        var settings = _game.Get<IGameSettingsService>();
        settings.OpenSupport(new(SettingsLocation.Lobby));
        settings.OpenSupportWithError("error", "reason", "source");

        Assert.Equal(2, _game.OpenedLinks.Count);
        Assert.All(_game.OpenedLinks, link => Assert.DoesNotContain(_game.Get<IUserInfo>().ClientDeviceId!, link.AbsoluteUri));
    }

    [Fact]
    public void Signing_out_forgets_all_linked_accounts_but_only_when_the_player_means_it()
    {
        (SocialLoginData.FacebookId, SocialLoginData.AppleId) = ("me", "myself");
        var signedOut = 0;
        var screens = UIContainer.Instance!.ScreenManager;
        screens.OpenScreen("LogOutAreYouSurePopUp", new LogOutAreYouSurePopUpScreenArguments(AuthProviders.Facebook, () => signedOut++));
        _game.Run(0.5);
        _game.Press("Close");
        Assert.Equal((0, "me"), (signedOut, SocialLoginData.FacebookId));
        _game.Run(0.5);
        screens.OpenScreen("LogOutAreYouSurePopUp", new LogOutAreYouSurePopUpScreenArguments(AuthProviders.Facebook, () => signedOut++));
        _game.Run(0.5);
        _game.Press("LOG_OUT");
        Assert.Equal((1, "", ""), (signedOut, SocialLoginData.FacebookId, SocialLoginData.AppleId));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void What_turns_with_the_settings_does_so_only_where_friends_can_be_invited(bool canInvite)
    {
        TurnOn("invite_friends_general", canInvite);
        var turned = new Slot();
        turned.Add(new SettingsPopupSignalResponder(null, _ => turned, SignalResponderAnimationData.Default));
        Stage.Add(turned);
        _game.Step();
        SignalBus.Get<SettingsPopupOpenedSignal>().Invoke();
        _game.Run(1);
        Assert.Equal(canInvite, MathF.Abs(turned.Rotation.Z) > 0.5f);
        SignalBus.Get<SettingsPopupClosedSignal>().Invoke();
        _game.Run(1);
        Assert.Equal(0, turned.Rotation.Z, 0.001f);
    }

    private void TurnOn(string toggle, bool isOn = true) =>
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { [toggle] = isOn }, null);
}
