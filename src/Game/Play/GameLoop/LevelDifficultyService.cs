using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

public sealed class LevelDifficultyService(IReadOnlyPlayerProgress progress, IGameStateManager? gameState = null) : ILevelDifficultyService
{
    private static LevelDifficultyConfigDataModel Levels => LevelDifficultyConfigData.Instance.model;

    public LevelDifficulty GetLevelDifficultyForProgress() =>
        gameState?.GameState == GameState.DAILYQUEST ? LevelDifficulty.Normal : DifficultyAt(progress.Progress);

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
