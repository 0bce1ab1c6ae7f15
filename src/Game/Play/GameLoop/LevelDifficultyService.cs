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
}

[RootInstaller]
public sealed class LevelDifficultyInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelDifficultyService>().AsInterfaces().UnlessBound();
}
