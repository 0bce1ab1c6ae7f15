using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.KId;
using Oravine.Game.Home.Consent.Legal;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Startup.Commands;
using Oravine.Game.Home.Startup.Loading;
using Oravine.Game.Home.Startup.Sdks;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Startup;

/// <summary>The steps of the start in their order. Each relies on those before it, and every wait ends with the game.</summary>
internal sealed class BootChain(
    StartupGuard guard,
    StartupLogin login,
    LoadingProgress loading,
    CancellationToken end,
    StartupConfiguration configuration,
    StaggeredSDKInitializer sdks,
    LocalDataUpkeep localData,
    IContentBlockBackgroundController backgrounds,
    LevelService levels,
    ILevelRecoveryModeStateProvider recovery,
    IRewardsRequestHandler heldRewards,
    IRemoteLocalizationService remoteTexts,
    IOfflineService offline,
    IOfflineBufferProvider offlineBuffer,
    IAgeVerificationService ageGate,
    IKIdAgeVerificationService provenAgeGate,
    IUserInfo userInfo,
    IAppCycleAnalyticsService analytics,
    ILogger logger)
{
    private const int DataLoadedFunnelStep = 1;
    private const double ChannelTimeoutSeconds = 15;

    private static readonly StartupStep LegalStep = new("SceneLoader_Init_legalPermissionManager.Process", "Legal permissions processing failed", "legal_permissions_failed");
    private static readonly StartupStep ChannelStep = new("SceneLoader_Init_OfflineBuffer", "Real-time channel unavailable", "channel_unavailable");
    private static readonly StartupStep LevelsStep = new("SceneLoader_Init_EnsureHasLevelsToStartGame", "First level data fetch failed", "level_data_first_fetch");

    /// <summary>Ends when the managers scene is on its way, or when a gate or a deletion has stopped the start.</summary>
    public async Task Init()
    {
        if (!await PrepareDevice())
            return;

        // The areas are saved again and again from here on; the disk gets them once, however the start ends.
        BaseData.PreventObscuredSave = true;
        try
        {
            await AskForConsent();
            var content = AddressableInitializeCommandAsync();
            var remoteValues = configuration.ParseConfiguration(guard);
            await NotificationManager.SendRequestForPermission(end);
            if (!await login.LogInAndFetchState() || !await PassProvenAgeGate())
                return;

            // The fetch of the state loads the areas anew, and that lifts the hold.
            BaseData.PreventObscuredSave = true;
            await remoteValues;
            if (!await PrepareSession())
                return;

            await content.WaitAsync(end);
            loading.StartManagersSceneLoad();
        }
        finally
        {
            BaseData.PreventObscuredSave = false;
            Preferences.Current.Flush();
        }

        loading.StartProgressBar();
        sdks.InitializeNonCriticalBackground(end);
    }

    /// <summary>What needs no player. False when the device's age check has refused.</summary>
    private async Task<bool> PrepareDevice()
    {
        await guard.CheckAndEnterOfflineModeIfNeeded();
        var clientConfig = await configuration.GetClientConfig(guard);
        SignalBus.Get<ClientConfigArrivedSignal>().Invoke();

        await sdks.InitializeCriticalBeforeLoading(end);
        end.ThrowIfCancellationRequested();
        if (clientConfig.AgeVerificationClientConfig is { CheckAgeVerification: true } && !await ageGate.CheckVerification().WaitAsync(end))
            return false;

        new DownloadAndCacheProfilesForCheatCommand().Execute();
        CrashlyticsCustomKeySetter.TrySetUserProperty();
        await sdks.InitializeCriticalAfterLoading(configuration.Initializer, end);
        end.ThrowIfCancellationRequested();
        return true;
    }

    private async Task AskForConsent()
    {
        EventManager.InvokeOnStartupFunnelStepOpened(DataLoadedFunnelStep);
        if (userInfo.IsFirstSessionAfterInstall)
        {
            analytics.SendNewInstallStat();
            analytics.SendDeviceIdCreationStat();
        }

        LocalizationUtil.UpdateLocalizationWithId();
        await guard.WaitForCompletion(Stage.Find<LegalPermissionManager>()!.Process, LegalStep);

        LegalPermissionsUtil.RequestAndGetAdvertisingIdentifier().Forget(ErrorTags.Global);
        loading.RunFakeLoaderAnimation().Forget(ErrorTags.Global);
        SignalBus.Get<LoadingStartedSignal>().Invoke();
    }

    private async Task<bool> PassProvenAgeGate()
    {
        var popup = Stage.Find<KIdAgeVerificationPopup>()!;
        var isApproved = await provenAgeGate.IsUserApproveToGame(login.Result?.KIdAgeStatus, login.Result?.KIdUrl, popup).WaitAsync(end);

        // A refused player has read why, and the loading panel alone would look like a hang.
        if (isApproved)
            CoreLogger.Log("Proceeding after K-ID to the game", KIdAgeVerificationService.LogTag);
        else if (!end.IsCancellationRequested)
            Platform.Quit();
        return isApproved;
    }

    /// <summary>Configures the game and brings the player's data up to date. False when the game is starting over.</summary>
    private async Task<bool> PrepareSession()
    {
        await configuration.Resolve();
        await backgrounds.PreloadBackground(end).WaitAsync(end);
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();

        var texts = remoteTexts.LoadLanguageData(Localisation.Language);
        var sticky = configuration.ResolveSticky();
        PlayerData.StartNewSession();

        // What listened to the login may have changed the areas, so the configuration has the last word.
        await configuration.ResolveAgain(guard);
        LevelServiceBootstrap.Install();
        login.Conclude();
        await Task.WhenAll(sticky, texts, offline.IsOffline ? StartWithStoredLevels() : FetchRewardsAndLevels()).WaitAsync(end);

        // Only now, for a snapshot is held against the level list.
        await recovery.PrepareSnapshotIfAvailable().WaitAsync(end);
        if (recovery.IsReloading)
            return false;

        localData.BringUpToDate(login.Result);
        return true;
    }

    // The lobby opens without the boards. Only the one that the player has left is needed at once.
    private async Task StartWithStoredLevels()
    {
        logger.Info("Skipping online tasks (rewards, liveops, websocket) - in offline mode", nameof(SceneLoader));
        var reading = levels.EnsureHasLevelsToStartGame();
        if (recovery.IsActiveAndFileExist)
            await reading;
        else
            reading.Forget();
    }

    private async Task FetchRewardsAndLevels()
    {
        // Without a login no channel was opened that could be waited for.
        if (login.Result != null)
            await guard.WaitForCompletion(WaitForChannel, ChannelStep);
        await Task.WhenAll(heldRewards.GetRewardsAsync(), guard.WaitForCompletion(levels.EnsureHasLevelsToStartGame, LevelsStep));
    }

    // Messages that the last run could not deliver go first, and nothing can be sent until their place is known.
    private async Task<bool> WaitForChannel()
    {
        bool IsReady() => offline.IsOffline || offlineBuffer.CanSendMessage();

        var deadline = Stage.Clock.RealTime + ChannelTimeoutSeconds;
        if (!IsReady())
            await Wait.Until(() => IsReady() || Stage.Clock.RealTime >= deadline, end);
        return IsReady();
    }

    private Task<bool> AddressableInitializeCommandAsync()
    {
        var started = new TaskCompletionSource<bool>();
        new AddressableInitializeCommand(logger, () => started.SetResult(true)).Execute();
        return started.Task;
    }
}
