using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.LiveOps.Schedules;

namespace Oravine.Game.Events.StreakQuest;

public sealed class CalendricGoldenTileConfigDataModel : DataModel
{
    public bool enabled;
    public int firstLevelToShow;
    public List<GoldenTileQuest> goldenTileQuests = [];
}

/// <summary>A quest that comes every week.</summary>
public sealed class GoldenTileQuest
{
    /// <summary>The weekday, from Sunday, which is 0.</summary>
    public int startedDays;

    /// <summary>The time of day in UTC, such as "12:00".</summary>
    public string startTime = "";

    /// <summary>Hours.</summary>
    public int targetQuestDuration;

    public int goldMeltingStep;
    public bool shouldMeltGoldenTileIfClickedTileIsGolden;
    public int levelFrequency;
    public List<GoldenTileQuestStep> goldenTileQuestSteps = [];
}

/// <summary>The weekly quests for golden tiles.</summary>
public sealed class CalendricGoldenTileConfigData : ConfigurationData<CalendricGoldenTileConfigDataModel, CalendricGoldenTileConfigData>;

public sealed class CalendricGoldenTileDataModel : DataModel, IGoldenTileProgress
{
    /// <summary>The quest that runs, as it was when it began.</summary>
    public GoldenTileQuest? activeQuest;

    public WeeklySchedule? activeSchedule;
    public GoldenTileQuestStep? activeStep;
    public int currentStepStreak;
    public DateTime startDateTime;
    public DateTime endDateTime;
    public int goldenTileQueue;
    public int goldenTile;
    public int totalCollectedGoldenTileCountInEvent;

    int IGoldenTileProgress.Queue { get => goldenTileQueue; set => goldenTileQueue = value; }

    int IGoldenTileProgress.Points { get => goldenTile; set => goldenTile = value; }

    int IGoldenTileProgress.Total { get => totalCollectedGoldenTileCountInEvent; set => totalCollectedGoldenTileCountInEvent = value; }

    int IGoldenTileProgress.StepsDone { get => currentStepStreak; set => currentStepStreak = value; }
}

/// <summary>How far the player is in the one that runs.</summary>
public sealed class CalendricGoldenTileData : CloudSavedData<CalendricGoldenTileDataModel, CalendricGoldenTileData>;
