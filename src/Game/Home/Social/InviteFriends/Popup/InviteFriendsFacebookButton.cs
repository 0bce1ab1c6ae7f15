/*
 * Drives one button that either signs the player in or shares the invite link, depending on the
 * account's state. UpdateButton attaches the matching handler and label, and runs at the start and
 * after a sign-in has ended. Login goes either through the login controller's callbacks or through
 * a pair of signals, as the client configuration says. InitializeUrl has to supply the link before
 * it can be shared.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>Signs in with the social network, and once the player is signed in, passes the link on there.</summary>
public sealed class InviteFriendsFacebookButton(MouldedButton inviteButton) : Component, ISocialLoginButton
{
    private readonly Subscriptions _awaitedLogin = new();
    private string _sharingUrl = "";
    private bool _isSigningIn;
    private ILogger _logger = null!;
    private ConfigurationService _configService = null!;
    private IAuthService _authService = null!;
    private ISocialNetwork _network = null!;
    private FacebookLoginController _loginController = null!;
    private IFacebookShareStrategy _shareStrategy = null!;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>
    /// Share appears only when the network has an account and the auth service no longer offers a
    /// login; either one missing keeps the login form.
    /// </summary>
    private bool IsLoginForm => _network.Account == null || _authService.CanLogin(AuthProviders.Facebook);

    [Inject]
    public void Inject(
        ILogger logger, ConfigurationService configService, IAuthService authService, ISocialNetwork network, FacebookLoginController loginController,
        IFacebookShareStrategy shareStrategy) =>
        (_logger, _configService, _authService, _network, _loginController, _shareStrategy) =
        (logger, configService, authService, network, loginController, shareStrategy);

    public void InitializeUrl(string? url)
    {
        if (string.IsNullOrEmpty(url))
            _logger.Error("Friends tried to invited with null URL", InviteFriendsConst.InviteFriendsErrorTag);
        _sharingUrl = url ?? "";
    }

    public void UpdateButton()
    {
        // A sign-in can end after the pop-up has gone, and its callbacks still lead here.
        if (IsDestroyed)
            return;
        // Removing a handler that isn't attached does nothing, so both go first. Without this,
        // each refresh would add one more, and a single tap would act several times.
        inviteButton.Clicked -= Login;
        inviteButton.Clicked -= Share;
        inviteButton.Clicked += IsLoginForm ? Login : Share;
        inviteButton.Label.Text = IsLoginForm ? Text.Of("invite_friends_popup_fb_login", "Login") : Text.Of("invite_friends_popup_generic_invite", "Invite");
    }

    public void Login()
    {
        // A second tap would hand the account over twice.
        if (_isSigningIn)
            return;
        // Each way a sign-in can end sets this back: OnSuccess, OnFail and OnAuthActionSignal. A
        // new way has to do so too, or the button stays dead.
        _isSigningIn = true;
        SignalBus.Get<InviteFriendsFacebookButtonClickedSignal>().Invoke(true);
        // A missing configuration also matches this pattern and takes the controller's way.
        if (_configService.ClientConfigData is not { TokenBasedSocialLogin: true })
        {
            _loginController.SignIn(OnSuccess, () => OnFail(LoginFailType.Wifi), () => OnFail(LoginFailType.Normal));
            return;
        }

        _awaitedLogin.Clear();
        _awaitedLogin.On(SignalBus.Get<AuthButtonCompletedSignal>(), OnAuthActionSignal);
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "invitefriends");
    }

    protected override void OnStart() => UpdateButton();

    protected override void OnDestroy()
    {
        _awaitedLogin.Clear();
        inviteButton.Clicked -= Login;
        inviteButton.Clicked -= Share;
    }

    // Whoever does the sign-in tells the player of a failure.
    private void OnAuthActionSignal(AuthProviders provider, bool isSuccess)
    {
        _isSigningIn = false;
        _awaitedLogin.Clear();
        // The form follows the account's state, read afresh, and not the reported result.
        UpdateButton();
    }

    private void OnSuccess()
    {
        _isSigningIn = false;
        // After a failed attempt the failure pop-up may still stand, and it was given this button
        // to work with.
        if (Screens.IsScreenActive(LogInFailedPopUp.Name))
            Screens.CloseScreen(LogInFailedPopUp.Name);
        UpdateButton();
    }

    private void OnFail(LoginFailType failType)
    {
        _isSigningIn = false;
        // The flag is reset in any case, but a destroyed button opens no pop-up.
        if (!IsDestroyed)
            Screens.OpenScreen(LogInFailedPopUp.Name, new LoginFailScreenArguments(failType, AuthProviders.Facebook, this));
    }

    private void Share()
    {
        SignalBus.Get<InviteFriendsFacebookButtonClickedSignal>().Invoke(false);
        // Availability is asked once, so the signal at the end names the way that was really
        // taken.
        var (title, hasMessenger) = (LocalizationUtil.GetTranslationOrDefault(InviteFriendsMainPopup.SharingPrefixKey, "Join me playing Oravine Vale!"), _shareStrategy.IsMessengerAvailable());
        if (hasMessenger)
            _shareStrategy.ShareWithMessenger(_sharingUrl, title);
        else
            NativeShareExtension.ShareWithNative(_sharingUrl, title);
        SignalBus.Get<InviteFriendsShareDialogOpenSignal>().Invoke(hasMessenger ? "facebook" : "native");
    }
}
