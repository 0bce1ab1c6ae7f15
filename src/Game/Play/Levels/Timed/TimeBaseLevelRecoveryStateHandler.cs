using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>A timed level's share of a snapshot.</summary>
/// <param name="BoardTime">For how long the shooters had moved when the snapshot was taken.</param>
public sealed record TimeBaseLevelRecoveryData(
    [property: JsonProperty("levelConfig")] TimeBaseLevelConfigData? LevelConfig,
    [property: JsonProperty("remainingTime")] float RemainingTime,
    [property: JsonProperty("boardTime")] float BoardTime = 0)
{
    /// <summary>All of the time is left: the clock has not been started.</summary>
    [JsonIgnore] public bool IsUntouched => LevelConfig != null && RemainingTime >= LevelConfig.Duration - TimeBaseLevelConst.TimeBaseLevelTimerTolerance;
}

/// <summary>Puts the time that is left into each snapshot of a timed level.</summary>
public sealed class TimeBaseLevelRecoveryStateHandler(
    ITimeBaseLevelDataController data, ITimeBaseLevelActivationProvider activation, BoardClock board)
    : ILevelRecoveryStateCustomData
{
    public string LevelRecoveryDomain => TimeBaseLevelConst.TimeBaseLevelRecoveryDomain;

    // The configuration outlives its level; saved with a later one, it would read as a clock that has run out.
    public JToken? Serialize() =>
        activation.IsTimeBaseLevelActive ? JToken.FromObject(new TimeBaseLevelRecoveryData(data.GetCurrentLevelConfigData(), data.GetRemainingTime(), board.Movement.Time)) : null;
}
