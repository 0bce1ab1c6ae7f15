namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Hears of bundles: each attempt to download one is started, and is finished or fails; then the file is loaded.</summary>
public interface IRemoteContentLogger
{
    void OnBundleDownloadStart(string url, string bundleName, int retryCount);

    void OnBundleDownloadFinished(string url, string bundleName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds);

    /// <param name="isLoadedFromCache">Whether a file of an earlier download was damaged; it is then downloaded again.</param>
    void OnBundleDownloadFailed(
        string url, string bundleName, ulong bytesDownloaded, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage,
        bool isLoadedFromCache);

    void OnBundleLoadStarted(string url, string bundleName)
    {
    }

    void OnBundleLoadFinished(string url, string bundleName)
    {
    }

    void OnBundleLoadFailed(string url, string bundleName, string errorMessage)
    {
    }
}
