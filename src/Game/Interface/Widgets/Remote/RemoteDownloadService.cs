using System.Security.Cryptography;
using System.Text;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Turns addresses into files of one folder: those that are there, and others from the network.</summary>
internal abstract class RemoteDownloadService(string folder, bool includeAddressInNames, ILogger logger)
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
        var isPlain = name.Length is > 0 and < 200 && name.Trim('.', ' ').Length > 0 && !name.EndsWith(RemoteDownload.UnfinishedSuffix)
            && !name.Contains('\\') && name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        return Path.Combine(folder, isPlain && !includeAddressInNames ? name : Digest(url));
    }

    protected abstract RemoteDownload CreateDownload(string url, string file);

    private static string Digest(string url) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(url)));

    private async Task Download(string url, string file, int priority)
    {
        try
        {
            await CreateDownload(url, file).Run(priority);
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
}
