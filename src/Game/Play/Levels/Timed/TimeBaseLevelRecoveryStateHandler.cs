using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>A timed level's share of a snapshot.</summary>
public sealed record TimeBaseLevelRecoveryData(
    [property: JsonProperty("levelConfig")] TimeBaseLevelConfigData? LevelConfig,
    [property: JsonProperty("remainingTime")] float RemainingTime);

/// <summary>Puts the time that is left into each snapshot of a timed level.</summary>
public sealed class TimeBaseLevelRecoveryStateHandler(ITimeBaseLevelDataController data, ITimeBaseLevelActivationProvider activation)
    : ILevelRecoveryStateCustomData
{
    public string LevelRecoveryDomain => TimeBaseLevelConst.TimeBaseLevelRecoveryDomain;

    // The configuration outlives its level; saved with a later one, it would read as a clock that has run out.
    public JToken? Serialize() =>
        activation.IsTimeBaseLevelActive ? JToken.FromObject(new TimeBaseLevelRecoveryData(data.GetCurrentLevelConfigData(), data.GetRemainingTime())) : null;
}
