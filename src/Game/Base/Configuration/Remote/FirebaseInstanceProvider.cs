using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>Whether the service for remote values and experiments can be used on this device.</summary>
public enum DependencyStatus
{
    Available = 0,
    Unavailable = 1,
}

/// <summary>Tells this installation from all others, for the service.</summary>
public sealed class FirebaseInstallations(IMobileAnalyticsSdk sdk)
{
    public Task<string> GetIdAsync() => sdk.GetAnalyticsInstanceIdAsync();
}

/// <summary>The one way to the service for remote values and experiments.</summary>
public interface IFirebaseInstanceProvider
{
    IFirebaseRemoteConfig FirebaseRemoteConfig { get; }

    FirebaseInstallations FirebaseInstallations { get; }

    /// <summary>None until it was asked for.</summary>
    string? AnalyticsInstanceId { get; }

    Task<DependencyStatus> CheckAndFixDependenciesAsync();

    Task InitializeAnalyticsInstanceIdAsync();
}

/// <summary>That service on this machine: its values come from the content folder, and it needs nothing installed.</summary>
public sealed class FirebaseInstanceProvider(ConfigurationSteps steps, IMobileAnalyticsSdk sdk, ILogger logger) : IFirebaseInstanceProvider
{
    public IFirebaseRemoteConfig FirebaseRemoteConfig => field ??= new FirebaseLocalRemoteConfig(
        ContentFolder.File("settings/firebaseDefaultConfig.json"), () => LocalConfigScriptableObject.BuiltIn(steps.Keys).ToDictionary());

    public FirebaseInstallations FirebaseInstallations => field ??= new(sdk);

    public string? AnalyticsInstanceId { get; private set; }

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);

    public async Task InitializeAnalyticsInstanceIdAsync()
    {
        try
        {
            AnalyticsInstanceId = await sdk.GetAnalyticsInstanceIdAsync();
        }
        catch (Exception e)
        {
            logger.Exception(e, "FireBaseAnalytics");
        }
    }
}
