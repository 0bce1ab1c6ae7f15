using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>What signing in with social accounts needs of the rest of the game.</summary>
public interface IAuthHelpers
{
    /// <summary>The session as reports and logins count it.</summary>
    string SessionId { get; }

    int SessionNumber { get; }

    /// <summary>What the player is asked to let the game know, divided by commas.</summary>
    string FacebookPermissions { get; }

    /// <summary>How long a start waits for the platform's game services.</summary>
    float GpgsAuthTimeoutSeconds { get; }

    /// <summary>Whether this platform has the provider, and the configuration wants it.</summary>
    bool IsPlatformSupported(AuthProviders provider);

    /// <summary>Tells the player that a sign-in did not work, and offers to try again.</summary>
    void ShowFailedPopup(AuthProviders provider);

    void SendInsideSettingsLoginClicked(string location, string buttonName);

    /// <summary>Logs in at the backend. True when the game starts over with the account's player.</summary>
    Task<bool> RemoteDataResolverSocialLogin(string provider, string token, string source);
}

public sealed class AuthHelpers(
    ConfigurationService configuration,
    VLMAnalytics analytics,
    Home.Social.SocialLogin socialLogin,
    IAppCycleAnalyticsService reports,
    IScreenManager screens) : IAuthHelpers
{
    private const string DefaultPermissions = "public_profile,email";
    private const float DefaultTimeoutSeconds = 3;

    public string SessionId => analytics.GetSessionIdText();

    public int SessionNumber => analytics.UserData.AmountSession;

    public string FacebookPermissions => configuration.ClientConfigData?.FacebookPermissionList is { Length: > 0 } wanted ? wanted : DefaultPermissions;

    public float GpgsAuthTimeoutSeconds => configuration.ClientConfigData?.GpgsAuthTimeoutSeconds is > 0 and var seconds ? seconds : DefaultTimeoutSeconds;

    public bool IsPlatformSupported(AuthProviders provider) => provider switch
    {
        AuthProviders.GooglePlay => configuration.ClientConfigData?.GooglePlayLogin == true,
        // Its sign-in exists on the maker's own devices only.
        AuthProviders.Apple => false,
        _ => true,
    };

    public void ShowFailedPopup(AuthProviders provider) =>
        screens.OpenScreen(LogInFailedPopUp.Name, new LoginFailScreenArguments(LoginFailType.Normal, provider));

    public void SendInsideSettingsLoginClicked(string location, string buttonName) => reports.SendInsideSettingsLoginClicked(location, buttonName);

    public Task<bool> RemoteDataResolverSocialLogin(string provider, string token, string source) => socialLogin.TokenBasedSocialLogin(provider, token, source);
}
