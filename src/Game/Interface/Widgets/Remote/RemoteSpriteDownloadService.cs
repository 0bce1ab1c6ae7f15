using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Fetches the pictures of one family.</summary>
internal sealed class RemoteSpriteDownloadService(
    IRemoteSpriteConfig config, RemoteContentProviderOptions options, WebRequestQueue queue, ILogger logger, IRemoteSpriteLogger observer)
    : RemoteDownloadService(config.CachePath, config.IncludeAssetPathInCache, logger)
{
    protected override RemoteDownload CreateDownload(string url, string file) => new SpriteDownload(url, file, options, queue, observer);

    private sealed class SpriteDownload(
        string url, string file, RemoteContentProviderOptions options, WebRequestQueue queue, IRemoteSpriteLogger observer)
        : RemoteDownload(url, file, options, queue)
    {
        private readonly string _flowId = Guid.NewGuid().ToString();

        // A picture that was cut off on its way would look broken for ever, so its length has to be told and true.
        protected override string? Check(WebReply reply, long length)
        {
            if (!long.TryParse(reply.Headers.GetValueOrDefault("Content-Length"), out var told) || told == 0)
                return $"downloading {File} failed. Content-Length not received.";
            return told == length ? null : $"downloading {File} failed. saved size and download size doesn't match {length} / {told}";
        }

        protected override void OnStarted(int retry) => observer.DownloadStarted(Url, ContentName, retry, _flowId);

        protected override void OnCompleted(int retry, ulong bytes) => OnFailed(retry, bytes, "");

        protected override void OnFailed(int retry, ulong bytes, string error) =>
            observer.DownloadFinished(Url, ContentName, bytes, retry, StartDate, StartSeconds, error, _flowId);
    }
}
