using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The colour of the pop-up's headline.</summary>
public enum PreBoosterHeaderState
{
    Default = 0,

    /// <summary>A player of the league.</summary>
    EGT = 1,
    SuperHard = 2,
    Hard = 3,
    Expert = 4,
}

/// <summary>What the pop-up says about the level's reward.</summary>
public enum PreBoosterPopUpLabelState
{
    RewardMultiplier = 0,
    Hard = 1,
    SuperHard = 2,
    HardRewardMultiplier = 3,
    SuperHardRewardMultiplier = 4,
    None = 5,
}

/// <summary>Decides how the pop-up before a level marks it.</summary>
public static class PreBoosterPopUpUIStateCalculator
{
    /// <summary>The hardest levels pay the same to everybody.</summary>
    public static bool ShouldShowRewardMultiplier(LevelDifficulty difficulty, bool hasMultiplier) =>
        hasMultiplier && difficulty is not (LevelDifficulty.Expert or LevelDifficulty.EGTEligible);

    public static PreBoosterPopUpLabelState CalculateLabelState(GameState gameState, bool hasMultiplier, LevelDifficulty difficulty)
    {
        if (gameState != GameState.NORMALSEQUENCE)
            return PreBoosterPopUpLabelState.None;
        var isDoubled = ShouldShowRewardMultiplier(difficulty, hasMultiplier);
        return difficulty switch
        {
            LevelDifficulty.Hard => isDoubled ? PreBoosterPopUpLabelState.HardRewardMultiplier : PreBoosterPopUpLabelState.Hard,
            LevelDifficulty.SuperHard => isDoubled ? PreBoosterPopUpLabelState.SuperHardRewardMultiplier : PreBoosterPopUpLabelState.SuperHard,
            _ => isDoubled ? PreBoosterPopUpLabelState.RewardMultiplier : PreBoosterPopUpLabelState.None,
        };
    }

    public static PreBoosterHeaderState CalculatePreBoosterHeaderState(GameState gameState, bool hasJoinedQiroMaster, LevelDifficulty difficulty) =>
        (gameState, difficulty) switch
        {
            (GameState.NORMALSEQUENCE, LevelDifficulty.Hard) => PreBoosterHeaderState.Hard,
            (GameState.NORMALSEQUENCE, LevelDifficulty.SuperHard) => PreBoosterHeaderState.SuperHard,
            (GameState.NORMALSEQUENCE, LevelDifficulty.Expert) => PreBoosterHeaderState.Expert,
            _ => hasJoinedQiroMaster ? PreBoosterHeaderState.EGT : PreBoosterHeaderState.Default,
        };
}
