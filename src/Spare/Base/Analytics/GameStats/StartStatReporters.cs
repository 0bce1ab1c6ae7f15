using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>One step of the start's funnel.</summary>
/// <param name="timeSinceStartup">Seconds.</param>
public sealed class StepStatReporter(string sessionId, int stepNo, float timeSinceStartup) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        dictionary["step"] = stepNo;
        dictionary["duration"] = timeSinceStartup;
        dictionary["session_id"] = sessionId;
    }
}

/// <summary>The range of levels in which the player stands.</summary>
public sealed class ProgressRangeStatReporter(int progressRange) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary) => dictionary[$"Level_{progressRange}"] = progressRange;
}

/// <summary>Sorts the player's progress into ranges.</summary>
public static class ProgressRangeStat
{
    /// <summary>The progress, rounded down to a multiple of the size.</summary>
    public static int CalculateProgressRange(int progressRangeSize) => Player.Progress / progressRangeSize * progressRangeSize;
}
