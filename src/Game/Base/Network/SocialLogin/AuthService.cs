using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Keeps the sign-in of one provider, and proves it to the backend.</summary>
public sealed class AuthService(
    IReadOnlyList<IAuthProvider> providers,
    ILoginService loginService,
    IAuthHelpers helpers,
    ILogger logger) : IAuthService
{
    internal const string LogTag = "AUTH";

    // The backend has confirmed the sign-in in this run.
    private bool _isRefreshed;

    public bool HasState => !string.IsNullOrEmpty(State.Token) || !string.IsNullOrEmpty(State.UserId);

    public AuthProviders Provider => State.Provider;

    private static AuthStateDataModel State => AuthStateData.Instance.model;

    public bool CanLogout(AuthProviders provider) => IsSupported(provider) && HasState && State.Provider == provider && _isRefreshed;

    public bool CanLogin(AuthProviders provider) => IsSupported(provider) && State.Provider <= provider && !CanLogout(provider);

    public async Task<(bool IsSuccess, bool RestartRequired)> Login(AuthProviders provider, string source)
    {
        if (Find(provider) is not { } account)
            return (false, false);

        try
        {
            var response = await account.Login();
            if (!response.IsSuccess)
            {
                logger.Error($"Provider login failed, provider {provider}, reason: {response.Error}", LogTag);
                return (false, false);
            }

            var restartRequired = await helpers.RemoteDataResolverSocialLogin(account.Slug, response.Token, source);
            Keep(provider, response);
            logger.Info($"User logged in successfully, provider: {provider}", LogTag);
            SignalBus.Get<AuthLoginActionSignal>().Invoke(new(source, $"{provider}", "login", IsSuccess: true));
            return (true, restartRequired);
        }
        catch (Exception e)
        {
            logger.Error($"BE login failed, provider {provider}, reason: {e.Message}", LogTag);
            return (false, false);
        }
    }

    public void Logout(string source)
    {
        if (!HasState || Find(State.Provider) is not { } account)
            return;

        account.Logout();
        AuthStateData.Instance.Reset();
        logger.Info($"Logged out successfully, provider: {account}");
        SignalBus.Get<AuthLogoutActionSignal>().Invoke(new(source, $"{account}", "logout", IsSuccess: true));
    }

    public async Task<LoginResult?> Refresh(bool useQiroId, string source)
    {
        // Unless the player signed out, the game services may have a session already, also on a new device.
        var hasLeftGameServices = Preferences.Current.GetInt(GooglePlayAuthProvider.LogoutKey) == 1;
        if (hasLeftGameServices && !HasState)
        {
            logger.Warning("Empty state, fallback to guest login", LogTag);
            return await LoginAsGuest(useQiroId, source);
        }

        var provider = HasState ? State.Provider : AuthProviders.GooglePlay;
        if (await RefreshToken(provider, useQiroId, source) is { } result)
        {
            logger.Info("Refresh token completed successfully", LogTag);
            return result;
        }

        logger.Warning("Refresh token failed, login as guest", LogTag);
        return await LoginAsGuest(useQiroId, source);
    }

    private async Task<LoginResult?> RefreshToken(AuthProviders provider, bool useQiroId, string source)
    {
        if (Find(provider) is not { } account)
            return null;

        try
        {
            logger.Info($"Executing refresh token with provider: {provider}", LogTag);
            var response = await account.RefreshToken(State.Token);
            if (!response.IsSuccess)
            {
                logger.Error($"Failed to refresh token, provider {provider}, reason: {response.Error}", LogTag);
                AuthStateData.Instance.Reset();
                return null;
            }

            var token = response.Token.Length > 0 ? response.Token : State.Token ?? "";
            var result = await loginService.LoginWithSocialToken(useQiroId, new(account.Slug, token, helpers.SessionId, helpers.SessionNumber, Source: null))
                ?? throw new InvalidOperationException($"BE login failed, provider {provider}");
            Keep(provider, response);
            SignalBus.Get<AuthLoginActionSignal>().Invoke(new(source, $"{provider}", "refresh", IsSuccess: true));
            return result;
        }
        catch (Exception e)
        {
            logger.Error(e.Message, LogTag);
            _isRefreshed = false;
            return null;
        }
    }

    private async Task<LoginResult?> LoginAsGuest(bool useQiroId, string source)
    {
        logger.Info("Login as guest", LogTag);
        var result = await loginService.LoginWithDevice(useQiroId, helpers.SessionId, helpers.SessionNumber);
        if (result == null)
            SignalBus.Get<AuthLoginActionSignal>().Invoke(new(source, "fallback", "login", IsSuccess: false));
        else
            SignalBus.Get<AuthLogoutActionSignal>().Invoke(new(source, "fallback", "logout", IsSuccess: true));
        return result;
    }

    private void Keep(AuthProviders provider, AuthResponse response)
    {
        (State.Provider, State.Token, State.UserId, _isRefreshed) = (provider, response.Token, response.UserId, true);
        AuthStateData.SaveData();
    }

    private bool IsSupported(AuthProviders provider) => helpers.IsPlatformSupported(provider) && providers.Any(known => known.Provider == provider);

    private IAuthProvider? Find(AuthProviders provider)
    {
        var found = providers.FirstOrDefault(known => known.Provider == provider);
        if (found == null)
            logger.Error($"Provider not found with name: {provider}", LogTag);
        return found;
    }
}
