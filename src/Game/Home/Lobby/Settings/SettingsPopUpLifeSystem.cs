/*
 * Puts the profile card and the account panel into the lobby settings, for a lobby that has no
 * separate menu. ComposeWith fixes the layout and lets a derived pop-up add its own elements.
 * SettingsPopupInviteFriends uses this for its invitation button and otherwise keeps the behaviour
 * of its base.
 */
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The settings of a lobby without a menu, which also hold the player's profile and accounts.</summary>
public class SettingsPopUpLifeSystem() : LobbySettingsPopUp("Home")
{
    public const string Name = "SettingsPopUpLifeSystem";

    private readonly SocialUIController _social = new(AuthController.SettingsSource);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Has to run first, because it sets the Arguments whose location the account panel needs.
        base.Activate(screenArguments);
        _social.Initialize(Arguments.Location);
        // Checked before the login state, so a signed-in player also sees no account buttons while
        // social login is disabled.
        if (!Settings.IsSocialLoginEnabled)
            _social.DeactiveAll();
        else if (Settings.IsUserAlreadyLoggedIn)
            _social.ActivateLogOutVisual();
        else
            _social.ActivateLoginVisual();
    }

    /// <summary>
    /// The profile goes above the switches; the added elements go below them, ahead of the account
    /// panel.
    /// </summary>
    protected SceneObject ComposeWith(params Element[] own) => Compose([new ProfileCard(OpenCredentialsPopup)], [.. own, _social.Panel]);

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build() => new SettingsPopUpLifeSystem().ComposeWith();

    /// <summary>
    /// Doesn't close the settings, unlike the same button in the lobby menu.
    /// </summary>
    private void OpenCredentialsPopup()
    {
        ProfileEditOpener.Open();
        Tell("Edit Profile");
    }
}

/// <summary>The same in a game in which friends can be invited.</summary>
public sealed class SettingsPopupInviteFriends : SettingsPopUpLifeSystem
{
    /// <summary>
    /// Hides the base's constant but doesn't replace it: code in the base class still uses its own
    /// Name, which is why GetName is overridden as well.
    /// </summary>
    public new const string Name = "SettingsPopupInviteFriends";

    private readonly SmallButton _inviteFriendsButton;

    /// <summary>
    /// The button is made here because its callback needs the instance. Settings and Arguments are
    /// read only at the tap, so they needn't be set yet.
    /// </summary>
    private SettingsPopupInviteFriends() =>
        _inviteFriendsButton = new(Text.Of("INVITE_FRIENDS"), () => Settings.OpenInviteFriends(Arguments), icon: "icons/mail") { Size = new(820, 128) };

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Asked at each opening, since the player may have come far enough for invitations in the
        // meantime.
        _inviteFriendsButton.Active = Settings.IsInviteFriendsButtonActive;
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject BuildWithFriends()
    {
        var popUp = new SettingsPopupInviteFriends();
        return popUp.ComposeWith(popUp._inviteFriendsButton);
    }
}
