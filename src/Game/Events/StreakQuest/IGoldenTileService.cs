using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

public enum CountType
{
    None = 0,
    Random = 1,
    Specific = 2,
}

/// <summary>How many golden tiles a level gets, and how they are placed.</summary>
public readonly record struct GoldenTileDataForLevel(CountType CountType, int GoldenTileCount);

/// <summary>
/// The golden tile quest, as levels and the lobby ask it. Points that a level earns wait in a queue, until the lobby or the
/// next start moves them into the present step. The answers given here are those of a game without a quest.
/// </summary>
public interface IGoldenTileService
{
    /// <summary>Chooses the kind of quest. Asked once, by the start.</summary>
    void Initialize() { }

    /// <summary>The level about to be played carries golden tiles.</summary>
    bool CheckShouldShowCurrentLevel() => false;

    bool IsActive() => false;

    /// <summary>Starts the quest that begins with the player, or starts it over when its time is up.</summary>
    void CheckStarted() { }

    /// <summary>Closes the present step and opens the next; the first follows the last.</summary>
    void CompleteCurrentGoldenTileQuestStep() { }

    /// <summary>-1 when no quest runs.</summary>
    int GetRemainingDurationAsSeconds() => 0;

    int GetCurrentGoldenTileQuestStepIndex() => 0;

    int GetCurrentStepTargetGoldenTileCount() => 0;

    RewardData GetCurrentGoldenTileQuestStepGiftData() => new(ChestType.None, []);

    /// <summary>These count before the gifts.</summary>
    GenericRewardsData? GetCurrentGoldenTileQuestStepGenericRewardsData() => null;

    void AddToGoldenTileQueue(int amount) { }

    int GetRemainingGoldenTileToCompleteStep() => 0;

    /// <summary>Pays at the start what was earned and not yet shown.</summary>
    void ClaimGoldenTileForGameStart() { }

    /// <summary>Moves points from the queue into the step; a negative amount moves them back.</summary>
    void GetFromGoldenTileQueue(int amount) { }

    /// <summary>The points in the present step.</summary>
    int GetGoldenTile() => 0;

    GoldenTileDataForLevel GetGoldenTileDataForLevel() => new(CountType.Random, 0);

    int GetGoldMeltingStep() => 0;

    /// <summary>1 when the present step is exactly full.</summary>
    int GetStatus() => 0;

    int GetGoldenTileQueue() => 0;

    int GetGoldenTileQuestStepsCount() => 0;

    int GetTotalCollectedGoldenTileCountInEvent() => 0;

    void ResetGoldenTileQueue() { }

    /// <summary>While it is set, a quest whose time is up does not end.</summary>
    void PreventQuestFinish(bool state) { }

    void SendGaeEventPointsGrantedStat(int amount) { }

    /// <summary>Starts the quest that is on, for a player who has just come far enough.</summary>
    void TryActivateGoldenTileOnFirstLevelToShow() { }

    /// <summary>Names the running quest in analytics.</summary>
    string GenerateEventId() => "";

    /// <summary>Describes the running quest for a report.</summary>
    OnlineGaeEvent CreateGaeEventStat(string action, string creativeTheme) =>
        new("GAE", "", action, 0, ServerClock.Current.Now, ServerClock.Current.Now, creativeTheme, 0, 0, 0, unlockLevel: null, "");

    string GenerateConfigurationId() => "";

    bool ShouldShowLockedGoldenTile() => false;

    /// <summary>The level from which the quest shows; none when there is no quest.</summary>
    int? GetFirstLevelToShow() => null;

    List<GoldenItemInLevel>? GetGoldenItemsDataForLevel() => null;
}

/// <summary>What the kind of quest adds in which wins in a row multiply the points.</summary>
public interface IStreakQuest
{
    bool IsStreakQuestActive();

    int GetStreakQuestMultiplier();

    int GetStreakQuestWinStreak();

    IReadOnlyList<int> GetStreakQuestMultipliers();

    int GetStreakQuestMultiplierIndex();

    IReadOnlyList<ImprovedGoldenTileQuestStep> GetStreakQuestStages() => [];

    /// <summary>False when the win does not count.</summary>
    bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned);

    void ResetStreakQuestMultiplier();

    /// <summary>Drops the step and all points.</summary>
    void ResetGoldenTileProgress() { }
}

/// <summary>The quest's bar in the lobby.</summary>
public interface IGoldenTileAnimationView
{
    bool IsFull();

    void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby);
}

/// <summary>The lobby shows the quest as locked.</summary>
public sealed class GoldenTileLockedStateShownSignal : Signal;
