using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The golden tile quest, as levels and the lobby ask it.</summary>
public interface IGoldenTileService
{
    /// <summary>The level about to be played carries golden tiles.</summary>
    bool CheckShouldShowCurrentLevel();

    bool IsActive();

    int GetRemainingDurationAsSeconds();

    /// <summary>The level from which the quest shows; none when there is no quest.</summary>
    int? GetFirstLevelToShow();

    int GetCurrentGoldenTileQuestStepIndex();

    int GetGoldenTileQuestStepsCount();

    int GetCurrentStepTargetGoldenTileCount();

    int GetStatus();

    int GetTotalCollectedGoldenTileCountInEvent();

    void AddToGoldenTileQueue(int amount);

    /// <summary>While it is set, a quest whose time is up does not end.</summary>
    void PreventQuestFinish(bool state);

    void SendGaeEventPointsGrantedStat(int amount);

    /// <summary>Names the running quest in analytics.</summary>
    string GenerateEventId();

    /// <summary>Describes the running quest for a report; none while no quest runs.</summary>
    OnlineGaeEvent? CreateGaeEventStat(string action, string creativeTheme);
}

/// <summary>What the kind of quest adds in which wins in a row multiply the points.</summary>
public interface IStreakQuest
{
    bool IsStreakQuestActive();

    int GetStreakQuestMultiplier();

    int GetStreakQuestWinStreak();

    IReadOnlyList<int> GetStreakQuestMultipliers();

    int GetStreakQuestMultiplierIndex();

    /// <summary>False when the win does not count.</summary>
    bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned);

    void ResetStreakQuestMultiplier();
}

/// <summary>The quest's bar in the lobby.</summary>
public interface IGoldenTileAnimationView
{
    bool IsFull();

    void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby);
}

/// <summary>The lobby shows the quest as locked.</summary>
public sealed class GoldenTileLockedStateShownSignal : Signal;
