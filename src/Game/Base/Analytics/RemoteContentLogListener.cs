/*
 * Translates the callbacks of two loaders, for bundles and for sprites, into the same three
 * analytics reports: started, completed and failed. A content type tells the two apart in starts
 * and completions; failures carry only the name, the message and whether the cache was involved.
 */
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Base.Analytics;

/// <summary>Counts each attempt to fetch streamed content, and how it ended.</summary>
public sealed class RemoteContentLogListener(IAppCycleAnalyticsService analytics) : IRemoteContentLogger, IRemoteSpriteLogger
{
    private const string BundleContentType = "bundle";
    private const string SpriteContentType = "sprite";

    /// <summary>
    /// The retry count is not passed on, so each callback for a repeated attempt is reported as one
    /// more start.
    /// </summary>
    public void OnBundleDownloadStart(string url, string bundleName, int retryCount) =>
        analytics.SendBundleDownloadStarted(bundleName, BundleContentType);

    public void OnBundleDownloadFinished(string url, string bundleName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds) =>
        SendCompleted(bundleName, BundleContentType, startTime, sizeInBytes);

    public void OnBundleDownloadFailed(
        string url, string bundleName, ulong bytesDownloaded, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage,
        bool isLoadedFromCache) =>
        analytics.SendBundleDownloadFailed(bundleName, errorMessage, isLoadedFromCache);

    public void DownloadStarted(string url, string contentName, int retryCount, string flowId) =>
        analytics.SendBundleDownloadStarted(contentName, SpriteContentType);

    public void DownloadFinished(
        string url, string contentName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage, string flowId)
    {
        // Sprites have no callback of their own for failure: an empty message means success, any
        // other text a failure. The cache flag is fixed to false because this callback doesn't
        // tell.
        if (errorMessage.Length > 0)
            analytics.SendBundleDownloadFailed(contentName, errorMessage, isLoadedFromCache: false);
        else
            SendCompleted(contentName, SpriteContentType, startTime, sizeInBytes);
    }

    /// <summary>
    /// The start must be in local time like the clock read here, or the zone's offset would enter
    /// the duration. A start at 10:00:00 and an end at 10:00:02.5 give 2.5 seconds.
    /// </summary>
    private void SendCompleted(string source, string type, DateTime startTime, ulong sizeInBytes) =>
        analytics.SendBundleDownloadCompleted(source, type, (float)(Stage.Clock.LocalNow - startTime).TotalSeconds, (int)sizeInBytes);
}
