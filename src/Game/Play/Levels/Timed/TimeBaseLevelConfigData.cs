using Newtonsoft.Json;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The time of one board.</summary>
/// <param name="Duration">Seconds for the board.</param>
/// <param name="EndTimeIndication">So many seconds before the end the clock begins to warn.</param>
[method: JsonConstructor]
public sealed record TimeBaseLevelConfigData(
    [property: JsonProperty("duration")] int Duration,
    [property: JsonProperty("endTimeIndication")] int EndTimeIndication,
    bool DisableAlert = false)
{
    private const int LongAlertSeconds = 30;

    /// <summary>A short level warns later than a long one.</summary>
    public TimeBaseLevelConfigData(int duration)
        : this(duration, duration < TimeBaseLevelConst.LowerDurationForOverrideBlinking ? TimeBaseLevelConst.DefaultOverrideBlinkingDuration : LongAlertSeconds)
    {
    }
}

/// <summary>The numbers and names of timed levels.</summary>
public static class TimeBaseLevelConst
{
    public const string TimeBaseLevelRecoveryDomain = "TBL";

    /// <summary>At or below so many seconds the time is up.</summary>
    public const float TimeBaseLevelTimerTolerance = 0.001f;

    public const int LowerDurationForOverrideBlinking = 50;
    public const int DefaultOverrideBlinkingDuration = 10;
}
