using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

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
public sealed class CalendricGoldenTileConfigData : ConfigurationData<CalendricGoldenTileConfigDataModel, CalendricGoldenTileConfigData>
{
    /// <summary>Puts the text of three sample quests on the clipboard.</summary>
    public static void GenerateMyString() => Clipboard.Text = Json.Write(new CalendricGoldenTileConfigDataModel
    {
        enabled = true, firstLevelToShow = 10, goldenTileQuests = [Sample("12:00", 10, 10, 20, 30), Sample("13:00", 2, 1, 2, 3), Sample("19:00", 3, 100, 200, 300)],
    });

    private static GoldenTileQuest Sample(string startTime, int hours, params int[] targets) => new()
    {
        startedDays = 4, startTime = startTime, targetQuestDuration = hours, goldMeltingStep = 4, levelFrequency = 2,
        goldenTileQuestSteps = [.. targets.Select(target => new GoldenTileQuestStep { targetGoldenTileCount = target, gifts = [new(target, 0, GiftType.Coin)] })],
    };
}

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
