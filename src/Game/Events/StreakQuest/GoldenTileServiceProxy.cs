using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Hands every question to the kind of quest that runs. Those about the streak get a neutral answer from the other kinds.</summary>
public sealed class GoldenTileServiceProxy : IGoldenTileService, IStreakQuest
{
    public IGoldenTileService Implementation { get; set; } = new DisabledGoldenTileService();

    private IStreakQuest? Streak => Implementation as IStreakQuest;

    public bool CheckShouldShowCurrentLevel() => Implementation.CheckShouldShowCurrentLevel();

    public bool IsActive() => Implementation.IsActive();

    public int GetRemainingDurationAsSeconds() => Implementation.GetRemainingDurationAsSeconds();

    public int? GetFirstLevelToShow() => Implementation.GetFirstLevelToShow();

    public int GetCurrentGoldenTileQuestStepIndex() => Implementation.GetCurrentGoldenTileQuestStepIndex();

    public int GetGoldenTileQuestStepsCount() => Implementation.GetGoldenTileQuestStepsCount();

    public int GetCurrentStepTargetGoldenTileCount() => Implementation.GetCurrentStepTargetGoldenTileCount();

    public int GetStatus() => Implementation.GetStatus();

    public int GetTotalCollectedGoldenTileCountInEvent() => Implementation.GetTotalCollectedGoldenTileCountInEvent();

    public void AddToGoldenTileQueue(int amount) => Implementation.AddToGoldenTileQueue(amount);

    public void PreventQuestFinish(bool state) => Implementation.PreventQuestFinish(state);

    public void SendGaeEventPointsGrantedStat(int amount) => Implementation.SendGaeEventPointsGrantedStat(amount);

    public string GenerateEventId() => Implementation.GenerateEventId();

    public OnlineGaeEvent? CreateGaeEventStat(string action, string creativeTheme) => Implementation.CreateGaeEventStat(action, creativeTheme);

    public bool IsStreakQuestActive() => Streak?.IsStreakQuestActive() == true;

    public int GetStreakQuestMultiplier() => Streak?.GetStreakQuestMultiplier() ?? 1;

    public int GetStreakQuestWinStreak() => Streak?.GetStreakQuestWinStreak() ?? 0;

    public IReadOnlyList<int> GetStreakQuestMultipliers() => Streak?.GetStreakQuestMultipliers() ?? [];

    public int GetStreakQuestMultiplierIndex() => Streak?.GetStreakQuestMultiplierIndex() ?? 0;

    public bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned)
    {
        earned = 0;
        return Streak?.RegisterStreakQuestWin(levelId, difficulty, out earned) == true;
    }

    public void ResetStreakQuestMultiplier() => Streak?.ResetStreakQuestMultiplier();
}

/// <summary>No quest runs.</summary>
public sealed class DisabledGoldenTileService : IGoldenTileService
{
    public bool CheckShouldShowCurrentLevel() => false;

    public bool IsActive() => false;

    public int GetRemainingDurationAsSeconds() => 0;

    public int? GetFirstLevelToShow() => null;

    public int GetCurrentGoldenTileQuestStepIndex() => 0;

    public int GetGoldenTileQuestStepsCount() => 0;

    public int GetCurrentStepTargetGoldenTileCount() => 0;

    public int GetStatus() => 0;

    public int GetTotalCollectedGoldenTileCountInEvent() => 0;

    public void AddToGoldenTileQueue(int amount) { }

    public void PreventQuestFinish(bool state) { }

    public void SendGaeEventPointsGrantedStat(int amount) { }

    public string GenerateEventId() => "";

    public OnlineGaeEvent? CreateGaeEventStat(string action, string creativeTheme) => null;
}

[RootInstaller]
public sealed class GoldenTileServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GoldenTileServiceProxy>().AsInterfacesAndSelf();
}
