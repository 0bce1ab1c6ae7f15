using Newtonsoft.Json;
using Oravine.Engine;
using Oravine.Engine.Graphics;
using Oravine.Engine.Storage;
using Oravine.Engine.Time;
using Oravine.Engine.Web;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Logs the player in and fetches the configuration while the game already runs. Without a backend the game goes on
/// without either, and both come as soon as there is one.
/// </summary>
public sealed class BackendLogin(
    IBackendConfiguration backend,
    ConfigurationService configuration,
    ILoginService loginService,
    IConfigDefaultsService configDefaults,
    IUserInfo userInfo,
    ILocalizationService localization,
    ILogger logger)
{
    public async Task Run(CancellationToken token)
    {
        await Wait.Until(() => !string.IsNullOrEmpty(backend.ApiGatewayHostName), token);
        await configuration.DownloadAndGetClientConfig();
        token.ThrowIfCancellationRequested();
        SignalBus.Get<ClientConfigArrivedSignal>().Invoke();

        var device = DescribeDevice();
        var isKnown = loginService.IsDeviceRegistered;
        var session = PlayerData.SessionCount;
        await loginService.RegisterDevice(device);
        var result = await loginService.LoginWithDevice(!isKnown, $"{session}", session);
        token.ThrowIfCancellationRequested();

        if (result == null)
            loginService.StartAttemptingLoginInBackground(_ => ApplyConfiguration().Forget(ErrorTags.Network), $"{session}", session);
        else
            await ApplyConfiguration();

        if (isKnown && result != null)
            await loginService.UpdateDevice(device);
    }

    private async Task ApplyConfiguration()
    {
        if (await configuration.GetConfiguration() is not { } document)
            return;

        try
        {
            var tables = Json.Read<Tables>(document);
            configDefaults.Init(tables?.FeatureToggles, tables?.GameplayDefaults);
        }
        catch (JsonException e)
        {
            logger.Error($"The configuration cannot be read: {e.Message}", ErrorTags.Network);
            configuration.DeleteConfigurationCache();
        }
    }

    private BackendAnalyticsEnrichmentDeviceData DescribeDevice() => new(
        ScreenDpi: 96 * Display.Scale,
        IsConnectedToWiFi: Internet.Current.Reachability == Reachability.Lan,
        ScreenHeight: Display.PixelHeight,
        ScreenWidth: Display.PixelWidth,
        AdvertisingId: "",
        AdvertisingState: "True",
        NotificationState: $"{PlayerData.IsNotificationsOn}",
        DeviceMemory: (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 30),
        Language: localization.GetCurrentLocalizationCode,
        InitialProfile: PlayerData.InitialProfile ?? "",
        SystemDeviceId: userInfo.SystemDeviceId);

    private sealed record Tables(Dictionary<string, bool>? FeatureToggles, Dictionary<string, string>? GameplayDefaults);
}
