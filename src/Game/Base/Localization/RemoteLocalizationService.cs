using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Web;
using Oravine.Game.Base.Network.Environments;

namespace Oravine.Game.Base.Localization;

/// <summary>Texts from the backend, which come before those of this build.</summary>
public interface IRemoteLocalizationService
{
    /// <summary>Takes the texts that were last downloaded for the present language.</summary>
    void Initialize(IFileSystemCache cache, IHttpWebRequest webRequest);

    string? GetValue(string key, string? defaultValue);

    bool TryGetValue(string key, out string? value);

    /// <summary>The present texts stay when the language has no file, or when that can't be had or read.</summary>
    Task LoadLanguageData(string languageCode);
}

/// <summary>The downloaded texts of one language.</summary>
public sealed record LocalizationData(long LastUpdateTimestamp, Dictionary<string, string?>? Data);

/// <summary>Holds one language at a time, and has every label look there first.</summary>
public sealed class RemoteLocalizationService(Lazy<IAppCycleAnalyticsService> analytics) : IRemoteLocalizationService, IDisposable
{
    private LocalizationData? _data;
    private (IFileSystemCache Cache, IHttpWebRequest Web)? _sources;

    public void Initialize(IFileSystemCache cache, IHttpWebRequest webRequest)
    {
        _sources = (cache, webRequest);
        Localisation.Override = key => TryGetValue(key, out var text) ? text ?? "" : null;
        var fileName = FileNameOf(Localisation.Language);
        Use(cache.IsCached(fileName) ? cache.LoadObject<LocalizationData>(fileName) : null);
    }

    public string? GetValue(string key, string? defaultValue) => TryGetValue(key, out var value) ? value : defaultValue;

    public bool TryGetValue(string key, out string? value)
    {
        value = null;
        return _data?.Data?.TryGetValue(key, out value) == true;
    }

    public async Task LoadLanguageData(string languageCode)
    {
        if (_sources is not var (cache, web) || RemoteLocalizationConfigData.GetLanguageUrlData(languageCode) is not { Url: { } url } entry)
            return;

        var response = await web.Get(url);
        // The game may have ended meanwhile.
        if (_sources == null)
            return;

        var fileName = FileNameOf(languageCode);
        if (!response.IsValid)
        {
            analytics.Value.SendLocalizationLoadingFailed(fileName, response.ErrorMessage ?? "");
        }
        else if (Parse(response.Response!, fileName) is { } texts)
        {
            var data = new LocalizationData(entry.LastUpdateTimestamp, texts);
            Use(data);
            cache.CacheObjectData(fileName, data);
        }
    }

    public void Dispose()
    {
        if (_sources != null)
            Localisation.Override = null;
        _sources = null;
    }

    private static string FileNameOf(string languageCode) => $"{languageCode}.json";

    private Dictionary<string, string?>? Parse(string body, string fileName)
    {
        try
        {
            return Json.Read<Dictionary<string, string?>>(body);
        }
        catch (JsonException e)
        {
            var message = $"Can't deserialize localization response. {e}";
            CoreLogger.LogError(message, ErrorTags.Global);
            analytics.Value.SendLocalizationLoadingFailed(fileName, message);
            return null;
        }
    }

    private void Use(LocalizationData? data)
    {
        _data = data;
        Localisation.NotifyChanged();
    }
}

/// <summary>Tells the remote texts where they come from and where they are kept.</summary>
public sealed class RemoteLocalizationServiceInitializeCommand(IBackendEnvironmentService backend, IRemoteLocalizationService remoteTexts)
    : Foundation.Commands.ICommand
{
    private const int TimeoutSeconds = 5;

    public Task ExecuteAsync()
    {
        remoteTexts.Initialize(new FileSystemCache(), new HttpWebRequest(() => backend.Environment.StaticUrl, TimeoutSeconds));
        return Task.CompletedTask;
    }
}
