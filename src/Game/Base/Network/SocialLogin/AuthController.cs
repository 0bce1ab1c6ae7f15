using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Does what the sign-in buttons of all features ask for, and tells them how it ended.</summary>
public sealed class AuthController(IAuthService authService, IAuthHelpers helpers) : IService
{
    /// <summary>The source of those buttons that stand in the settings.</summary>
    public const string SettingsSource = "settings";

    public Task InitializeAsync()
    {
        SignalBus.Get<AuthButtonLoginSignal>().Subscribe(OnLogin);
        SignalBus.Get<AuthButtonLogoutSignal>().Subscribe(OnLogout);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<AuthButtonLoginSignal>().Unsubscribe(OnLogin);
        SignalBus.Get<AuthButtonLogoutSignal>().Unsubscribe(OnLogout);
        return Task.CompletedTask;
    }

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
