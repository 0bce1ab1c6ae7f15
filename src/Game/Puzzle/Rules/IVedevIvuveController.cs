using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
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

    void StartLevel(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation);

    void DeinitializeLevel();
}
