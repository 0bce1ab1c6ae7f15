using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>Measures how boards arrive, and whether they are there when the player wants to play.</summary>
public sealed class LevelMetricsService(IMetricsReporter metrics)
{
    private const string Download = "level_download";

    public void SendLevelDownloadingStarted(string? configurationName) => metrics.Send(Download, [new("type", "started"), new("source", configurationName)]);

    public void SendLevelDownloadingCompleted(float seconds, string? configurationName) =>
        metrics.Send(Download, seconds, [new("type", "finished"), new("source", configurationName)]);

    public void SendLevelDownloadingError(string error, string? configurationName) =>
        metrics.Send(Download, [new("type", "failed"), new("reason", error), new("source", configurationName)]);

    public void SendLevelClick(bool isLoaded, bool hasJoinedLeague) =>
        metrics.Send("level_click", [new("type", isLoaded ? "loaded" : "notLoaded"), new("source", hasJoinedLeague ? "qiromasters" : "regular")]);
}
