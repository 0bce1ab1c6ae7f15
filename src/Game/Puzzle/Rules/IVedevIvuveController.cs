using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Starts and ends levels; between levels it has neither state nor layout.</summary>
public interface IVedevIvuveController
{
    VedevIvuveLevelState? CurrentLevelState { get; }
    VedevIvuveLevelLayout? CurrentLevelLayout { get; }

    /// <summary>What the level looks like; none between levels, nor for rules that run unseen.</summary>
    VedevIvuveLevelView? LevelView { get; }

    VedevIvuveCachedAnalyticsData? CurrentAnalyticsData { get; }

    /// <summary>Whether the running level was played before, and goes on where it was left.</summary>
    bool IsContinued { get; }

    /// <param name="former">The same level as it was played before; it goes on from there, or anew when it can't be repeated.</param>
    void StartLevel(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation, BoardJournal? former = null);

    void DeinitializeLevel();
}
