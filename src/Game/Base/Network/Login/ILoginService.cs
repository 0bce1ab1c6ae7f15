namespace Oravine.Game.Base.Network.Login;

/// <summary>The way to an identity at the backend. A login that fails for whatever reason gives null.</summary>
public interface ILoginService
{
    /// <summary>Raised by every login that isn't a deletion.</summary>
    event Action<ProfileInformation>? ProfileDataReceived;

    bool IsDeviceRegistered { get; }

    bool IsLoggedIn { get; }

    ProfileInformation? ProfileInformation { get; }

    void UpdateProfileVersion(long version);

    /// <summary>Introduces the device, once for each installation. False when the backend could not be asked.</summary>
    Task<bool> RegisterDevice(BackendAnalyticsEnrichmentDeviceData enrichment);

    /// <summary>Tells the backend what has changed about the device of the player who is logged in.</summary>
    Task UpdateDevice(BackendAnalyticsEnrichmentDeviceData enrichment);

    /// <param name="useQiroId">Send the id of the installation, by which the backend finds the player of a device that it doesn't know.</param>
    Task<LoginResult?> LoginWithDevice(bool useQiroId, string sessionId, int sessionNumber);

    /// <summary>Sends the id of the installation only while the device isn't registered.</summary>
    Task<LoginResult?> LoginWithPriority(string sessionId, int sessionNumber) => LoginWithDevice(!IsDeviceRegistered, sessionId, sessionNumber);

    Task<LoginResult?> LoginWithSocialToken(bool useQiroId, BackendSocialLoginDetailsData details);

    Task<LoginResult?> LoginWithSocialId(BackendSocialLoginDetailsData details);

    /// <summary>Tries to log in by device until it succeeds, and then calls back once.</summary>
    void StartAttemptingLoginInBackground(Action<LoginResult>? onSuccess, string sessionId, int sessionNumber);
}
