using System.Security.Cryptography;
using System.Text;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Turns addresses into files of one folder: those that are there, and others from the network.</summary>
internal abstract class RemoteDownloadService(string folder, bool includeAddressInNames, ILogger logger)
{
    // By file: addresses that end in the same name share it, and so must their download.
    private readonly Dictionary<string, (RemoteDownload Download, Task Run)> _activeDownloads = [];

    /// <summary>The local file with the address's content.</summary>
    public async Task<string> DownloadResource(string url, int priority = 0)
    {
        var file = GetCachePath(url);
        if (!_activeDownloads.TryGetValue(file, out var active))
        {
            if (File.Exists(file))
                return file;
            if (FindOwnFile(url) is { } own)
                return own;
            var download = CreateDownload(url, file);
            active = (download, Run(download, url, file, priority));
            if (!active.Run.IsCompleted)
                _activeDownloads[file] = active;
        }

        await active.Run;
        return file;
    }

    public bool IsCached(string url) => File.Exists(GetCachePath(url)) || FindOwnFile(url) != null;

    public DownloadStatus GetDownloadStatus(string url) =>
        _activeDownloads.TryGetValue(GetCachePath(url), out var active) ? DownloadStatus.Of(MathF.Min(active.Download.GetPercentComplete(), 0.99f))
        : IsCached(url) ? DownloadStatus.Done : default;

    /// <summary>Whether the file came from the network, which would have it again.</summary>
    public bool IsDownloaded(string file) => Path.GetDirectoryName(file) == folder;

    /// <summary>A name that could lead out of the folder, or that the system does not allow, is replaced by a digest.</summary>
    public string GetCachePath(string url)
    {
        var name = url[(url.LastIndexOf('/') + 1)..];
        var isPlain = name.Length is > 0 and < 200 && name.Trim('.', ' ').Length > 0 && !name.EndsWith(RemoteDownload.UnfinishedSuffix, StringComparison.Ordinal)
            && !name.Contains('\\') && name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        return Path.Combine(folder, isPlain && !includeAddressInNames ? name : Digest(url));
    }

    protected abstract RemoteDownload CreateDownload(string url, string file);

    /// <summary>An address may be the path of a picture that ships with the game. No other file of the machine is anybody's business.</summary>
    private static string? FindOwnFile(string url)
    {
        if (!Path.IsPathFullyQualified(url) || Path.GetFullPath(url) is not { } path)
            return null;
        return path.StartsWith(ContentFolder.Path + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(path) ? path : null;
    }

    private static string Digest(string url) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(url)));

    private async Task Run(RemoteDownload download, string url, string file, int priority)
    {
        try
        {
            await download.Run(priority);
        }
        catch (Exception e)
        {
            // The callers hear of the failure too, but don't log the usual troubles of a network.
            logger.Info($"{url} could not be downloaded: {e.Message}", ErrorTags.RemoteContentBlock);
            throw;
        }
        finally
        {
            _activeDownloads.Remove(file);
        }
    }
}
