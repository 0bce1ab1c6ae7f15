using System.Net;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.Levels.Sources;

/// <summary>Fetches boards from the backend's static files, at the paths that its list of levels names.</summary>
public sealed class LevelWebSource(
    HttpProxyFactory httpFactory,
    ConfigurationResolver configuration,
    IBackendConfiguration backend,
    ILevelStateService levelState,
    LevelDownloadReports reports,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger) : ILevelFileSource
{
    private readonly HttpProxy _http = httpFactory.Create(new() { Timeout = 10 });
    private readonly CancellationToken _end = shutdown.Token;

    public string? GetLevelAssetPath(int index) => GetLevelDataConfig(index).AssetPath;

    public async Task<string?> GetLevel(int index)
    {
        if (_end.IsCancellationRequested)
            return null;

        var (path, configurationName) = GetLevelDataConfig(index);
        if (path == null)
        {
            logger.Error($"Cannot get asset url for for level: {index}");
            return null;
        }

        var download = new LevelDownload(index, configurationName, Path.GetFileNameWithoutExtension(path));
        var start = Stage.Clock.Steady;
        reports.Started(download);
        try
        {
            var text = await _http.Get<string>(new Uri(new Uri(backend.StaticContentUrl()), path));
            if (_end.IsCancellationRequested)
                return null;
            reports.Completed(download, (float)(Stage.Clock.Steady - start).TotalSeconds);
            return text;
        }
        catch (BackendCommunicationException) when (_end.IsCancellationRequested)
        {
            // The game has ended, and the analytics with it.
            return null;
        }
        catch (BackendCommunicationException e)
        {
            var isTimeout = e.StatusCode is HttpStatusCode.RequestTimeout or HttpStatusCode.GatewayTimeout;
            reports.Failed(download, isTimeout ? "timeout" : $"{e.Message}, Detail: {e.Details}, StatusCode: {e.StatusCode}", e.StatusCode);
            return null;
        }
    }

    private (string? AssetPath, string? ConfigurationName) GetLevelDataConfig(int index)
    {
        var id = $"Level_{index}";
        if (levelState.SegmentedLevelsEnabled)
            return levelState.LevelStateData?.GetLevelData(id) ?? default;

        var boards = configuration.LevelDataModels?.LevelData.SelectMany(level => level.UniqTileBoardModels);
        return (boards?.FirstOrDefault(board => board.LevelId == id)?.AssetPath, "");
    }
}
