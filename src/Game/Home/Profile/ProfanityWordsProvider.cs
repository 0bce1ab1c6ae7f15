using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Profile;

/// <summary>Fetches the list after each login, and keeps it for play without a connection.</summary>
public sealed class ProfanityWordsProvider(
    IBackendConfiguration backend, HttpProxyFactory proxies, ILogger logger, IOfflineService offline, IOfflineStorageService offlineStorage)
    : IProfanityWordsProvider, IListener
{
    private const string LogTag = "ProfanityWordsProvider";

    private readonly HttpProxy _httpProxy = proxies.Create();
    private IReadOnlyList<string> _profanityWords = [];
    private string? _url;
    private bool _downloading;

    public bool IsAvailable => !string.IsNullOrEmpty(_url) && _profanityWords.Count > 0;

    public void InitializeConfig(string? url) => _url = url;

    public void RetryDownload() => Download().Forget(LogTag);

    public bool IsNameFollowingProfanityRules(string name, bool matchSubstrings)
    {
        if (!IsAvailable)
            return true;
        return matchSubstrings
            ? !_profanityWords.Any(word => !string.IsNullOrWhiteSpace(word) && name.Contains(word, StringComparison.OrdinalIgnoreCase))
            : !_profanityWords.Contains(name.ToLowerInvariant());
    }

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<OnAuthenticationFinishedSignal>(), OnAuthenticationFinished);

    private void OnAuthenticationFinished()
    {
        if (string.IsNullOrEmpty(_url))
            return;
        (offline.IsOffline ? LoadFromOfflineStorage() : Download()).Forget(LogTag);
    }

    private async Task Download()
    {
        if (string.IsNullOrEmpty(_url) || _downloading)
            return;

        _downloading = true;
        try
        {
            var address = new UriBuilder(backend.StaticContentHostName!) { Path = _url }.Uri;
            if (await _httpProxy.Get<GetProfanityURLHttpResponse>(address) is not { Keywords: { } words } response)
            {
                logger.Error("Can't deserialize profanity response", LogTag);
                return;
            }

            _profanityWords = words;
            offlineStorage.SaveDataAsync(OfflineStorageType.Profanity, response).Forget(LogTag);
            logger.Info("Saved profanity words to offline storage", LogTag);
        }
        catch (BackendCommunicationException e)
        {
            logger.Error($"Got a network exception while trying to fetch Profanity Words list with status code:{e.StatusCode}", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Error loading profanity words: {e.Message}", LogTag);
        }
        finally
        {
            _downloading = false;
        }
    }

    private async Task LoadFromOfflineStorage()
    {
        try
        {
            if (await offlineStorage.GetDataAsync<GetProfanityURLHttpResponse>(OfflineStorageType.Profanity) is not { Keywords: { } words })
            {
                logger.Warning("No profanity data in offline storage", LogTag);
                return;
            }

            _profanityWords = words;
            logger.Info("Loaded profanity words from offline storage", LogTag);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Error loading profanity from offline storage: {e}", LogTag);
        }
    }

    private sealed class GetProfanityURLHttpResponse
    {
        [JsonProperty("Keywords")]
        public List<string>? Keywords { get; set; }
    }
}
