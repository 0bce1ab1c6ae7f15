using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Fetches bundles. Their names have to be unique, and new content needs a new one.</summary>
internal sealed class RemoteBundleDownloadService(
    string folder, RemoteContentProviderOptions options, WebRequestQueue queue, ILogger logger, IRemoteContentLogger observer)
    : RemoteDownloadService(folder, includeAddressInNames: false, logger)
{
    protected override RemoteDownload CreateDownload(string url, string file) => new BundleDownload(url, file, options, queue, observer);

    private sealed class BundleDownload(
        string url, string file, RemoteContentProviderOptions options, WebRequestQueue queue, IRemoteContentLogger observer)
        : RemoteDownload(url, file, options, queue)
    {
        protected override string WrongAddress => $"Invalid path in AssetBundleProvider: '{Url}'.";

        protected override void OnStarted(int retry) => observer.OnBundleDownloadStart(Url, ContentName, retry);

        protected override void OnCompleted(int retry, ulong bytes) =>
            observer.OnBundleDownloadFinished(Url, ContentName, bytes, retry, StartDate, StartSeconds);

        protected override void OnFailed(int retry, ulong bytes, string error) =>
            observer.OnBundleDownloadFailed(Url, ContentName, bytes, retry, StartDate, StartSeconds, error, isLoadedFromCache: false);
    }
}
