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

    /// <summary>The streak quest multiplies its points.</summary>
    Gae = 6,
}

/// <summary>Decides how the pop-up before a level marks it.</summary>
public static class PreBoosterPopUpUIStateCalculator
{
    /// <summary>The hardest levels pay the same to everybody.</summary>
    public static bool ShouldShowRewardMultiplier(LevelDifficulty difficulty, bool hasMultiplier) =>
        hasMultiplier && difficulty is not (LevelDifficulty.Expert or LevelDifficulty.EGTEligible);

    public static PreBoosterPopUpLabelState CalculateLabelState(GameState gameState, bool hasMultiplier, LevelDifficulty difficulty, bool showGaeTag) =>
        gameState != GameState.NORMALSEQUENCE ? PreBoosterPopUpLabelState.None
        : showGaeTag ? PreBoosterPopUpLabelState.Gae
        : ShouldShowRewardMultiplier(difficulty, hasMultiplier) ? GetLabelStateWithRewardMultiplier(difficulty)
        : GetLabelStateWithoutRewardMultiplier(difficulty);

    public static PreBoosterPopUpLabelState GetLabelStateWithRewardMultiplier(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => PreBoosterPopUpLabelState.HardRewardMultiplier,
        LevelDifficulty.SuperHard => PreBoosterPopUpLabelState.SuperHardRewardMultiplier,
        _ => PreBoosterPopUpLabelState.RewardMultiplier,
    };

    public static PreBoosterPopUpLabelState GetLabelStateWithoutRewardMultiplier(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => PreBoosterPopUpLabelState.Hard,
        LevelDifficulty.SuperHard => PreBoosterPopUpLabelState.SuperHard,
        _ => PreBoosterPopUpLabelState.None,
    };

    public static PreBoosterHeaderState CalculatePreBoosterHeaderState(GameState gameState, bool hasJoinedQiroMaster, LevelDifficulty difficulty)
    {
        var plain = hasJoinedQiroMaster ? PreBoosterHeaderState.EGT : PreBoosterHeaderState.Default;
        return gameState == GameState.NORMALSEQUENCE ? GetHeaderStateForDifficulty(difficulty, plain) : plain;
    }

    public static PreBoosterHeaderState GetHeaderStateForDifficulty(LevelDifficulty difficulty, PreBoosterHeaderState fallback) => difficulty switch
    {
        LevelDifficulty.Hard => PreBoosterHeaderState.Hard,
        LevelDifficulty.SuperHard => PreBoosterHeaderState.SuperHard,
        LevelDifficulty.Expert => PreBoosterHeaderState.Expert,
        _ => fallback,
    };
}
