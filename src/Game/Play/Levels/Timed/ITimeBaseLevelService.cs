using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Levels that are played against the clock.</summary>
public interface ITimeBaseLevelService
{
    /// <summary>Whether the running level has a clock.</summary>
    bool IsTimeBaseLevelActive { get; }

    /// <summary>Sets the clock of the level that begins. It runs from the player's first tap on; null is a level without one.</summary>
    void PrepareLevel(TimeBaseLevelConfigData? config);

    /// <summary>What playing on after the given number of times grants; the last offer holds for all later ones.</summary>
    AreYouSureOutOfTimeData GetOutOfTimeData(int reviveCount);
}

/// <param name="Duration">Seconds for the board.</param>
/// <param name="EndTimeIndication">So many seconds before the end the clock begins to warn.</param>
public sealed record TimeBaseLevelConfigData(int Duration, int EndTimeIndication, bool DisableAlert = false)
{
    private const int LowerDurationForOverrideBlinking = 50;

    /// <summary>None for a board without a time.</summary>
    public static TimeBaseLevelConfigData? Of(int duration) =>
        duration > 0 ? new(duration, duration < LowerDurationForOverrideBlinking ? 10 : 30) : null;
}

/// <summary>The clock began to run, and why.</summary>
public sealed class TimeBaseLevelTimeStartedSignal : Signal<string>;

/// <summary>The clock stands still, and why.</summary>
public sealed class TimeBaseLevelTimeStoppedSignal : Signal<string>;

/// <summary>There is no time left. Told again only when some was added and has run out too.</summary>
public sealed class TimeBaseLevelTimeIsUpSignal : Signal;

/// <summary>Playing on has brought so many seconds.</summary>
public sealed class TimeBaseLevelOutOfTimeReviveSignal : Signal<int>;

/// <summary>The player left the window, and the settings have opened to hold the level up.</summary>
public sealed class TimeBaseLevelPausePopUpOpenedSignal : Signal;

public sealed class TimeBaseLevelPausePopUpClosedSignal : Signal;

/// <summary>The player goes on from the pause pop-up.</summary>
public sealed class TimeBaseLevelContinueClickedSignal : Signal;

/// <summary>The lesson of this id has begun.</summary>
public sealed class TimeBaseLevelTutorialStartedSignal : Signal<string>;

public sealed class TimeBaseLevelTutorialCompletedSignal : Signal<string>;
