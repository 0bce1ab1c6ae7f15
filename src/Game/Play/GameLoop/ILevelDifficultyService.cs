using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Knows how hard the player's level is.</summary>
public interface ILevelDifficultyDataService
{
    /// <summary>The level that is being played, or in the lobby the next one.</summary>
    LevelDifficulty GetLevelDifficultyForProgress();
}

/// <summary>Knows how hard levels are, and what they pay. Progress counts from 0; in the league it is the round.</summary>
public interface ILevelDifficultyService : ILevelDifficultyDataService
{
    LevelDifficulty GetLevelDifficulty(int progress);

    /// <summary>The level that was just won: ask after the progress has moved on.</summary>
    LevelDifficulty GetLevelDifficultyForProgressForLevelWin();

    /// <summary>What the lists say, as if there were no expert levels and no end of the content.</summary>
    LevelDifficulty GetFallbackLevelDifficulty(int progress);

    int GetHardLevelRewardAmount();

    int GetSuperHardLevelRewardAmount();

    /// <summary>The coins for winning the player's level: ask before the progress moves on.</summary>
    int GetRewardForLevel();

    void SetIQiroMasterProgress(IQiroMasterProgressService progressService);
}
