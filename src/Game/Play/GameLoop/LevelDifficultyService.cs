using Oravine.Engine.Injection;
using Oravine.Engine.Storage;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The hard levels by their numbers, counted from 1: <c>content/settings/level-difficulty.json</c>.</summary>
public sealed record LevelDifficultyConfigDataModel
{
    public bool Enabled { get; init; }

    public IReadOnlySet<int> HardProgressList { get; init; } = new HashSet<int>();

    public IReadOnlySet<int> SuperHardProgressList { get; init; } = new HashSet<int>();

    /// <summary>The coins for a won hard level, where that is more than for any other.</summary>
    public int HardCoinGift { get; init; }

    public int SuperHardCoinGift { get; init; }
}

public sealed class LevelDifficultyService(IReadOnlyPlayerProgress progress) : ILevelDifficultyService
{
    private readonly LevelDifficultyConfigDataModel _levels = SettingsFile.Load<LevelDifficultyConfigDataModel>("level-difficulty");

    public LevelDifficulty GetLevelDifficultyForProgress()
    {
        var level = progress.Progress + 1;
        if (!_levels.Enabled)
            return LevelDifficulty.Normal;
        if (_levels.SuperHardProgressList.Contains(level))
            return LevelDifficulty.SuperHard;
        return _levels.HardProgressList.Contains(level) ? LevelDifficulty.Hard : LevelDifficulty.Normal;
    }

    public int GetRewardForLevel(int normalReward) => GetLevelDifficultyForProgress() switch
    {
        LevelDifficulty.Hard => Math.Max(normalReward, _levels.HardCoinGift),
        LevelDifficulty.SuperHard => Math.Max(normalReward, _levels.SuperHardCoinGift),
        _ => normalReward,
    };
}

[RootInstaller]
public sealed class LevelDifficultyInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelDifficultyService>().AsInterfaces().UnlessBound();
}
