namespace Oravine.Game.Events.StreakQuest;

/// <summary>Where the player stands in the quest for golden tiles, as reports tell it. Nobody answers while there is no quest.</summary>
public interface IGoldenTileQuestStanding
{
    int GetGoldenTileQuestStepsCount();

    int GetCurrentGoldenTileQuestStepIndex();

    int GetCurrentStepTargetGoldenTileCount();

    int GetStatus();

    int GetTotalCollectedGoldenTileCountInEvent();

    /// <summary>Whether wins in a row bring the points, instead of tiles.</summary>
    bool IsStreakQuestActive();

    int GetStreakQuestWinStreak();

    int GetStreakQuestMultiplierIndex();

    int GetStreakQuestMultiplier();

    string GenerateEventId();
}
