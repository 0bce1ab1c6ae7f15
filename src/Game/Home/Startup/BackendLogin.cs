using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Logs the player in and fetches the configuration while the game already runs. Without a backend the game goes on
/// without either, and both come as soon as there is one.
/// </summary>
public sealed class BackendLogin(
    IBackendConfiguration backend,
    ConfigurationService configuration,
    ILoginService loginService,
    IAuthService authService,
    IConfigDefaultsService configDefaults,
    IUserInfo userInfo,
    ILocalizationService localization,
    IOfflineStorageService offlineStorage,
    UpdatePopupModel updates,
    ConfigurationResolver configurationResolver,
    IProfanityWordsProvider profanityWords,
    IWebSocketConnectionService socket,
    ILogger logger)
{
    private const string Source = "app load";

    private static int SessionNumber => PlayerData.SessionCount;

    private static string SessionId => $"{SessionNumber}";

    /// <summary>
    /// Switches on what was on the last time, for the interface is built before any login has ended. The first time it
    /// goes by the document that the game's own backend begins with.
    /// </summary>
    public async Task ApplyLastConfiguration(CancellationToken token)
    {
        var document = await configuration.GetLastConfiguration() ?? await Task.Run(ShippedConfiguration.Read);
        token.ThrowIfCancellationRequested();
        Apply(document);
    }

    public async Task Run(CancellationToken token)
    {
        await Wait.Until(() => !string.IsNullOrEmpty(backend.ApiGatewayHostName), token);
        await configuration.DownloadAndGetClientConfig();
        token.ThrowIfCancellationRequested();
        SignalBus.Get<ClientConfigArrivedSignal>().Invoke();

        var device = DescribeDevice();
        var isKnown = loginService.IsDeviceRegistered;
        await loginService.RegisterDevice(device);
        var result = await LoginWithPriority(isKnown);
        token.ThrowIfCancellationRequested();

        if (result == null)
        {
            loginService.StartAttemptingLoginInBackground(late => Welcome(late, token).Forget(ErrorTags.Network), SessionId, SessionNumber);
            return;
        }

        await Welcome(result, token);
        if (isKnown && !result.DeleteUserData)
            await loginService.UpdateDevice(device);
    }

    // The account that the player is signed in with comes before the device, and a device that is known before an old link.
    private Task<LoginResult?> LoginWithPriority(bool isKnown)
    {
        if (configuration.ClientConfigData is { TokenBasedSocialLogin: true } config && (config.GooglePlayLogin || authService.HasState))
            return authService.Refresh(!isKnown, Source);
        if (!isKnown && SocialLoginData.FacebookId.Length > 0)
            return loginService.LoginWithSocialId(new("facebook", SocialLoginData.FacebookId, SessionId, SessionNumber, Source));
        if (!isKnown && SocialLoginData.AppleId.Length > 0)
            return loginService.LoginWithSocialId(new("apple", SocialLoginData.AppleId, SessionId, SessionNumber, Source));
        return loginService.LoginWithDevice(!isKnown, SessionId, SessionNumber);
    }

    private async Task Welcome(LoginResult result, CancellationToken token)
    {
        if (result.DeleteUserData)
        {
            // A new installation has nothing to remove, and would only start over for ever.
            if (!userInfo.IsFirstSessionAfterInstall)
                new RemoveUserDataCommand(offlineStorage).Execute();
            return;
        }

        updates.UpdateUrl = result.ClientVersionUpdateData.Url;
        if (loginService.ProfileInformation?.Id is { Length: > 0 } profile)
            PlayerData.InitialProfile = profile;
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();

        if (configuration.ClientConfigData == null)
            await configuration.DownloadAndGetClientConfig();
        if (!await ApplyConfiguration(token))
        {
            // The copy on the disk may be damaged.
            configuration.DeleteConfigurationCache();
            await ApplyConfiguration(token);
        }

        socket.OpenConnection();
    }

    /// <summary>False when there is a document that can't be read.</summary>
    private async Task<bool> ApplyConfiguration(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var document = await configuration.GetConfiguration();
        token.ThrowIfCancellationRequested();
        return document == null || Apply(document);
    }

    private bool Apply(string document)
    {
        try
        {
            var game = Json.Read<AdminDocument>(document)?.GameConfig;
            configurationResolver.AdminConfiguration = game;
            configDefaults.Init(game?.FeatureToggles, game?.GameplayDefaults);
            OnlineOnlyConfigData.InitializeConfig(game, configDefaults);
            profanityWords.InitializeConfig(game?.ClientFiles?.Profanity?.Url);
            SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>().Invoke(game);
            return true;
        }
        catch (JsonException e)
        {
            logger.Error($"The configuration cannot be read: {e.Message}", ErrorTags.Network);
            return false;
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
        DeviceMemory: (int)MemorySnapshotUtility.TotalMemoryInGB,
        Language: localization.GetCurrentLocalizationCode,
        InitialProfile: PlayerData.InitialProfile ?? "",
        SystemDeviceId: userInfo.SystemDeviceId);

    private sealed record AdminDocument(GameConfig? GameConfig);
}
