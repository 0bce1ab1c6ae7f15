using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The looks of the lobby's play button.</summary>
public enum PlayButtonLevelDifficultyState
{
    Default = 0,
    LevelHard = 1,
    LevelSuperHard = 2,
    LevelExpert = 3,
    QiroMasterHard = 4,
    QiroMasterSuperHard = 5,
    QiroMasterExpert = 6,
    EgtEligible = 7,
}

/// <summary>Chooses the play button's look for the level that comes next.</summary>
public static class LevelDifficultyPlayButtonStateCalculator
{
    public static PlayButtonLevelDifficultyState CalculatePlayButtonDifficultyState(bool hasJoinQiroMaster, bool isAllLevelsCompleted, LevelDifficulty levelDifficulty)
    {
        if (hasJoinQiroMaster)
            return GetPlayButtonStateForQiroMaster(levelDifficulty);
        return isAllLevelsCompleted ? PlayButtonLevelDifficultyState.Default : GetPlayButtonStateForLevel(levelDifficulty);
    }

    public static PlayButtonLevelDifficultyState GetPlayButtonStateForLevel(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => PlayButtonLevelDifficultyState.LevelHard,
        LevelDifficulty.SuperHard => PlayButtonLevelDifficultyState.LevelSuperHard,
        LevelDifficulty.Expert => PlayButtonLevelDifficultyState.LevelExpert,
        LevelDifficulty.EGTEligible => PlayButtonLevelDifficultyState.EgtEligible,
        _ => PlayButtonLevelDifficultyState.Default,
    };

    public static PlayButtonLevelDifficultyState GetPlayButtonStateForQiroMaster(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => PlayButtonLevelDifficultyState.QiroMasterHard,
        LevelDifficulty.SuperHard => PlayButtonLevelDifficultyState.QiroMasterSuperHard,
        LevelDifficulty.Expert => PlayButtonLevelDifficultyState.QiroMasterExpert,
        _ => PlayButtonLevelDifficultyState.Default,
    };
}
