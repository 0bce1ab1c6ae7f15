using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Quests;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>What a day plays: the month's event says it, or for the older form the day's quest.</summary>
public sealed class DailyLevels(IDailyPuzzleController months, DailyQuests quests, IConfigDefaultsService toggles, ILogger logger)
{
    private const string LogTag = "DailyPuzzleV2";

    // Each attempt deals anew.
    private const int TryCounts = 100;

    /// <summary>The day that is played, which may be an earlier one.</summary>
    public DateTime Today => months.PlayedDay;

    /// <summary>None when the month has no such day.</summary>
    public LevelProperty? GetLevel(DateTime day)
    {
        if (!toggles.GetToggle("new_daily_puzzle", false))
            return QuestData.GetLevelProperty(quests.GetQuest(day));
        if (months.GetLiveOpData(day.Month)?.Config?.GetDayConfiguration(day.Day) is not { LevelModel: [_, ..] boards } level)
            return null;
        return new([.. boards.Select(board => new BoardProperty { id = IdOf(board), difficulty = board.Difficulty, uniqTileCount = 0 })], Dice.Int(0, TryCounts), level.Duration, isDailyQuiz: true);
    }

    public List<int> GetBoardIds(DateTime day) => [.. GetLevel(day)?.boardProperties.Select(board => board.id) ?? []];

    private int IdOf(Months.LevelModel board)
    {
        if (int.TryParse(board.LevelId, out var id))
            return id;
        logger.Error("Can't parse LevelId property. It will load level with id 0 instead.", LogTag);
        return 0;
    }
}
