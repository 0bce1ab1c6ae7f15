using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.GameLoop;

public sealed class LevelDifficultyService(IReadOnlyPlayerProgress progress, IExpertLevelsService expertLevels, IGameStateManager? gameState = null)
    : ILevelDifficultyService
{
    private static LevelDifficultyConfigDataModel Levels => LevelDifficultyConfigData.Instance.model;

    public LevelDifficulty GetLevelDifficultyForProgress()
    {
        if (gameState?.GameState == GameState.DAILYQUEST)
            return LevelDifficulty.Normal;
        return expertLevels.IsExpertLevel(expertLevels.GetCurrentProgress()) ? LevelDifficulty.Expert : DifficultyAt(progress.Progress);
    }

    /// <summary>The difficulty of the level that a player of this progress has come to.</summary>
    public static LevelDifficulty DifficultyAt(int progress)
    {
        var level = progress + 1;
        if (!Levels.enabled)
            return LevelDifficulty.Normal;
        if (Levels.superHardProgressList.Contains(level))
            return LevelDifficulty.SuperHard;
        return Levels.hardProgressList.Contains(level) ? LevelDifficulty.Hard : LevelDifficulty.Normal;
    }

    public int GetRewardForLevel(int normalReward) => GetLevelDifficultyForProgress() switch
    {
        LevelDifficulty.Hard => Math.Max(normalReward, Levels.hardCoinGift),
        LevelDifficulty.SuperHard => Math.Max(normalReward, Levels.superHardCoinGift),
        _ => normalReward,
    };
}

[RootInstaller]
public sealed class LevelDifficultyInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelDifficultyService>().AsInterfaces().UnlessBound();
}
