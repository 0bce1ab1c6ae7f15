using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Does what the sign-in buttons of all features ask for, and tells them how it ended.</summary>
public sealed class AuthController(IAuthService authService, IAuthHelpers helpers) : IListener
{
    /// <summary>The source of those buttons that stand in the settings.</summary>
    public const string SettingsSource = "settings";

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<AuthButtonLoginSignal>(), OnLogin).On(SignalBus.Get<AuthButtonLogoutSignal>(), OnLogout);

    private void OnLogin(AuthProviders provider, string source)
    {
        Login(provider, source).Forget(AuthService.LogTag);
        if (source == SettingsSource)
            helpers.SendInsideSettingsLoginClicked(source, $"Sign in with {provider}");
    }

    private async Task Login(AuthProviders provider, string source)
    {
        var (isSuccess, restartRequired) = await authService.Login(provider, source);
        if (restartRequired)
            return;

        SignalBus.Get<AuthButtonCompletedSignal>().Invoke(provider, isSuccess);
        if (!isSuccess)
            helpers.ShowFailedPopup(provider);
    }

    private void OnLogout(AuthProviders provider, string source)
    {
        authService.Logout(source);
        helpers.SendInsideSettingsLoginClicked(source, $"Sign out with {provider}");
        SignalBus.Get<AuthButtonCompletedSignal>().Invoke(provider, true);
    }
}
