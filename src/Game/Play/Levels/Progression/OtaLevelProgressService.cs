using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels.Progression;

/// <summary>The levels as the backend lists them.</summary>
public sealed class OtaLevelProgressService : LevelProgression, ILevelProgressService, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly ILevelStateService _levelState;
    private readonly IExpertLevelsService _expertLevels;
    private readonly IPlayerProgress _player;
    private (int Index, LevelConfig? Config, bool IsLeague) _currentLevel;

    public OtaLevelProgressService(
        ILevelStateService levelState,
        IExpertLevelsService expertLevels,
        IPlayerProgress player,
        ILevelAttemptNumberService attempts,
        DailyLevels dailyLevels,
        ITestOptionsService testOptions,
        IQiroMasterProgressService league) : base(player, attempts, dailyLevels, testOptions, league)
    {
        (_levelState, _expertLevels, _player) = (levelState, expertLevels, player);
        _subscriptions
            .On<LevelProgressSaveCurrentLevelSignal>(PinCurrentLevel)
            .On<LevelProgressClearCurrentLevelSignal>(() => _currentLevel = default);
    }

    public void Dispose() => _subscriptions.Dispose();

    public override UniqTileCountLevelModel GetLevel(int progress) => BuildLevelModel(progress, isLeague: false, includeAllSplits: false);

    public override UniqTileCountLevelModel GetQiroMasterLevel(int qiroMasterProgress) => BuildLevelModel(qiroMasterProgress, isLeague: true, includeAllSplits: false);

    public override List<int> GetRequiredLevelsRegular(int progressLookup, bool includeAllSplits) =>
        [.. Ahead(Progress, progressLookup).SelectMany(index => IdsOf(BuildLevelModel(index, isLeague: false, includeAllSplits)))];

    public override List<int> GetRequiredLevelsQiroMaster(int qiroMasterProgressLookup) =>
        [.. Ahead(LeagueProgress, qiroMasterProgressLookup).SelectMany(index => IdsOf(GetQiroMasterLevel(index)))];

    public List<int> GetRequiredLevelsDailyQuest(DateTime dateTime) => IdsOfDailyPuzzle(dateTime);

    public bool IsNextLevelBonus() => (_player.GetRound() == -1 ? GetCurrentLevel() : GetCurrentQiroMasterLevel()).IsBonusLevel;

    public int GetQiroMastersLoopingLevel(int qiroMasterProgress) => -1;

    public DailyQuestModel GetDailyQuestModel(DateTime dateTime, out string configName)
    {
        configName = "";
        return new();
    }

    // The fixed lists and their log line belong to the other progression.
    public void SetLevelConfigSource(ILevelConfigSource levelConfigSource)
    {
    }

    public void DebugRequiredLevels(int progressLookup, int qiroMasterProgressLookup, DateTime dateTime)
    {
    }

    private void PinCurrentLevel()
    {
        var index = HasJoinedLeague ? LeagueProgress : Progress;
        _currentLevel = (index, _levelState.LevelStateData?.GetCurrentLevelConfig(index, HasJoinedLeague), HasJoinedLeague);
    }

    private UniqTileCountLevelModel BuildLevelModel(int index, bool isLeague, bool includeAllSplits)
    {
        // All splits are asked for to be fetched. The pinned board is loaded already; the listed one is needed next.
        var pinned = !includeAllSplits && (_currentLevel.Index, _currentLevel.IsLeague) == (index, isLeague) ? _currentLevel.Config : null;
        if ((pinned ?? _levelState.LevelStateData?.GetCurrentLevelConfig(index, isLeague)) is not { UniqTileBoardModels: [_, ..] boards } config)
            return NoLevel;

        return !includeAllSplits && boards.Count > 1 && _expertLevels.GetLevelSplit(boards, index) is { } split
            ? new(new LevelConfig { UniqTileBoardModels = [split] })
            : new(config);
    }
}
