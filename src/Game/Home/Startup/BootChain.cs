using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.KId;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Consent.Push;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Startup;

/// <summary>The steps of the start in their order. Each relies on those before it.</summary>
internal sealed class BootChain(
    StartupGuard guard,
    BackendLogin login,
    CancellationToken end,
    ConfigurationResolver configuration,
    StaggeredSDKInitializer sdks,
    StickyGameConfigResolver stickyConfiguration,
    ConfigurationSteps configurationSteps,
    LevelService levels,
    ILevelRecoveryModeStateProvider recovery,
    IRewardsRequestHandler heldRewards,
    IOfflineService offline,
    IOfflineBufferProvider offlineBuffer,
    ConfigurationService clientConfiguration,
    IAgeVerificationService ageGate,
    IKIdAgeVerificationService provenAgeGate,
    IOneSignalService pushes,
    ISceneNavigationService scenes)
{
    private const double ChannelTimeoutSeconds = 15;

    private static readonly StartupStep ClientConfigStep = new("SceneLoader_Init_GetClientConfig", "Client config fetch failed", "config_fetch_failed");
    private static readonly StartupStep RemoteValuesStep = new("SceneLoader_ParseConfiguration", "Firebase config download failed", "firebase_config_failed");
    private static readonly StartupStep ChannelStep = new("SceneLoader_Init_OfflineBuffer", "Real-time channel unavailable", "channel_unavailable");
    private static readonly StartupStep LevelsStep = new("SceneLoader_Init_EnsureHasLevelsToStartGame", "First level data fetch failed", "level_data_first_fetch");

    public async Task Init()
    {
        await guard.CheckAndEnterOfflineModeIfNeeded();
        await GetClientConfig();
        SignalBus.Get<ClientConfigArrivedSignal>().Invoke();
        if (clientConfiguration.ClientConfigData?.AgeVerificationClientConfig is { CheckAgeVerification: true } && !await ageGate.CheckVerification())
            return;
        end.ThrowIfCancellationRequested();

        var keys = configurationSteps.Keys;
        await sdks.InitializeCriticalAfterLoading(new(() => LocalConfigScriptableObject.BuiltIn(keys), keys), end);
        SignalBus.Get<LoadingStartedSignal>().Invoke();
        var remoteValues = TryParseRemoteValues();

        await NotificationManager.SendRequestForPermission(end);
        if (!await login.LogInAndFetchState() || !await PassProvenAgeGate())
            return;

        await OfferUpdate();
        if (!await remoteValues.WaitAsync(end))
            await guard.WaitForCompletion(TryParseRemoteValues, RemoteValuesStep);
        end.Register(configuration.Deinitialize);
        await configuration.Run().WaitAsync(end);
        SignalBus.Get<OnAuthenticationFinishedSignal>().Invoke();

        // What listened to the login may have changed the areas, so the configuration has the last word.
        var sticky = stickyConfiguration.Run(PlayerData.Progress);
        configuration.ParseFirebase();
        await configuration.Run().WaitAsync(end);

        login.KeepTryingIfNotLoggedIn();
        await guard.WaitForCompletion(WaitForChannel, ChannelStep);
        var rewards = offline.IsOffline ? Task.CompletedTask : heldRewards.GetRewardsAsync();
        LevelServiceBootstrap.Install();
        await guard.WaitForCompletion(levels.EnsureHasLevelsToStartGame, LevelsStep);
        await Task.WhenAll(sticky, rewards).WaitAsync(end);

        await recovery.PrepareSnapshotIfAvailable().WaitAsync(end);
        if (recovery.IsReloading)
            return;

        await new BeginSessionCommand().ExecuteAsync();
        SignalBus.Get<GameDataLoadedSignal>().Invoke();
        pushes.Initialize();
        await scenes.LoadSceneAsync(SceneMap.ManagersScene, end);
        await scenes.LoadSceneAsync(SceneMap.SampleScene, end);
    }

    private async Task OfferUpdate()
    {
        switch (login.Result?.ClientVersionUpdateData.Type)
        {
            case ClientVersionUpdateMode.Soft:
                await Stage.Find<UpdateManager>()!.DisplaySoftUpdatePopup().WaitAsync(end);
                break;
            case ClientVersionUpdateMode.Force:
                Stage.Find<UpdateManager>()!.DisplayForceUpdatePopup();
                // This version goes no further.
                await new TaskCompletionSource().Task.WaitAsync(end);
                break;
        }
    }

    private async Task GetClientConfig()
    {
        await BackendEnvironmentService.Starting.WaitAsync(end);
        if (await configuration.DownloadAndGetClientConfig().WaitAsync(end) == null)
            await guard.WaitForCompletionWithOfflineFallback(configuration.DownloadAndGetClientConfig, ClientConfigStep);
    }

    private async Task<bool> PassProvenAgeGate()
    {
        var popup = Stage.Find<KIdAgeVerificationPopup>()!;
        var isApproved = await provenAgeGate.IsUserApproveToGame(login.Result?.KIdAgeStatus, login.Result?.KIdUrl, popup).WaitAsync(end);

        // A refused player has read why, and the title picture alone would look like a hang.
        if (isApproved)
            CoreLogger.Log("Proceeding after K-ID to the game", KIdAgeVerificationService.LogTag);
        else if (!end.IsCancellationRequested)
            Platform.Quit();
        return isApproved;
    }

    private async Task<bool> TryParseRemoteValues()
    {
        try
        {
            return await configuration.DownloadAndParseFirebaseAsync();
        }
        catch (Exception e) when (!end.IsCancellationRequested)
        {
            CoreLogger.LogError($"The remote values can't be read: {e.Message}", BackendLogin.LogTag);
            return false;
        }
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
}
