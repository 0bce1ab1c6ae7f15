using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>What a month's days play.</summary>
public enum LevelAlgorithm
{
    NormalSequence = 0,
    DailyPuzzle = 1,

    /// <summary>Something is to be found.</summary>
    WhereisQuillo = 2,
}

/// <summary>A month of daily puzzles as the backend lists it. Times are the server's, in milliseconds.</summary>
public sealed class DailyPuzzleLiveOpData : IProgressLiveOpData
{
    public long StartDate { get; set; }

    /// <summary>Until then the month can be played.</summary>
    public long EndDate { get; set; }

    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    public string? Name { get; set; }

    /// <summary>From 1 to 12. The months are told apart by it.</summary>
    public int Month { get; set; }

    public int Year { get; set; }

    public GenericDailyPuzzleConfig? Config { get; set; }

    public string? SelectedLevelsAlgo { get; set; }

    /// <summary>Whether the month introduces itself.</summary>
    public bool Ftue { get; set; }

    public DailyPuzzleProgressStateData? State { get; set; }

    public int? Priority { get; set; }

    public string? ParentEventId { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    [JsonIgnore]
    public LevelAlgorithm LevelAlgorithm =>
        Enum.TryParse<LevelAlgorithm>(SelectedLevelsAlgo, out var algorithm) && Enum.IsDefined(algorithm) ? algorithm : LevelAlgorithm.NormalSequence;

    /// <summary>The won days at which the present milestone begins.</summary>
    [JsonIgnore]
    public int PreviousMilestoneWinCondition => State!.MissionIndex == 0 ? 0 : Config!.Missions![State.MissionIndex - 1].TargetPoint;

    /// <summary>The won days since the milestone before.</summary>
    [JsonIgnore]
    public int CurrentMilestoneProgress => State!.CurrentAmount - PreviousMilestoneWinCondition;

    public bool IsDayCompleted(int day) => State?.DynamicDataPerEvent.Contains(day) == true;
}

/// <summary>The days and the milestones of a month.</summary>
public sealed class GenericDailyPuzzleConfig : GenericProgressConfig
{
    /// <summary>One for each day, in the order of the days.</summary>
    public List<Level>? Levels { get; set; }

    /// <summary>The milestones in their order.</summary>
    public new List<Mission>? Missions
    {
        get;
        set
        {
            field = value;
            base.Missions = value?.ConvertAll(mission => new GenericProgressMission
            {
                MissionIndex = mission.MissionIndex, StartPoint = mission.StartPoint, TargetPoint = mission.TargetPoint, IsCheckpoint = mission.IsCheckpoint,
                Rewards = mission.RewardsV2,
            });
        }
    }

    /// <param name="day">Counted from 1.</param>
    public Level? GetDayConfiguration(int day) => Levels?.ElementAtOrDefault(day - 1);
}

/// <summary>What a day plays and pays.</summary>
public sealed class Level
{
    public int Day { get; set; }

    public List<LevelModel>? LevelModel { get; set; }

    /// <summary>Its seconds; 0 for a day without a countdown.</summary>
    public int Duration { get; set; }

    public GenericRewardsData? RewardsV2 { get; set; }
}

/// <summary>A board of a day.</summary>
public sealed class LevelModel
{
    /// <summary>The board's number as text.</summary>
    public string? LevelId { get; set; }

    public int Difficulty { get; set; }
}

/// <summary>A milestone: so many won days bring its rewards.</summary>
public sealed class Mission
{
    public GenericRewardsData? RewardsV2 { get; set; }

    public int StartPoint { get; set; }

    public int TargetPoint { get; set; }

    public bool IsCheckpoint { get; set; }

    public int MissionIndex { get; set; }
}
