using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Starts and ends levels; between levels it has neither state nor layout.</summary>
public interface IVedevIvuveController
{
    VedevIvuveLevelState? CurrentLevelState { get; }
    VedevIvuveLevelLayout? CurrentLevelLayout { get; }

    VedevIvuveCachedAnalyticsData? CurrentAnalyticsData { get; }

    void StartLevel(VedevIvuveLevelLayout layout, int levelId, bool playFtueMoveInAnimation);

    void DeinitializeLevel();
}
