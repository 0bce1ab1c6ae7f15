using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>Whether the service for remote values and experiments can be used on this device.</summary>
public enum DependencyStatus
{
    Available = 0,
    Unavailable = 1,
}

/// <summary>The one way to the service for remote values and experiments.</summary>
public interface IFirebaseInstanceProvider
{
    IFirebaseRemoteConfig FirebaseRemoteConfig { get; }

    /// <summary>None until it was asked for.</summary>
    string? AnalyticsInstanceId { get; }

    Task<DependencyStatus> CheckAndFixDependenciesAsync();

    Task InitializeAnalyticsInstanceIdAsync();
}

/// <summary>That service on this machine: its values come from the content folder, and it needs nothing installed.</summary>
public sealed class FirebaseInstanceProvider(ConfigurationSteps steps) : IFirebaseInstanceProvider
{
    private const string InstanceIdKey = "analytics_instance_id";

    public IFirebaseRemoteConfig FirebaseRemoteConfig => field ??= new FirebaseLocalRemoteConfig(
        ContentFolder.File("settings/firebaseDefaultConfig.json"), () => LocalConfigScriptableObject.BuiltIn(steps.Keys).ToDictionary());

    public string? AnalyticsInstanceId { get; private set; }

    public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);

    public Task InitializeAnalyticsInstanceIdAsync()
    {
        AnalyticsInstanceId = Preferences.Current.GetText(InstanceIdKey, Guid.NewGuid().ToString("N"));
        Preferences.Current.Set(InstanceIdKey, AnalyticsInstanceId);
        return Task.CompletedTask;
    }
}
