using Newtonsoft.Json;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.Timed;

/// <param name="LevelConfig">None for a level without a clock.</param>
public sealed record TimeBaseLevelRecoveryData(
    [property: JsonProperty("levelConfig")] TimeBaseLevelConfigData? LevelConfig,
    [property: JsonProperty("remainingTime")] float RemainingTime);

/// <summary>A restored level has the time that was left.</summary>
public sealed class TimeBaseLevelRecoveryStateHandler(TimeBaseLevelTimerController timer, ILevelRecoveryModeStateProvider recovery)
    : LevelRecoveryHandler<TimeBaseLevelRecoveryData>("TBL", recovery)
{
    protected override TimeBaseLevelRecoveryData Capture() => new(timer.Config, timer.RemainingTime);

    protected override void Restore(TimeBaseLevelRecoveryData saved)
    {
        if (saved.LevelConfig != null)
            timer.Resume(saved.RemainingTime);
    }
}
