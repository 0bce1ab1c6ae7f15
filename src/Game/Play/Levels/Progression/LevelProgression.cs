using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Progression;

/// <summary>What both progressions answer alike, once they can name the level of an index.</summary>
public abstract class LevelProgression(
    IPlayerProgress player, ILevelAttemptNumberService attempts, DailyLevels dailyLevels, ITestOptionsService testOptions,
    IQiroMasterProgressService league)
{
    protected static UniqTileCountLevelModel NoLevel => new([], duration: 0, isTimer: false);

    protected int Progress => player.GetProgress();

    protected int LeagueProgress => Math.Max(player.GetRound(), 0);

    protected bool HasJoinedLeague => league.HasJoined();

    public abstract UniqTileCountLevelModel GetLevel(int progress);

    public abstract UniqTileCountLevelModel GetQiroMasterLevel(int qiroMasterProgress);

    public abstract List<int> GetRequiredLevelsRegular(int progressLookup, bool includeAllSplits);

    public abstract List<int> GetRequiredLevelsQiroMaster(int qiroMasterProgressLookup);

    public List<int> GetRequiredLevelsIds(int progressLookup, int qiroMasterProgressLookup) =>
        [.. GetRequiredLevelsRegular(progressLookup, includeAllSplits: true), .. GetRequiredLevelsQiroMaster(qiroMasterProgressLookup)];

    public UniqTileCountLevelModel GetCurrentLevel() => GetLevel(Progress);

    public UniqTileCountLevelModel GetCurrentQiroMasterLevel() => GetQiroMasterLevel(LeagueProgress);

    public int GetLevelSplitCount(int progress) => (HasJoinedLeague ? GetQiroMasterLevel(progress) : GetLevel(progress)).UniqTileBoardModels.Length;

    public LevelProperty GetCurrentLevelProperty()
    {
        if (testOptions.IsTest())
            return ForcedLevel();

        var (level, tryCount) = HasJoinedLeague ? (GetCurrentQiroMasterLevel(), 0) : (GetCurrentLevel(), attempts.GetLevelAttemptNumber());
        return new(level, isDailyQuiz: false, tryCount);
    }

    /// <summary>The first index and so many after it; none for a negative lookup.</summary>
    protected static IEnumerable<int> Ahead(int first, int lookup) => Enumerable.Range(first, Math.Max(lookup + 1, 0));

    protected static IEnumerable<int> IdsOf(UniqTileCountLevelModel level) => level.UniqTileBoardModels.Select(board => board.Id);

    protected static List<int> IdsOf(DailyQuestModel quest) => [.. quest.levelModel?.boardModels.Select(board => board.id) ?? []];

    /// <summary>Of today, while no day was chosen.</summary>
    protected List<int> IdsOfDailyPuzzle(DateTime day) => dailyLevels.GetBoardIds(day == DateTime.MinValue ? dailyLevels.Today : day);

    private LevelProperty ForcedLevel()
    {
        var ids = testOptions.IsSplitLevel() ? testOptions.GetTestBoardIds() : [testOptions.GetTestBoardId()];
        var boards = Array.ConvertAll(ids, id => new BoardProperty { id = id, difficulty = testOptions.GetTestDifficulty() });
        return new(boards, tryCount: Dice.Apart.Next(100), testOptions.GetTestDuration(), isDailyQuiz: false);
    }
}
