namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Hears of the downloads of bundles: each attempt is started, and is finished or fails.</summary>
public interface IRemoteContentLogger
{
    void OnBundleDownloadStart(string url, string bundleName, int retryCount);

    void OnBundleDownloadFinished(string url, string bundleName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds);

    void OnBundleDownloadFailed(string url, string bundleName, ulong bytesDownloaded, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage);
}
