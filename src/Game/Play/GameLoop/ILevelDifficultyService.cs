using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Knows how hard levels are.</summary>
public interface ILevelDifficultyService
{
    /// <summary>The difficulty of the level that the player has come to.</summary>
    LevelDifficulty GetLevelDifficultyForProgress();

    /// <summary>The coins for winning that level; at least those for any other.</summary>
    int GetRewardForLevel(int normalReward);
}
