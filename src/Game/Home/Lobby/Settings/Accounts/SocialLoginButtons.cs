/*
 * Takes a sign-in from the press of a button to its outcome, for Facebook and for Apple. The base
 * class keeps out a second press, reports the click, checks the connection and shows the loading
 * bar, while a subclass only passes the three callbacks to its login controller. A callback first
 * ends the loading; success then closes the failure pop-up and shows the log-out look, and failure
 * opens that pop-up with this button in its arguments, so that it can call Login again.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings.Accounts;

/// <summary>A button that signs in, and can be asked to try again.</summary>
public interface ISocialLoginButton
{
    void Login();
}

/// <summary>Signs in with one provider, and tells the player how that ended.</summary>
public abstract class SocialLoginButtonController : Component, ISocialLoginButton
{
    private readonly SocialUIController _owner;
    private readonly AuthProviders _provider;
    private IAppCycleAnalyticsService _analytics = null!;
    private IConnectionCheckService _connection = null!;
    /// <summary>
    /// True from just before SignIn until one of its callbacks comes. SignIn must therefore call
    /// back in the end, or Login would return at once from then on.
    /// </summary>
    private bool _isSigningIn;

    protected SocialLoginButtonController(SocialUIController owner, AuthProviders provider)
    {
        (_owner, _provider) = (owner, provider);
        Button = new(Text.Of("SIGN_IN_WITH", "", $"{provider}"), Login, icon: "icons/login") { Name = $"{provider}", Size = new(820, 128), Content = [this] };
    }

    public SmallButton Button { get; }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    [Inject]
    public void Inject(IAppCycleAnalyticsService analytics, IConnectionCheckService connection) => (_analytics, _connection) = (analytics, connection);

    public void Login()
    {
        if (_isSigningIn)
            return;
        _analytics.SendInsideSettingsButtonClickedStat(_owner.SettingsPopupLocation, $"Sign in with {_provider}");
        // ConnectionLostView may be null, which makes the result null and not true, so without a
        // view the sign-in goes ahead. When the pop-up is shown, _isSigningIn is still false and
        // the next press starts afresh.
        if (_connection.ConnectionLostView?.TryShowInternetConnectionLostPopup($"{_provider}ButtonController_Login", null) == true)
            return;
        // Set before SignIn, because a callback may come at once and reset it; set afterwards, it
        // would then stay true.
        _isSigningIn = true;
        _owner.ActivateLoadingBar();
        SignIn(OnSuccess, () => OnFail(LoginFailType.Wifi), () => OnFail(LoginFailType.Normal));
    }

    protected abstract void SignIn(Action onSuccess, Action onInternetConnectionFail, Action onFail);

    private void OnSuccess()
    {
        if (!EndSignIn())
            return;
        // The sign-in may have been a retry from that pop-up, which stays open until a try
        // succeeds.
        Screens.CloseScreen(LogInFailedPopUp.Name);
        _owner.ActivateLogOutVisual();
    }

    private void OnFail(LoginFailType failType)
    {
        if (EndSignIn())
            Screens.OpenScreen(LogInFailedPopUp.Name, new LoginFailScreenArguments(failType, _provider, this));
    }

    /// <returns>False when the game has started over meanwhile.</returns>
    private bool EndSignIn()
    {
        // The flag and the loading bar are reset even if this component is destroyed; the result
        // only holds back the screens and looks that would follow.
        _isSigningIn = false;
        _owner.DeactivateLoadingBar();
        return !IsDestroyed;
    }
}

public sealed class FacebookButtonController(SocialUIController owner) : SocialLoginButtonController(owner, AuthProviders.Facebook)
{
    private FacebookLoginController _login = null!;

    [Inject]
    public void InjectLogin(FacebookLoginController login) => _login = login;

    protected override void SignIn(Action onSuccess, Action onInternetConnectionFail, Action onFail) => _login.SignIn(onSuccess, onInternetConnectionFail, onFail);
}

public sealed class AppleButtonController(SocialUIController owner) : SocialLoginButtonController(owner, AuthProviders.Apple)
{
    private AppleLoginController _login = null!;

    [Inject]
    public void InjectLogin(AppleLoginController login) => _login = login;

    /// <summary>
    /// Apple's failure callback carries a value, which is dropped: the base tells failures apart
    /// only by which callback is called.
    /// </summary>
    protected override void SignIn(Action onSuccess, Action onInternetConnectionFail, Action onFail) => _login.SignIn(onSuccess, onInternetConnectionFail, _ => onFail());
}
