using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>Sends "level_event" for each step of an attempt.</summary>
public interface ILevelEventReporter
{
    void SendLevelEventStat(LevelStatus status, IReadOnlyDictionary<string, object?> extraParams);
}

public sealed class LevelEventReporter(
    Lazy<IVedevIvuveController> puzzle,
    ILevelStateService levelState,
    IDlbAnalyticsProvider balancing,
    ITimeBaseLevelAnalyticsService timedLevels,
    NormalSequenceFields normalSequence,
    Lazy<ILevelEventDecorator[]> features,
    IGameStateManager gameState,
    IPlayerState player,
    IConfigDefaultsService config,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), ILevelEventReporter
{
    public void SendLevelEventStat(LevelStatus status, IReadOnlyDictionary<string, object?> extraParams)
    {
        var isDownloaded = gameState.GameState == GameState.NORMALSEQUENCE && config.GetToggle("ota_levels_on", false);
        var report = CreateEvent("level_event")
            .AddParam("status", (int)status)
            .AddParam("configuration_name", levelState.GetCurrentLevelConfigurationName());
        PuzzleFields.Add(report, puzzle.Value, isStart: status == LevelStatus.Start);
        AddCooldowns(report);
        if (status == LevelStatus.Start)
            report.AddParam("creative", puzzle.Value.LevelView?.BackgroundCreative ?? "default");
        else
            report.AddParam("duration", puzzle.Value.CurrentLevelState?.GameplayTimeElapsed ?? 0);
        report
            .AddParams(extraParams)
            .AddParam("coins_spent", LevelManager.Instance?.LevelController.GetTotalSpentCoinAmount() ?? 0)
            .AddParamIfNotNull("round_progress", player.Round >= 0 ? player.Round : null)
            .AddParam("game_state", gameState.GameState)
            .AddParam("configuration_origin", isDownloaded ? "admin" : "firebase")
            .AddParam("level_source", isDownloaded ? "ota" : "local")
            .AddParams(balancing.AnalyticsData);
        if (gameState.GameState == GameState.NORMALSEQUENCE)
            normalSequence.Add(report, status);
        if (status is not (LevelStatus.Success or LevelStatus.Start or LevelStatus.Restart))
            report.AddParam("reason", gameState.FailReason);
        if (status == LevelStatus.Success)
            report.AddParam("stars_collected", 1);
        timedLevels.DecorateEvent(report);
        foreach (var feature in features.Value)
            feature.DecorateLevelEvent(report, status);
        report.Send(flushImmediately: true);
    }

    private void AddCooldowns(IAnalyticsEvent report) => report
        .AddParam("click_cooldown_enabled", config.GetToggle("shooters_click_cooldown_enabled", false))
        .AddParam("click_cooldown_only_connected", config.GetToggle("shooters_click_cooldown_only_connected", false))
        .AddParam("click_cooldown_ms", config.GetClientDefault("shooters_click_cooldown_ms", 116))
        .AddParam("skateboard_return_delay_enabled", config.GetToggle("skateboard_return_delay_enabled", false))
        .AddParam("skateboard_return_delay_ms", config.GetClientDefault("skateboard_return_delay_ms", 140));
}

[RootInstaller]
public sealed class LevelEventInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelEventReporter>().AsInterfaces();
}
