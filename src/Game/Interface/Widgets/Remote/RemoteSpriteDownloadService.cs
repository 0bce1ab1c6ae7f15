using System.Security.Cryptography;
using System.Text;
using Oravine.Engine.Web;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Turns the addresses of one family into files: from its folder when they are there, else from the network.</summary>
internal sealed class RemoteSpriteDownloadService(
    IRemoteSpriteConfig config, RemoteContentProviderOptions options, WebRequestQueue queue, ILogger logger, IRemoteSpriteLogger? observer)
{
    // By file: addresses that end in the same name share it, and so must their download.
    private readonly Dictionary<string, Task> _activeDownloads = [];

    /// <summary>The local file with the address's content.</summary>
    public async Task<string> DownloadResource(string url, int priority = 0)
    {
        var file = GetCachePath(url);
        if (!_activeDownloads.TryGetValue(file, out var download))
        {
            if (File.Exists(file))
                return file;
            download = Download(url, file, priority);
            if (!download.IsCompleted)
                _activeDownloads[file] = download;
        }

        await download;
        return file;
    }

    public bool IsCached(string url) => File.Exists(GetCachePath(url));

    /// <summary>A name that could lead out of the folder, or that the system does not allow, is replaced by a digest.</summary>
    public string GetCachePath(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        var isPlain = name.Length is > 0 and < 200 && name.Trim('.', ' ').Length > 0 && !name.EndsWith(config.TempFileSuffix)
            && !name.Contains('\\') && name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        return Path.Combine(config.CachePath, isPlain && !config.IncludeAssetPathInCache ? name : Digest(url));
    }

    private static string Digest(string url) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(url)));

    private async Task Download(string url, string file, int priority)
    {
        try
        {
            await new SpriteDownload(url, file, config.TempFileSuffix, options, queue, observer).Run(priority);
        }
        catch (Exception e)
        {
            // Those who wait hear of it too, but keep quiet about the usual troubles of a network.
            logger.Info($"{url} could not be downloaded: {e.Message}", ErrorTags.RemoteContentBlock);
            throw;
        }
        finally
        {
            _activeDownloads.Remove(file);
        }
    }

    private sealed class SpriteDownload(
        string url, string file, string suffix, RemoteContentProviderOptions options, WebRequestQueue queue, IRemoteSpriteLogger? observer)
        : RemoteDownload(url, file, suffix, options, queue)
    {
        private readonly string _flowId = Guid.NewGuid().ToString();

        // A picture that was cut off on its way would look broken for ever, so its length has to be told and true.
        protected override string? Check(WebReply reply, long length)
        {
            if (!long.TryParse(reply.Headers.GetValueOrDefault("Content-Length"), out var told) || told == 0)
                return $"downloading {File} failed. Content-Length not received.";
            return told == length ? null : $"downloading {File} failed. saved size and download size doesn't match {length} / {told}";
        }

        protected override void OnStarted(int retry) => observer?.DownloadStarted(Url, ContentName, retry, _flowId);

        protected override void OnCompleted(int retry, ulong bytes) => OnFailed(retry, bytes, "");

        protected override void OnFailed(int retry, ulong bytes, string error) =>
            observer?.DownloadFinished(Url, ContentName, bytes, retry, StartDate, StartSeconds, error, _flowId);
    }
}
