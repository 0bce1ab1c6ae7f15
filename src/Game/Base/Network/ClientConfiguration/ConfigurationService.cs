using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>Which configuration the player is to have.</summary>
public sealed class AssignConfigInfoResponse
{
    public string? ConfigVersion { get; init; }

    /// <summary>Compare the configuration's two sources and report the differences.</summary>
    [JsonProperty("sendSimulateDiff")]
    public bool RunSimulation { get; init; }

    /// <summary>The version of the player's profile.</summary>
    public long ProfileTimestamp { get; init; }
}

/// <summary>
/// Gets the configuration: a small one before the login, and the player's own, as text, after it. Whatever cannot be had
/// is null. The last document stays in a file, and is asked for again only when the player is to have another one.
/// </summary>
public sealed class ConfigurationService(
    HttpProxyFactory proxies,
    IBackendConfiguration backend,
    IUserInfo userInfo,
    IFileSystem fileSystem,
    IOfflineService offline,
    IOfflineStorageService offlineStorage,
    Container container,
    ILogger logger)
{
    private const string LogTag = "ConfigurationService";
    private const string CacheFile = "cached_configuration.json";
    private const string CachedVersionKey = "remote_config_version";
    private const string ApplicationVersionKey = "application_version_for_cache";

    private readonly HttpProxy _proxy = proxies.Create(new() { Timeout = 10 });
    private AssignConfigInfoResponse? _currentInfo;

    /// <summary>The last client configuration.</summary>
    public ClientConfigData? ClientConfigData { get; private set; }

    public string? CurrentConfigVersion => _currentInfo?.ConfigVersion;

    /// <summary>Whether the last document asked for was looked for in the file.</summary>
    public bool LoadedFromCache { get; private set; }

    public bool RunSimulation { get; private set; }

    public async Task<ClientConfigData?> DownloadAndGetClientConfig()
    {
        if (offline.IsOffline)
            return ClientConfigData = await Recall<ClientConfigData>(OfflineStorageType.ClientConfig, "ClientConfig");
        if (string.IsNullOrEmpty(backend.ApiGatewayHostName))
            return null;

        var address = backend.Address($"api/v1/client/config");
        try
        {
            return await _proxy.Get<ClientConfigData>(address) is { } received ? ClientConfigData = received : null;
        }
        catch (BackendCommunicationException e)
        {
            if (!e.IsTimeout)
            {
                logger.Error(
                    $"Failed to fetch pre-login configuration. StatusCode: {e.StatusCode}. Details: {e.InnerException?.Message ?? e.Message}, " +
                    $"Path: {address}, RequestId: {e.RequestId}, FullException: {e}",
                    LogTag);
            }

            return null;
        }
    }

    /// <summary>The player's configuration document.</summary>
    public async Task<string?> GetConfiguration()
    {
        LoadedFromCache = false;
        if (await GetConfigurationInfo() is not { ConfigVersion: { } version } info)
            return null;

        RunSimulation = info.RunSimulation;
        if (version == Preferences.Current.GetText(CachedVersionKey) && fileSystem.FileExists(CacheFile, TargetDirectory.Cache))
        {
            LoadedFromCache = true;
            if (await fileSystem.LoadTextFileAsync(CacheFile, TargetDirectory.Cache) is { Length: > 0 } cached)
                return cached;
        }

        var document = await TryGetText($"api/v1/users/client-config/get-config", ("configVersion", version));
        if (document != null)
            Cache(document, version).Forget(LogTag);
        return document;
    }

    /// <summary>Asks which configuration the player is to have now.</summary>
    public async Task<AssignConfigInfoResponse?> GetConfigurationInfo()
    {
        if (string.IsNullOrEmpty(userInfo.UserId))
            return null;

        if (offline.IsOffline)
        {
            var known = await Recall<AssignConfigInfoResponse>(OfflineStorageType.ProfileConfig, "ConfigInfo");
            _currentInfo = known ?? _currentInfo;
            return known;
        }

        try
        {
            var payload = ConfigurationRequestPayload.Build(container, logger);
            _currentInfo = await _proxy.Post<AssignConfigInfoResponse>(
                backend.Address($"api/v1/users/{userInfo.UserId}/client-config/assign-config-version"), payload);
        }
        catch (BackendCommunicationException)
        {
            return null;
        }

        if (_currentInfo != null)
            offlineStorage.SaveDataAsync(OfflineStorageType.ProfileConfig, _currentInfo).Forget(LogTag);
        return _currentInfo;
    }

    /// <summary>Parts of a configuration, by their names, as one JSON text.</summary>
    public Task<string?> GetConfigSections(string configVersion, params string[] sections) => TryGetText(
        $"api/v1/users/client-config/get-config-sections", ("configVersion", configVersion), ("sections", string.Join(',', sections)));

    /// <summary>For a document that turned out to be unusable; the next one is fetched.</summary>
    public void DeleteConfigurationCache() => fileSystem.DeleteFile(CacheFile, TargetDirectory.Cache);

    private async Task<T?> Recall<T>(OfflineStorageType slot, string name) where T : class
    {
        var known = await offlineStorage.GetDataAsync<T>(slot);
        if (known == null)
            logger.Warning($"No {name} in offline storage", LogTag);
        else
            logger.Info($"Loaded {name} from offline storage", LogTag);
        return known;
    }

    private async Task<string?> TryGetText(FormattableString path, params (string, string)[] query)
    {
        try
        {
            return await _proxy.Get<string>(backend.Address(path, query));
        }
        catch (BackendCommunicationException)
        {
            return null;
        }
    }

    // The version is noted last, so that it always names a whole file.
    private async Task Cache(string document, string version)
    {
        if (!await fileSystem.SaveTextFileAsync(CacheFile, TargetDirectory.Cache, document))
            return;

        Preferences.Current.Set(CachedVersionKey, version);
        Preferences.Current.Set(ApplicationVersionKey, PlatformApplication.Version);
        Preferences.Current.Flush();
    }
}
