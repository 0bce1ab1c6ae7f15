using Newtonsoft.Json;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.StreakQuest;

public sealed class ImprovedCalendricGoldenTileConfigDataModel : DataModel
{
    public List<ImprovedGoldenTileQuestEvent> improvedGoldenTileQuestEvents = [];
}

/// <summary>The events with golden tiles that are known.</summary>
public sealed class ImprovedCalendricGoldenTileConfigData
    : ConfigurationData<ImprovedCalendricGoldenTileConfigDataModel, ImprovedCalendricGoldenTileConfigData>
{
    public static void InitializeConfig(List<ImprovedGoldenTileQuestEvent> events)
    {
        events.ForEach(configured => StreakQuestDefaults.ApplyMissingValues(configured, ServerClock.Current.UtcNow));
        InitializeConfig(new ImprovedCalendricGoldenTileConfigDataModel { improvedGoldenTileQuestEvents = events });
    }
}

public sealed class ImprovedCalendricGoldenTileDataModel : DataModel, IGoldenTileProgress
{
    // Milliseconds since 1970.
    public long startTimeStamp;
    public long endTimeStamp;

    public string segment = "";
    public ImprovedGoldenTileQuestStep? activeStep;
    public int currentStepStreak;
    public int goldenTileQueue;
    public int goldenTile;
    public int totalCollectedGoldenTileCountInEvent;
    public int streakQuestMultiplierIndex;
    public bool streakQuestHasLastWonLevel;
    public int streakQuestLastWonLevel;
    public int streakQuestWinStreak;
    [RemoteDataIgnore] public string? configurationName;

    /// <summary>Tells one step from the next, which may look the same.</summary>
    [JsonIgnore, RemoteDataIgnore] public int activeStepChangeCounter;

    int IGoldenTileProgress.Queue { get => goldenTileQueue; set => goldenTileQueue = value; }

    int IGoldenTileProgress.Points { get => goldenTile; set => goldenTile = value; }

    int IGoldenTileProgress.Total { get => totalCollectedGoldenTileCountInEvent; set => totalCollectedGoldenTileCountInEvent = value; }

    int IGoldenTileProgress.StepsDone { get => currentStepStreak; set => currentStepStreak = value; }

    public void SetActiveStep(ImprovedGoldenTileQuestStep? step)
    {
        activeStep = step;
        activeStepChangeCounter++;
    }
}

/// <summary>How far the player is in the one that runs.</summary>
public sealed class ImprovedCalendricGoldenTileData : CloudSavedData<ImprovedCalendricGoldenTileDataModel, ImprovedCalendricGoldenTileData>;
