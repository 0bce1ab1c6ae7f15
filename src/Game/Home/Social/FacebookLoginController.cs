using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Home.Social;

/// <summary>Links the player's account in the social network by its id, as games without the token-based login do.</summary>
public sealed class FacebookLoginController(ISocialNetwork network, SocialLogin socialLogin)
{
    /// <summary>One of the three is called at the end; none when the game starts over as the account's player.</summary>
    public void SignIn(Action onSuccess, Action? onInternetConnectionFail, Action onFail)
    {
        if (Internet.Current.Reachability != Reachability.None)
            SignInAsync(onSuccess, onFail).Forget(ErrorTags.Network);
        else
            onInternetConnectionFail?.Invoke();
    }

    private async Task SignInAsync(Action onSuccess, Action onFail)
    {
        await network.Initialize();
        if (await network.LogIn(["public_profile"]) is { Error: "", IsCancelled: false } && network.Account is { } account)
            socialLogin.SocialLogIn("facebook", account.UserId, account.Token, onSuccess, _ => onFail());
        else
            onFail();
    }
}

/// <summary>The same for an account that only its maker's devices can sign in to.</summary>
public sealed class AppleLoginController
{
    /// <summary>Never succeeds on a desktop; the failure has no reason of the provider's.</summary>
    public void SignIn(Action onSuccess, Action? onInternetConnectionFail, Action<string> onFail)
    {
        if (Internet.Current.Reachability != Reachability.None)
            onFail("");
        else
            onInternetConnectionFail?.Invoke();
    }
}
