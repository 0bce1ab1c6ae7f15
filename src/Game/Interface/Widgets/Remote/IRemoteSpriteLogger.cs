namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Hears of the downloads of streamed pictures: each attempt is started and finished.</summary>
public interface IRemoteSpriteLogger
{
    void DownloadStarted(string url, string contentName, int retryCount, string flowId);

    /// <summary>The error message is empty after a success.</summary>
    void DownloadFinished(string url, string contentName, ulong sizeInBytes, int retryCount, DateTime startTime, float startTimeInSeconds, string errorMessage, string flowId);
}
