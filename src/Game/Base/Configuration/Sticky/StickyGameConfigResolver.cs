using System.Diagnostics;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.Sticky;

/// <summary>Fetches the player's events and stores them for their features.</summary>
public sealed class StickyGameConfigResolver(
    ILogger logger, IStickyConfigurationService service, IMetricsReporter metrics, ConfigurationSteps steps, IGameShutdownCancellationTokenProvider shutdown)
{
    private readonly CancellationToken _end = shutdown.Token;
    private int _level;

    /// <summary>Failures are logged; without an answer the features have no events.</summary>
    public async Task Run(int level)
    {
        _level = level;
        try
        {
            new UpdateResolvedStickyGameConfigDataCommand(steps).Execute(await DownloadAndParseStickyGameConfig());
        }
        catch (Exception e) when (!_end.IsCancellationRequested)
        {
            logger.Exception(e);
        }
    }

    public async Task<StickyGameConfig?> DownloadAndParseStickyGameConfig()
    {
        var timer = Stopwatch.StartNew();
        try
        {
            if (await service.GetStickyConfiguration(_level).WaitAsync(_end) is not { Length: > 0 } text)
                return null;

            var config = await Wait.OnWorker(() => Parse(text)).WaitAsync(_end);
            metrics.Send("client_sticky_game_config_parse_time", (float)timer.Elapsed.TotalSeconds, []);
            return config;
        }
        catch (Exception e) when (!_end.IsCancellationRequested)
        {
            logger.Error(e.Message);
            return null;
        }
    }

    internal static StickyGameConfig? Parse(string text) => Json.Read<StickyGameConfig>(text, GameConfigSections.Form);
}
