using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Economy.Ads;

[RootInstaller]
public sealed class AttributionInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AppsFlyerService>().AsInterfaces();
}

/// <summary>The game's side of the service that tells which advertisement brought the player.</summary>
public interface IAppsFlyerService
{
    void Initialize(bool isTrackingAuthorized);

    /// <summary>True when the data have come in that time, or none are awaited.</summary>
    Task<bool> WaitForAttributionDataAsync(int timeoutMs);
}

/// <summary>Starts that service, and waits for its data where the backend wants them.</summary>
public sealed class AppsFlyerService(IAttributionSdk sdk, ConfigurationService configuration, IUserInfo userInfo) : IAppsFlyerService
{
    private Task _attribution = Task.CompletedTask;

    public void Initialize(bool isTrackingAuthorized)
    {
        var attribution = sdk.Start(userInfo.QiroId);
        if (isTrackingAuthorized && configuration.ClientConfigData is { SendAppsFlyerParametersToBe: true })
            _attribution = attribution;
    }

    public async Task<bool> WaitForAttributionDataAsync(int timeoutMs) =>
        _attribution.IsCompleted || await Task.WhenAny(_attribution, Wait.Seconds(timeoutMs / 1000.0)) == _attribution;
}
