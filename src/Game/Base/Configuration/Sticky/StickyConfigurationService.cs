using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.Sticky;

public sealed class StickyConfigurationService(
    HttpProxyFactory proxies,
    ILogger logger,
    IFileSystem fileSystem,
    IUserInfo userInfo,
    IOfflineStorageService offlineStorage,
    IOfflineService offline,
    IBackendConfiguration backend,
    ISaveLoadData<StickyConfigurationDataModel> data) : IStickyConfigurationService
{
    public const string CachedConfigurationFilename = "cached_sticky_configuration.json";

    private static readonly JsonSerializerSettings RequestForm = new()
    {
        ContractResolver = new IgnorePropertyContractResolver("version") { NamingStrategy = new CamelCaseNamingStrategy() },
    };

    private readonly HttpProxy _proxy = proxies.Create(new() { JsonSettings = RequestForm });

    /// <summary>Whether an answer was ever taken from a stored copy.</summary>
    public bool LoadedFromCache { get; private set; }

    public bool TryGetConfigurationId(StickyConfigurationKind kind, out string id)
    {
        id = EventOf(kind, data.Load())?.Id ?? "";
        return id.Length > 0;
    }

    public void SetConfigurationId(StickyConfigurationKind kind, string id)
    {
        var model = data.Load();
        (EventOf(kind, model) ?? throw new ArgumentOutOfRangeException(nameof(kind))).Id = id;
        data.Save(model);
    }

    public async Task<string?> GetStickyConfiguration(int level)
    {
        if (offline.IsOffline)
            return await LoadStoredCopy();
        if (string.IsNullOrEmpty(userInfo.UserId))
            return await LoadCachedConfiguration();
        if (await DownloadStickyConfiguration(userInfo.UserId, level) is not { Length: > 0 } answer || !await IsReadable(answer))
            return await LoadStoredCopy();

        fileSystem.SaveTextFileAsync(CachedConfigurationFilename, TargetDirectory.Cache, answer).Forget(ErrorTags.Storage);
        offlineStorage.SaveDataAsync(OfflineStorageType.StickyConfig, new StickyConfigWrapper(answer)).Forget(ErrorTags.Storage);
        return answer;
    }

    private static StickyEvent? EventOf(StickyConfigurationKind kind, StickyConfigurationDataModel model) => kind switch
    {
        StickyConfigurationKind.ImprovedCalendricGae => model.ActivatedSections.ImprovedGae,
        StickyConfigurationKind.CalendricWinStreak => model.ActivatedSections.CalendricFortunePathEvents,
        StickyConfigurationKind.None => throw new ArgumentException($"{kind} is not allowed"),
        _ => null,
    };

    private async Task<string?> DownloadStickyConfiguration(string userId, int level)
    {
        var model = data.Load();
        model.Level = level;
        try
        {
            return await _proxy.Post<string>(backend.Address($"api/v1/users/{userId}/client-config/get-sticky-config"), model);
        }
        catch (BackendCommunicationException e)
        {
            var reason = e.StatusCode != 0 ? $"Status code: {(int)e.StatusCode}" : "exception was thrown";
            logger.Error($"Failed to get sticky config. Reason: {reason}. Details: {e.Details}");
            return null;
        }
    }

    // An answer that can't be read must not replace the good copies.
    private async Task<bool> IsReadable(string answer)
    {
        try
        {
            await Wait.OnWorker(() => StickyGameConfigResolver.Parse(answer));
            return true;
        }
        catch (JsonException e)
        {
            logger.Error($"The sticky config can't be read: {e.Message}");
            return false;
        }
    }

    private async Task<string?> LoadStoredCopy()
    {
        if (await offlineStorage.GetDataAsync<StickyConfigWrapper>(OfflineStorageType.StickyConfig) is not { } stored)
            return await LoadCachedConfiguration();

        LoadedFromCache = true;
        return stored.ConfigJson;
    }

    private Task<string?> LoadCachedConfiguration()
    {
        LoadedFromCache = true;
        return fileSystem.LoadTextFileAsync(CachedConfigurationFilename, TargetDirectory.Cache);
    }
}
