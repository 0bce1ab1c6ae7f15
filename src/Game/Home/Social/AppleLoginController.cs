using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social;

/// <summary>The accounts that only their maker's devices can sign in to.</summary>
public interface IAppleAuthManager
{
    Task<AppleCredential> LogIn();
}

/// <param name="Token">Proves the account to the backend.</param>
/// <param name="Error">The name of the platform's error code; empty after a success.</param>
public sealed record AppleCredential(string UserId, string Token, string Error = "");

/// <summary>Links such an account to the player.</summary>
/// <param name="managers">None where the platform has no such accounts.</param>
public sealed class AppleLoginController(IReadOnlyList<IAppleAuthManager> managers, SocialLogin socialLogin, IMetricsReporter metrics)
{
    /// <summary>One of the three is called at the end, with what the platform gives as the reason; none when the game starts over.</summary>
    public void SignIn(Action onSuccess, Action? onInternetConnectionFail, Action<string> onFail)
    {
        if (Internet.Current.Reachability == Reachability.None)
        {
            onInternetConnectionFail?.Invoke();
            SendMetric("ERROR", "network_unreachable");
        }
        else if (managers.Count == 0)
        {
            onFail("");
            SendMetric("ERROR", "auth_manager_empty");
        }
        else
        {
            SignInAsync(managers[0], onSuccess, onFail).Forget(ErrorTags.Network);
        }
    }

    private async Task SignInAsync(IAppleAuthManager manager, Action onSuccess, Action<string> onFail)
    {
        var credential = await manager.LogIn();
        if (credential.Error.Length > 0)
        {
            SendMetric("ERROR", credential.Error);
            onFail(credential.Error);
            return;
        }

        SendMetric("OK", "success");
        socialLogin.SocialLogIn("apple", credential.UserId, credential.Token, onSuccess, onFail);
    }

    private void SendMetric(string status, string reason) =>
        metrics.Send(FacebookLoginReporter.Metric, [new("source", "apple"), new("status", status), new("reason", reason)]);
}
