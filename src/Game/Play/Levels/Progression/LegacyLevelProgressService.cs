using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels.Progression;

/// <summary>The levels of fixed lists, each played once and followed by a loop, for a backend that chooses none.</summary>
public sealed class LegacyLevelProgressService(
    IPlayerProgress player,
    ILevelAttemptNumberService attempts,
    DailyLevels dailyLevels,
    IConfigDefaultsService configDefaults,
    ITestOptionsService testOptions,
    IQiroMasterProgressService league) : LevelProgression(player, attempts, dailyLevels, testOptions, league), ILevelProgressService
{
    private const string DailyQuestsName = "NewMonthlyQuests";
    private const int BorrowedQuestDifficulty = 7;

    private ILevelConfigSource _source = new LevelConfigOtaSource();

    public void SetLevelConfigSource(ILevelConfigSource levelConfigSource) => _source = levelConfigSource;

    public override UniqTileCountLevelModel GetLevel(int progress) => FindLevel(progress).Level;

    public override UniqTileCountLevelModel GetQiroMasterLevel(int qiroMasterProgress) => FindRound(qiroMasterProgress).Level;

    public int GetQiroMastersLoopingLevel(int qiroMasterProgress) => FindRound(qiroMasterProgress).Number;

    public bool IsNextLevelBonus() => false;

    public override List<int> GetRequiredLevelsRegular(int progressLookup, bool includeAllSplits) =>
        [.. Ahead(Progress, progressLookup).Select(FindLevel).SelectMany(found => Recorded(IdsOf(found.Level), found.List))];

    public override List<int> GetRequiredLevelsQiroMaster(int qiroMasterProgressLookup) =>
        [.. Ahead(LeagueProgress, qiroMasterProgressLookup).Select(FindRound).SelectMany(found => Recorded(IdsOf(found.Level), found.List))];

    public List<int> GetRequiredLevelsDailyQuest(DateTime dateTime) => Recorded(
        configDefaults.GetToggle("new_daily_puzzle", false) ? IdsOfDailyPuzzle(dateTime) : IdsOf(GetDailyQuestModel(dateTime, out _)), DailyQuestsName);

    /// <summary>A day without a quest of its own borrows that of another, always the same.</summary>
    public DailyQuestModel GetDailyQuestModel(DateTime dateTime, out string configName)
    {
        configName = DailyQuestsName;
        var quests = _source.DailyQuest.dailyQuests;
        if (quests.Find(quest => (quest.year, quest.month, quest.day) == (dateTime.Year, dateTime.Month, dateTime.Day)) is { } own)
            return own;

        var lent = quests.Count == 0 ? null : quests[new Random(dateTime.Day + dateTime.Month).Next(quests.Count)].levelModel;
        var boards = lent?.boardModels.Select(board => new BoardModel { id = board.id, dif = BorrowedQuestDifficulty }) ?? [];
        return new()
        {
            year = dateTime.Year, month = dateTime.Month, day = dateTime.Day,
            levelModel = new() { duration = lent?.duration ?? 0, boardModels = [.. boards] },
        };
    }

    public void DebugRequiredLevels(int progressLookup, int qiroMasterProgressLookup, DateTime dateTime)
    {
        static string Listed(List<int> ids) => string.Concat(ids.Select(id => $"{id}, "));

        Log.Info(
            $"<color=green>Required level indices: \nRegular: {Listed(GetRequiredLevelsRegular(progressLookup, false))}\n"
            + $"Daily quest: {Listed(GetRequiredLevelsDailyQuest(dateTime))}\nQiroMaster: {Listed(GetRequiredLevelsQiroMaster(qiroMasterProgressLookup))}</color>");
    }

    // The analytics tell from which list a board came.
    private static List<int> Recorded(IEnumerable<int> boards, string list)
    {
        var ids = boards.ToList();
        ids.ForEach(id => GlobalConfigurationSourceCreator.Instance?.AddKeyConfigurationName(id, list));
        return ids;
    }

    private static Place InLoop(UniqTileCountLevelModel[] levels, int index, string list) =>
        levels.Length == 0 ? new(NoLevel, list, 0) : new(levels[index % levels.Length], list, index % levels.Length);

    private Place FindLevel(int progress) => progress < _source.MainProgression.Length
        ? new(_source.MainProgression[progress], "FullRandomLevels", progress)
        : InLoop(_source.LoopingProgression, progress - _source.MainProgression.Length, "SecondFullRandomLevels");

    private Place FindRound(int round)
    {
        var groups = _source.QiroMasterMainProgression;
        foreach (var (number, group) in groups.Index())
        {
            if (round < group.Length)
                return new(group[round], $"QiroMasterLevelOrderGroup_{number}", round);
            round -= group.Length;
        }

        var last = groups.LastOrDefault([]);
        if (_source.QiroMasterLoopingProgression.Length == 0)
            return InLoop(last, round, $"QiroMasterLevelOrderGroup_{groups.Count - 1}");

        var looped = InLoop(_source.QiroMasterLoopingProgression, round, "QiroMasterLoopingLevelOrderGroup");
        return looped with { Number = last.Length + looped.Number };
    }

    private sealed record Place(UniqTileCountLevelModel Level, string List, int Number);
}
