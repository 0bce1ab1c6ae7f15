using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Base.Configuration;

/// <summary>The offline copy of the backend's document, as it was received.</summary>
public sealed record AdminConfigWrapper(string? ConfigurationData);

/// <summary>
/// Gathers the configuration of this run from the remote values and the backend's document, merges the two section by
/// section, and hands the result to the features.
/// </summary>
/// <remarks>The start calls the operations in the order in which they stand here; each uses what an earlier one has kept.</remarks>
public sealed partial class ConfigurationResolver(
    ILogger logger,
    AdminParser adminParser,
    ConfigurationService configurationService,
    FirebaseParser firebaseParser,
    FirebaseInitializer firebaseInitializer,
    IConfigurationSourceCreator sources,
    IMetricsReporter metrics,
    Container container,
    IWritableUserInfo userInfo,
    IWebsocketRequestService requests,
    IWebSocketChannelService channel,
    IOfflineService offline,
    IOfflineStorageService offlineStorage,
    IGameShutdownCancellationTokenProvider shutdown)
    : IReadOnlyConfigurationResolver, IAdditionalConfigurationResolver, IContentPacksConfigurationResolver
{
    private const string LogTag = "ConfigurationResolver";
    private const string AdditionalConfigTopic = "additionalConfig";

    private readonly UpdateResolvedRuntimeDataCommand _updateResolvedRuntimeData = container.Create<UpdateResolvedRuntimeDataCommand>();
    private readonly CancellationToken _end = shutdown.Token;
    private readonly Stopwatch _adminMetricTimer = new();
    private Dictionary<string, SectionControl?> _sectionsControl = [];
    private string? _adminText;
    private GameConfig? _firebaseConfig;

    public GameConfig? Configuration { get; private set; }

    public GameConfig? AdminConfiguration { get; private set; }

    public AdditionalGameConfig? AdditionalGameConfig { get; private set; }

    public LevelDataModels? LevelDataModels { get; private set; }

    public List<CollectionScreenContentPackData>? CollectionScreenPacksConfig => AdminConfiguration?.ContentPacks;

    public async Task<ClientConfigData?> DownloadAndGetClientConfig()
    {
        if (await configurationService.DownloadAndGetClientConfig().WaitAsync(_end) is not { } clientConfig)
            return null;

        userInfo.CountryCode = clientConfig.Country;
        SaveOfflineCopy(OfflineStorageType.ClientConfig, clientConfig, "ClientConfig");
        return clientConfig;
    }

    public async Task<bool> DownloadAndParseFirebaseAsync() => await firebaseInitializer.FetchAsync().WaitAsync(_end) && ParseFirebase();

    /// <summary>Fails when one of the remote values can't be read.</summary>
    public bool ParseFirebase()
    {
        var timer = Stopwatch.StartNew();
        try
        {
            _firebaseConfig = firebaseParser.ResolveToGameConfig();
        }
        catch (Exception e)
        {
            logger.Error(e.ToString(), "appload-funnel");
            throw;
        }

        if (!firebaseParser.LoadedFromCache)
            firebaseParser.CacheFirebaseConfig(_firebaseConfig);
        Report("client_firebase_fetch_parse_time", timer);
        return true;
    }

    /// <summary>True when there is a text to parse: the backend's, or offline the last one that worked.</summary>
    public async Task<bool> DownloadAdminConfiguration()
    {
        _adminMetricTimer.Restart();
        if (!offline.IsOffline)
            return (_adminText = await configurationService.GetConfiguration()) != null;

        if (await offlineStorage.GetDataAsync<AdminConfigWrapper>(OfflineStorageType.AdminConfig) is not { ConfigurationData: { Length: > 0 } text })
        {
            logger.Warning("No AdminConfiguration in offline storage", LogTag);

            // A damaged copy has a twin in the cache.
            return (_adminText = await configurationService.GetConfiguration()) != null;
        }

        _adminText = text;
        logger.Info("Loaded AdminConfiguration from offline storage", LogTag);
        return true;
    }

    public async Task<JObject?> TryParseConfigData()
    {
        var document = await adminParser.TryParseConfigData(_adminText);
        _adminText = adminParser.ParsedText;
        return document;
    }

    public async Task ParseAdminOnlyConfiguration(JToken? configToken)
    {
        await Wait.OnWorker(() => ParseAdmin(configToken)).WaitAsync(_end);
        container.Create<UpdateAdminOnlyRuntimeDataCommand>().Execute(AdminConfiguration);
    }

    public void ParseAdmin(JToken? adminConfigToken)
    {
        AdminConfiguration = adminParser.Resolve(adminConfigToken);
        // The backend's own may be sound, and can be had at once.
        if (adminParser.HasUnreadSections && configurationService.LoadedFromCache && !offline.IsOffline)
            throw new InvalidDataException("The cached document is damaged");
        _sectionsControl = adminParser.SectionControls;
        LevelDataModels = adminParser.LevelDataModels;
        Report("client_profile_fetch_parse_time", _adminMetricTimer);
    }

    /// <summary>The document has been applied without a fault, so it becomes the one for offline play.</summary>
    public void AcceptAdminConfiguration()
    {
        if (!offline.IsOffline && _adminText != null)
            SaveOfflineCopy(OfflineStorageType.AdminConfig, new AdminConfigWrapper(_adminText), "AdminConfiguration");
    }

    /// <summary>The document can't be used. It may have come from a damaged cache, so the next try downloads it.</summary>
    public void RejectAdminConfiguration() => configurationService.DeleteConfigurationCache();

    /// <summary>Merges and applies. A failure is logged, and the owners that were not reached keep what they had.</summary>
    public async Task Run()
    {
        var timer = Stopwatch.StartNew();
        try
        {
            Configuration = Resolve(_firebaseConfig, AdminConfiguration);
            if (configurationService.RunSimulation)
                StartSimulation(_firebaseConfig, AdminConfiguration);
            if (Configuration != null)
                _updateResolvedRuntimeData.Execute(Configuration);
        }
        catch (Exception e)
        {
            logger.Exception(e);
        }

        Report("client_config_resolve_time", timer);
        channel.Subscribe<AdditionalGameConfig?>(AdditionalConfigTopic, OnAdditionalConfigReceived);
        if (offline.IsOffline)
            await RestoreAdditionalConfig();
        else
            RequestAdditionalConfig();
    }

    /// <summary>Takes from the backend's document the sections that its section control claims, and all others from the remote values.</summary>
    public GameConfig? Resolve(GameConfig? firebase, GameConfig? admin)
    {
        if (firebase == null || admin == null)
            return null;

        var resolved = new GameConfig();
        var adminSource = configurationService.LoadedFromCache ? ConfigurationSource.AdminCached : ConfigurationSource.Admin;
        foreach (var (name, member) in GameConfigSections.ByName)
        {
            var isAdmin = _sectionsControl.GetValueOrDefault(name) is { Source: SourceKind.Admin };
            var section = member.GetValue(isAdmin ? admin : firebase);
            if (isAdmin && section == null)
                logger.Error($"The section control takes \"{name}\" from the backend's document, which lacks it", LogTag);
            member.SetValue(resolved, section);
            sources.AddKeySource(name, isAdmin ? adminSource : ConfigurationSource.Firebase);
        }

        return resolved;
    }

    public void OnAdditionalConfigReceived(AdditionalGameConfig? additionalGameConfig)
    {
        AdditionalGameConfig = additionalGameConfig;
        SignalBus.Get<AdditionalConfigReceivedSignal>().Invoke();
        if (additionalGameConfig != null)
            SaveOfflineCopy(OfflineStorageType.AdditionalGameConfig, additionalGameConfig, "AdditionalGameConfig");
    }

    public void Deinitialize() => channel.Unsubscribe<AdditionalGameConfig?>(AdditionalConfigTopic, OnAdditionalConfigReceived);

    private void RequestAdditionalConfig() => requests.Send("minigame", "getAdditionalConfig", new
    {
        eventId = AdditionalConfigTopic,
        eventType = AdditionalConfigTopic,
        ttl = 0,
        chapterId = "c1",
        topic = AdditionalConfigTopic,
    });

    private async Task RestoreAdditionalConfig()
    {
        if (await offlineStorage.GetDataAsync<AdditionalGameConfig>(OfflineStorageType.AdditionalGameConfig) is not { } stored)
        {
            logger.Warning("No AdditionalGameConfig in offline storage", LogTag);
            return;
        }

        AdditionalGameConfig = stored;
        logger.Info("Loaded AdditionalGameConfig from offline storage", LogTag);
        SignalBus.Get<AdditionalConfigReceivedSignal>().Invoke();
    }

    private void SaveOfflineCopy<T>(OfflineStorageType slot, T data, string name) where T : class
    {
        offlineStorage.SaveDataAsync(slot, data).Forget(LogTag);
        logger.Info($"Saved {name} to offline storage", LogTag);
    }

    private void Report(string metric, Stopwatch timer) => metrics.Send(metric, (float)timer.Elapsed.TotalSeconds, []);
}
