using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The settings of the lobby: the player's profile, the switches, help, the legal pages and the player's id.</summary>
public sealed class SettingsPopUpLifeSystem(string name) : SettingsPopUpBase
{
    public const string Name = "SettingsPopUpLifeSystem";

    /// <summary>The same in a game in which friends can be invited.</summary>
    public const string InviteFriendsName = "SettingsPopupInviteFriends";

    /// <summary>The same, opened from the menu, which has profile, friends and accounts itself.</summary>
    public const string FullName = "SettingsPopUpV3";

    private readonly PlayerIdDisplayer _playerId = new();
    private readonly AuthPanelView _accounts = new(AuthController.SettingsSource);
    private Element _pages = null!;
    private SmallButton _inviteFriends = null!;
    private SmallButton _privacyPreferences = null!;
    private CancellationTokenSource? _privacyRequest;

    public override string GetName() => name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _inviteFriends.Active = name == InviteFriendsName && Settings.IsInviteFriendsButtonActive;
        _pages.Active = Settings.HasWebPages;
        _privacyPreferences.Active = Settings.IsPrivacyPreferencesEnabled;
        _playerId.Activate(PlayerIdDisplayer.SettingsPanel, name == FullName ? "Menu" : "Home");
        _accounts.Activate();
    }

    public override void OnCloseButtonDown()
    {
        if (name == FullName)
            Tell("X");
        base.OnCloseButtonDown();
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        _privacyRequest?.Cancel();
    }

    protected override void TellStatus(bool isOpen) => SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(isOpen);

    [Template("Screens/SettingsPopUpLifeSystem")]
    private static SceneObject Build() => Build(Name);

    [Template("Screens/" + InviteFriendsName)]
    private static SceneObject BuildWithFriends() => Build(InviteFriendsName);

    [Template("Screens/" + FullName)]
    private static SceneObject BuildFull() => Build(FullName);

    private static SceneObject Build(string name)
    {
        var popUp = new SettingsPopUpLifeSystem(name);
        popUp._pages = new Column(20, "Pages")
        {
            Content =
            [
                new Row(20) { Content = [popUp.Page("SUPPORT", settings => settings.OpenSupport), popUp.Page("PRIVACY_POLICY", settings => settings.OpenPrivacyPolicy)] },
                new Row(20) { Content = [popUp.Page("TERMS", settings => settings.OpenTermsAndConditions), popUp.Page("DELETE_ACCOUNT", settings => settings.DeleteAccount)] },
            ],
        };
        popUp._inviteFriends = new(Text.Of("INVITE_FRIENDS"), () => popUp.Settings.OpenInviteFriends(popUp.Arguments), icon: "icons/mail") { Size = new(820, 128) };
        popUp._privacyPreferences = new(Text.Of("PRIVACY_PREFERENCES"), () => popUp.OpenPrivacyPreferences().Forget()) { Size = new(820, 128) };
        var build = $"{PlatformApplication.Version} ({PlatformApplication.BuildNumber})";
        var version = new Label(Text.Of("VERSION", "", build)) { Style = Lettering.Plain(34), Color = Palette.Lilac };
        Element[] own = name == FullName ? [] : [new ProfileCard(popUp.EditProfile)];
        Element[] others = name == FullName ? [] : [popUp._inviteFriends, popUp._accounts.Panel];
        return MessageLayout.Build(
            popUp, name, Text.Of("SETTINGS"), popUp.OnCloseButtonDown,
            [.. own, popUp.BuildSwitches(), .. others, popUp._pages, popUp._privacyPreferences, new Column { Content = [popUp._playerId, version] }]);
    }

    private void EditProfile()
    {
        ProfileEditOpener.Open();
        Tell("Edit Profile");
    }

    private async Task OpenPrivacyPreferences()
    {
        using var request = _privacyRequest = new();
        _privacyPreferences.Interactable = false;
        try
        {
            await Settings.OpenPrivacyPreferences(request.Token);
        }
        finally
        {
            _privacyPreferences.Interactable = true;
            _privacyRequest = null;
        }
    }

    private SmallButton Page(string text, Func<IGameSettingsService, Action<SettingsScreenArguments>> open) =>
        new(Text.Of(text), () => open(Settings)(Arguments)) { Size = new(400, 128) };
}
