using Newtonsoft.Json;

namespace Oravine.Game.Play.Levels.Requests;

/// <summary>Where the player stands, told to the backend so that it can choose and balance the coming levels.</summary>
public sealed record RequestLevelPayloadData(
    [property: JsonProperty("progressionsLevel")] IReadOnlyList<LevelPayload> ProgressionsLevel,
    [property: JsonProperty("dlbParams")] DlbPayload DlbPayload,
    [property: JsonProperty("sessionStart")] bool SessionStart,
    [property: JsonProperty("regularLevelsCount")] int RegularLevelsCount,
    [property: JsonProperty("qiromasterLevelsCount")] int QiromasterLevelsCount);

public sealed record LevelPayload(
    [property: JsonProperty("progressionType")] string ProgressionType,
    [property: JsonProperty("levelIndex")] int LevelIndex);

/// <param name="LastActiveTime">Milliseconds since 1970.</param>
public sealed record DlbPayload(
    [property: JsonProperty("progressionType")] string ProgressionType,
    [property: JsonProperty("attemptNumber")] int AttemptNumber,
    [property: JsonProperty("lastActiveTime")] long LastActiveTime,
    [property: JsonProperty("levelStreak")] int LevelStreak,
    [property: JsonProperty("superboosterStreak")] int SuperboosterStreak,
    [property: JsonProperty("superboosterRequiredStreak")] int SuperboosterRequiredStreak);
