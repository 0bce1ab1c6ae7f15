using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Tells of a level that brings more than others: because it is hard, or because rewards are multiplied now.</summary>
public sealed class PreBoosterPopUpLabelController(PreBoosterPopUpLabelView view) : Component
{
    private ILevelDifficultyService _difficulty = null!;
    private IRewardMultiplierService _multiplier = null!;
    private IStreakQuest _streakQuest = null!;
    private IConfigDefaultsService _toggles = null!;
    private IReadOnlyConfigurationResolver _configuration = null!;

    [Inject]
    public void Inject(
        ILevelDifficultyService difficulty, IRewardMultiplierService multiplier, IStreakQuest streakQuest, IConfigDefaultsService toggles,
        IReadOnlyConfigurationResolver configuration) =>
        (_difficulty, _multiplier, _streakQuest, _toggles, _configuration) = (difficulty, multiplier, streakQuest, toggles, configuration);

    public void Activate(GameState gameState)
    {
        var difficulty = _difficulty.GetLevelDifficultyForProgress();
        var showGaeTag = _toggles.GetToggle("vi_prelevel_display_tag", false) && _streakQuest.IsStreakQuestActive();
        ActivateLabelAccordingToState(
            PreBoosterPopUpUIStateCalculator.CalculateLabelState(gameState, _multiplier.TryGetRemainingSeconds(out _), difficulty, showGaeTag), difficulty);
    }

    public void ActivateLabelAccordingToState(PreBoosterPopUpLabelState state, LevelDifficulty difficulty)
    {
        view.DeactivateAll();
        switch (state)
        {
            case PreBoosterPopUpLabelState.RewardMultiplier:
                view.ActivateRewardMultiplier();
                break;
            case PreBoosterPopUpLabelState.Hard or PreBoosterPopUpLabelState.HardRewardMultiplier:
                view.ActivateLevelDifficultyView(_difficulty.GetHardLevelRewardAmount(), LevelDifficulty.Hard);
                break;
            case PreBoosterPopUpLabelState.SuperHard or PreBoosterPopUpLabelState.SuperHardRewardMultiplier:
                view.ActivateLevelDifficultyView(_difficulty.GetSuperHardLevelRewardAmount(), LevelDifficulty.SuperHard);
                break;
            case PreBoosterPopUpLabelState.Gae:
                view.ActivateGae((long)_streakQuest.GetStreakQuestMultiplier()
                    * LevelDifficultyMultipliers.GetMultiplier(_configuration.AdminConfiguration?.Multipliers, "gae", "attempt_win", difficulty));
                break;
        }
    }
}
