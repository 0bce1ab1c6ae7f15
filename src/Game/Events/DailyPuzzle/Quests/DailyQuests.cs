using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Events.DailyPuzzle.Quests;

/// <summary>The older day quests: what the configuration says of a day, or else one of the boards that come with the game.</summary>
public sealed class DailyQuests(IPriceService prices)
{
    private List<(int Id, string File)> Boards => field ??= LevelBuildInSource.List(LevelBuildInSource.DailyFolder);

    public DailyQuestModel GetQuest(DateTime day)
    {
        var configured = QuestData.NewMonthlyQuests.dailyQuests.Find(quest => (quest.year, quest.month, quest.day) == (day.Year, day.Month, day.Day));
        return new()
        {
            id = configured?.id ?? 0, year = day.Year, month = day.Month, day = day.Day,
            levelModel = configured?.levelModel is { } level ? WithIds(level) : GetLevel(day),
            giftData = new(prices.GetDailyQuestWinCoinAmount(), 0, GiftType.Coin),
        };
    }

    // Each month brings the boards in another order, so that no picture comes twice in it.
    private LevelModel GetLevel(DateTime day)
    {
        int[] order = [.. Boards.Select(board => board.Id)];
        new Random(day.Year * 12 + day.Month).Shuffle(order);
        return new() { boardModels = [new() { id = order[(day.Day - 1) % order.Length] }] };
    }

    // A configured level has the id of its board, or names it, as "pumpkin".
    private LevelModel WithIds(LevelModel level) => new()
    {
        duration = level.duration,
        boardModels = Array.ConvertAll(level.boardModels, board => new BoardModel { id = IdOf(board), dif = board.dif, assetRef = board.assetRef }),
    };

    private int IdOf(BoardModel board) =>
        Boards.Find(own => Path.GetFileNameWithoutExtension(own.File) == $"{own.Id}-{board.assetRef}") is (var id, not null) ? id : board.id;
}
