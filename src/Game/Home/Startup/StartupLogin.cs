using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Consent.Legal;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Social;
using Oravine.Game.Home.Startup.Commands;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Levels.Balancing;

namespace Oravine.Game.Home.Startup;

/// <summary>The part of the start that is repeated as a whole until it works: login, the backend's document, socket and state.</summary>
internal sealed class StartupLogin(
    StartupGuard guard,
    UpdateManager updateManager,
    CancellationToken end,
    ConfigurationService configuration,
    ConfigurationResolver resolver,
    ILoginService loginService,
    IAuthService authService,
    IUserInfo userInfo,
    VLMAnalytics analytics,
    IWebSocketConnectionService socket,
    IStateReplicator stateReplicator,
    IConnectionCheckService connectionCheck,
    IOfflineService offline,
    UpdatePopupModel updates,
    SocialIdReport socialIds,
    Container container,
    ILogger logger)
{
    public const string LogTag = "appload-funnel";

    private const string Source = "app load";
    private const string PassLabel = "SceneLoader_LoginAndCheckIfHasConfig";

    private static readonly StartupStep DeviceStep = new(PassLabel, "Device registration failed", "device_registration_failed");
    private static readonly StartupStep LoginStep = new(PassLabel, "Login failed", "login_failed", RetriesSilently: false);
    private static readonly StartupStep AdminConfigStep = new(PassLabel, "Admin config download failed", "admin_config_failed");
    private static readonly StartupStep NoLoginStep = new("SceneLoader_Init", "Login result unavailable", "login_unavailable");

    private static readonly StartupStep StateStep =
        new("SceneLoader_Init_TryToFetchRemoteData", "Remote state fetch failed", "state_fetch_failed", RetriesSilently: false);

    private BackendAnalyticsEnrichmentDeviceData? _device;

    /// <summary>None when the game starts without a login.</summary>
    public LoginResult? Result { get; private set; }

    private int SessionNumber => analytics.UserData.AmountSession;

    private string SessionId => analytics.GetSessionIdText();

    /// <summary>False when the account is being deleted, and the game starts over.</summary>
    public async Task<bool> LogInAndFetchState()
    {
        loginService.ProfileDataReceived += LoginServiceOnProfileDataReceived;
        for (var failures = 1; ; failures++)
        {
            var hasConfig = await LoginAndCheckIfHasConfig();

            // A new installation has nothing to remove, and would only start over for ever.
            if (Result is { DeleteUserData: true } && !userInfo.IsFirstSessionAfterInstall)
            {
                container.Create<RemoveUserDataCommand>().Execute();
                return false;
            }

            if (await FinishPass(hasConfig) is not { } failed)
                return true;

            // A cached document that failed is gone now, so the next pass gets the backend's own without troubling the player.
            var wasCached = failures == 1 && failed == AdminConfigStep && configuration.LoadedFromCache;
            var wentOffline = !wasCached && !offline.IsOffline && guard.TryFallBackToOffline(failures) && offline.IsOffline;

            // A pass may be answered from the disk alone, so each one costs at least a frame.
            await (wasCached || wentOffline ? Wait.NextFrame(end) : guard.ShowStartupErrorPopup(failed));
        }
    }

    /// <summary>Once the game is configured. One that had to start without a login gets it as soon as the backend answers.</summary>
    public void Conclude()
    {
        if (Result != null)
            OnLoginSuccessful(Result);
        else
            loginService.StartAttemptingLoginInBackground(OnLoginSuccessful, SessionId, SessionNumber);
    }

    /// <summary>The player may have changed the device's settings for notifications while the game was away.</summary>
    public void OnApplicationPause(bool isPaused)
    {
        if (isPaused || _device == null || !loginService.IsLoggedIn || !loginService.IsDeviceRegistered)
            return;
        if (_device.NotificationState != $"{NotificationManager.NotificationsEnabled}")
            loginService.UpdateDevice(_device = GenerateBackEndEnrichmentData()).Forget(ErrorTags.Network);
    }

    private async Task<bool> LoginAndCheckIfHasConfig()
    {
        var device = _device = GenerateBackEndEnrichmentData();
        var isKnown = loginService.IsDeviceRegistered;
        if (!await guard.WaitForCompletionWithOfflineFallback(() => loginService.RegisterDevice(device), DeviceStep) && !offline.IsOffline)
            return false;

        Result = await guard.WaitForCompletionWithOfflineFallback(() => LoginWithPriority(isKnown), LoginStep);
        if (Result is { DeleteUserData: true })
            return false;

        await HandleUpdateClientPopups(Result);
        socialIds.SendSocialAnalytics(tokenBased: configuration.ClientConfigData is { TokenBasedSocialLogin: true } && authService.HasState);
        if (Result != null && authService.HasState)
            SocialLogin.RememberAccountOf(Result.UserId);
        if (isKnown)
            loginService.UpdateDevice(device).Forget(ErrorTags.Network);

        var hasConfig = await guard.WaitForCompletionWithOfflineFallback(resolver.DownloadAdminConfiguration, AdminConfigStep);
        if (!hasConfig && offline.IsOffline)
            logger.Info("Config download skipped - using cached configuration in offline mode", StartupGuard.LogTag);
        return hasConfig;
    }

    private Task HandleUpdateClientPopups(LoginResult? loginResult)
    {
        if (loginResult?.ClientVersionUpdateData is not { } update)
        {
            logger.Info("Skipping update client popups - offline mode", StartupGuard.LogTag);
            return Task.CompletedTask;
        }

        updates.UpdateUrl = update.Url;
        switch (update.Type)
        {
            case ClientVersionUpdateMode.None:
                return Task.CompletedTask;
            case ClientVersionUpdateMode.Soft:
                return updateManager.DisplaySoftUpdatePopup().WaitAsync(end);
            case ClientVersionUpdateMode.Force:
                updateManager.DisplayForceUpdatePopup();
                // This version goes no further.
                return new TaskCompletionSource().Task.WaitAsync(end);
            default:
                throw new ArgumentOutOfRangeException(nameof(loginResult), update.Type, "Unknown kind of update");
        }
    }

    /// <summary>The step that failed, if any.</summary>
    private async Task<StartupStep?> FinishPass(bool hasConfig)
    {
        if (Result is { DeleteUserData: true })
            return NoLoginStep;
        if (!hasConfig && offline.IsOffline)
        {
            logger.Info("In offline mode without fresh config, attempting to use cached configuration", StartupGuard.LogTag);
            return null;
        }

        if (!hasConfig || !await TryApplyAdminConfiguration())
            return AdminConfigStep;
        if (Result is not { } result)
            return connectionCheck.IsActive() && !offline.IsOffline ? NoLoginStep : null;

        try
        {
            socket.OpenConnection();
            await guard.WaitForCompletionWithOfflineFallback(() => TryToFetchRemoteData(result), StateStep);
            return null;
        }
        catch (Exception e) when (!end.IsCancellationRequested)
        {
            logger.Error(e.ToString(), LogTag);
            return StateStep;
        }
    }

    private Task<bool> TryToFetchRemoteData(LoginResult loginResponse) => stateReplicator.PullState(loginResponse.ProgressInfo, PlayerData.Progress);

    private async Task<bool> TryApplyAdminConfiguration()
    {
        try
        {
            if (await resolver.TryParseConfigData().WaitAsync(end) is not { } document)
                return false;

            await resolver.ParseAdminOnlyConfiguration(document).WaitAsync(end);
            SignalBus.Get<OnProfileFetchedSignal>().Invoke();
            resolver.AcceptAdminConfiguration();
            return true;
        }
        catch (Exception e) when (!end.IsCancellationRequested)
        {
            logger.Error(e.ToString(), LogTag);
            resolver.RejectAdminConfiguration();
            return false;
        }
    }

    // The account that the player is signed in with comes before the device, and a device that is known before an old link.
    private async Task<LoginResult?> LoginWithPriority(bool isKnown)
    {
        if (configuration.ClientConfigData is { TokenBasedSocialLogin: true } config && (config.GooglePlayLogin || authService.HasState))
            return await authService.Refresh(!isKnown, Source);
        return (isKnown ? null : await LoginWithLink()) ?? await loginService.LoginWithDevice(!isKnown, SessionId, SessionNumber);
    }

    // The backend refuses it when the account isn't that of the device's player.
    private async Task<LoginResult?> LoginWithLink() => (SocialLoginData.FacebookId, SocialLoginData.AppleId) switch
    {
        ({ Length: > 0 } id, _) => await loginService.LoginWithSocialId(new("facebook", id, SessionId, SessionNumber, Source)),
        (_, { Length: > 0 } id) => await loginService.LoginWithSocialId(new("apple", id, SessionId, SessionNumber, Source)),
        _ => null,
    };

    private void OnLoginSuccessful(LoginResult result)
    {
        if (result.DeleteUserData)
        {
            container.Create<RemoveUserDataCommand>().Execute();
            return;
        }

        CrashlyticsCustomKeySetter.TrySetUserProperty();
        container.Create<SetFirebaseUserIdPropertyCommand>().Execute();
        container.Create<TrySendConversionBlockFixCommand>().Execute();
        container.Create<RequestsLevelStateDataCommand>(DlbRequestsType.GameStart).Execute();
    }

    private void LoginServiceOnProfileDataReceived(ProfileInformation profileInfo)
    {
        loginService.ProfileDataReceived -= LoginServiceOnProfileDataReceived;
        if (profileInfo.Id is { Length: > 0 } profile)
            PlayerData.InitialProfile = profile;
        CrashlyticsCustomKeySetter.SetUserProfileGroup(profileInfo.Group);
    }

    private BackendAnalyticsEnrichmentDeviceData GenerateBackEndEnrichmentData() => new(
        ScreenDpi: 96 * Display.Scale,
        IsConnectedToWiFi: Internet.Current.Reachability == Reachability.Lan,
        ScreenHeight: Display.PixelHeight,
        ScreenWidth: Display.PixelWidth,
        AdvertisingId: LegalPermissionsUtil.CachedAdvertisingIdentifier,
        AdvertisingState: $"{LegalPermissionsUtil.AdvertisingIdentifierIsDefault}",
        NotificationState: $"{NotificationManager.NotificationsEnabled}",
        DeviceMemory: (int)MemorySnapshotUtility.TotalMemoryInGB,
        Language: Localisation.Language,
        InitialProfile: PlayerData.InitialProfile ?? "",
        SystemDeviceId: userInfo.SystemDeviceId);
}
