using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Home.Startup;

/// <summary>The steps of the start that find the backend and configure the game.</summary>
internal sealed class StartupConfiguration(
    ConfigurationResolver resolver,
    ConfigurationSteps steps,
    StickyGameConfigResolver stickyResolver,
    IBackendEnvironmentLoader environment,
    OfflineService offline,
    IOfflineStorageService offlineStorage,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger)
{
    private const string LogTag = StartupGuard.LogTag;

    private static readonly StartupStep ClientConfigStep = new("SceneLoader_Init_GetClientConfig", "Client config fetch failed", "config_fetch_failed");
    private static readonly StartupStep RemoteValuesStep = new("SceneLoader_ParseConfiguration", "Firebase config download failed", "firebase_config_failed");
    private static readonly StartupStep RemoteValuesAgainStep = RemoteValuesStep with { ImpressionSource = "SceneLoader_Init_DownloadAndParseFirebaseAsync" };

    private readonly CancellationToken _end = shutdown.Token;

    /// <summary>Hands the built-in and the remote values to the data areas.</summary>
    public ConfigInitializer Initializer => field ??= new(() => LocalConfigScriptableObject.BuiltIn(steps.Keys), steps.Keys);

    /// <summary>A backend that doesn't answer may have moved, so its document is asked before the next try.</summary>
    public async Task<ClientConfigData> GetClientConfig(StartupGuard guard)
    {
        await BackendHost.Starting.WaitAsync(_end);
        if (environment.CacheConfigFileExists())
            await environment.InitializeCacheAsync().WaitAsync(_end);
        if (await resolver.DownloadAndGetClientConfig().WaitAsync(_end) is { } first)
        {
            environment.SaveFromLocalConfig();
            return first;
        }

        await environment.InitializeRemoteAsync().WaitAsync(_end);
        while (true)
        {
            if (await guard.WaitForCompletionWithOfflineFallback(resolver.DownloadAndGetClientConfig, ClientConfigStep) is { } config)
                return config;

            // The offline copy is of no use, so only the backend can help.
            offline.GiveUpOfflineMode();
            await guard.ShowStartupErrorPopup(ClientConfigStep);
        }
    }

    /// <summary>Reads the remote values, while the login goes on.</summary>
    public Task ParseConfiguration(StartupGuard guard) => guard.WaitForCompletion(TryDownloadAndParseRemoteValues, RemoteValuesStep);

    public Task Resolve()
    {
        _end.Register(resolver.Deinitialize);
        return resolver.Run().WaitAsync(_end);
    }

    public Task ResolveSticky() => stickyResolver.Run(PlayerData.Progress);

    public async Task ResolveAgain(StartupGuard guard)
    {
        if (!resolver.ParseFirebase())
            await guard.WaitForCompletionWithOfflineFallback(TryDownloadAndParseRemoteValues, RemoteValuesAgainStep);
        if (offline.IsOffline)
            await LoadSKUDataFromOfflineStorage().WaitAsync(_end);

        await resolver.Run().WaitAsync(_end);
        SaveSKUDataToOfflineStorage().Forget(LogTag);
    }

    private async Task<bool> TryDownloadAndParseRemoteValues()
    {
        try
        {
            return await resolver.DownloadAndParseFirebaseAsync();
        }
        catch (Exception e) when (!_end.IsCancellationRequested)
        {
            logger.Error($"The remote values can't be read: {e.Message}", StartupLogin.LogTag);
            return false;
        }
    }

    private async Task LoadSKUDataFromOfflineStorage()
    {
        try
        {
            if (await offlineStorage.GetDataAsync<Dictionary<string, InAppModel>>(OfflineStorageType.SKU) is not { } products)
            {
                logger.Warning("No SKU data in offline storage", LogTag);
                return;
            }

            _end.ThrowIfCancellationRequested();
            StoreData.NewInAppModels = NullEntries.Refuse(products)!;
            logger.Info("Loaded SKU data from offline storage", LogTag);
        }
        catch (Exception e) when (!_end.IsCancellationRequested)
        {
            logger.Error($"Error loading SKU data from offline storage: {e.Message}", LogTag);
        }
    }

    private async Task SaveSKUDataToOfflineStorage()
    {
        try
        {
            await offlineStorage.SaveDataAsync(OfflineStorageType.SKU, StoreData.NewInAppModels);
            logger.Info("Saved SKU data to offline storage", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Error saving SKU data to offline storage: {e.Message}", LogTag);
        }
    }
}
