using System.Globalization;
using System.Net;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Play.Levels.Sources;

/// <summary>One fetch of a board, as its reports name it.</summary>
public sealed record LevelDownload(int BoardId, string? ConfigurationName, string? AssetName);

/// <summary>Tells the analytics and the metrics how the fetching of boards goes.</summary>
public sealed class LevelDownloadReports(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, LevelMetricsService metrics)
    : AnalyticsServiceBase(sender, decorator)
{
    public void Started(LevelDownload download)
    {
        Create("level_download_started", download).Send();
        metrics.SendLevelDownloadingStarted(download.ConfigurationName);
    }

    public void Completed(LevelDownload download, float seconds)
    {
        Create("level_download_completed", download).AddParam("download_time", seconds).Send();
        metrics.SendLevelDownloadingCompleted(seconds, download.ConfigurationName);
    }

    public void Failed(LevelDownload download, string reason, HttpStatusCode status)
    {
        Create("level_download_failed", new(download.BoardId, null, null)).AddParam("reason", reason).Send();
        metrics.SendLevelDownloadingError($"{status}", download.ConfigurationName);
    }

    private IAnalyticsEvent Create(string name, LevelDownload download)
    {
        var id = download.BoardId.ToString(CultureInfo.InvariantCulture);
        return CreateEvent(name)
            .AddParam("configuration_origin", GlobalConfigurationSourceCreator.Instance?.GetConfigSourceStringByConfigName(download.ConfigurationName))
            .AddParam("source", id)
            .AddParam("level_id", id)
            .AddParam("configuration_name", download.ConfigurationName)
            .AddParam("asset_ref", download.AssetName);
    }
}
