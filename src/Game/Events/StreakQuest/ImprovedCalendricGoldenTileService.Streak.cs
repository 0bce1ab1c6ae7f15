using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Sections;

namespace Oravine.Game.Events.StreakQuest;

// The quest in which wins in a row multiply the points.
public sealed partial class ImprovedCalendricGoldenTileService : IStreakQuest
{
    private readonly HashSet<string> _unreadable = [];

    private List<int>? ConfiguredMultipliers => (_activeQuest ?? OpenEvent)?.goldenTileQuest?.streakQuest?.multipliers;

    public bool IsStreakQuestActive() =>
        _activeQuest?.goldenTileQuest is { streakQuest.enabled: true } && IsActive() && Steps is { Count: > 0 } steps && steps.All(step => step.Target > 0);

    public int GetStreakQuestMultiplier() => StreakQuestRules.GetMultiplier(ConfiguredMultipliers, Model.streakQuestMultiplierIndex);

    public int GetStreakQuestWinStreak() => Model.streakQuestWinStreak;

    public IReadOnlyList<int> GetStreakQuestMultipliers() => StreakQuestRules.GetMultipliers(ConfiguredMultipliers);

    public int GetStreakQuestMultiplierIndex() => Math.Clamp(Model.streakQuestMultiplierIndex, 0, GetStreakQuestMultipliers().Count - 1);

    public IReadOnlyList<ImprovedGoldenTileQuestStep> GetStreakQuestStages() => IsStreakQuestActive() ? StepsOf(_activeQuest) : [];

    public bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned)
    {
        earned = 0;
        if (!IsStreakQuestActive())
            return false;
        var factor = LevelDifficultyMultipliers.GetMultiplier(configuration.AdminConfiguration?.Multipliers, "gae", "attempt_win", difficulty);
        if (!StreakQuestRules.TryRecordWin(Model, ConfiguredMultipliers, levelId, factor, out earned))
            return false;
        Save();
        SendGaeEventPointsGrantedStat(earned);
        return true;
    }

    public void ResetStreakQuestMultiplier()
    {
        if (!IsStreakQuestActive())
            return;
        StreakQuestRules.ResetStreak(Model);
        Save();
    }

    public void ResetGoldenTileProgress()
    {
        DropProgress();
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }
}
