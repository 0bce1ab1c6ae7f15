using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Home.Social;

/// <summary>Links the player's account in the social network, in games without the token-based login.</summary>
public sealed class FacebookLoginController
{
    private readonly ISocialNetwork _network;
    private readonly SocialLogin _socialLogin;
    private readonly FacebookLoginFunnel _loginFunnel;
    private bool _initializeRequested;
    private bool _isInitialized;

    public FacebookLoginController(ISocialNetwork network, SocialLogin socialLogin, FacebookLoginFunnel loginFunnel)
    {
        (_network, _socialLogin, _loginFunnel) = (network, socialLogin, loginFunnel);
        Initialize().Forget(ErrorTags.Network);
    }

    /// <summary>One of the three is called at the end; none when the game starts over as the account's player.</summary>
    public void SignIn(Action onSuccess, Action? onInternetConnectionFail, Action onFail)
    {
        if (Internet.Current.Reachability == Reachability.None)
        {
            onInternetConnectionFail?.Invoke();
            return;
        }

        _loginFunnel.LogClickSignIn();
        if (_isInitialized)
        {
            SignInAsync(onSuccess, onFail).Forget(ErrorTags.Network);
            return;
        }

        _loginFunnel.LogFacebookError(_initializeRequested ? "fb_not_init" : "fb_init_not_started");
        if (!_initializeRequested)
            Initialize().Forget(ErrorTags.Network);
        onFail();
    }

    public void Logout()
    {
        if (_network.Account != null)
            _network.LogOut();
    }

    private async Task Initialize()
    {
        _initializeRequested = true;
        try
        {
            await _network.Initialize();
            _isInitialized = true;
        }
        finally
        {
            _initializeRequested = false;
        }
    }

    private async Task SignInAsync(Action onSuccess, Action onFail)
    {
        var answer = await _network.LogIn(["public_profile", "email"]);
        if (answer is { Error: "", IsCancelled: false } && _network.Account is { } account)
        {
            _loginFunnel.LogFacebookSuccess();
            _socialLogin.SocialLogIn("facebook", account.UserId, account.Token, OnLinked, OnRefused);
            return;
        }

        // This clears what a broken sign-in has left behind.
        _network.LogOut();
        if (answer.IsCancelled)
            _loginFunnel.LogFacebookCancel();
        else
            _loginFunnel.LogFacebookError(answer.Error);
        onFail();

        void OnLinked()
        {
            _loginFunnel.LogBackendSuccess();
            onSuccess();
        }

        void OnRefused(string error)
        {
            _loginFunnel.LogBackendError(error);
            onFail();
        }
    }
}
