using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.DailyPuzzle.Quests;

/// <summary>A day as it was first stored. It is only read to be converted.</summary>
public sealed class DailyQuestModelOLD
{
    public int id;
    public int day = 1;
    public int month = 1;
    public int year = 2021;
    public int boardId;
    public GiftData? giftData;
    public int levelDuration = 500;
    public int difficulty = 8;

    /// <summary>"July 07".</summary>
    public string GetDateString() => GetDateTime().GetDateString();

    public string GetShortDateString() => GetDateTime().GetShortDateString();

    private DateTime GetDateTime()
    {
        day = Math.Max(day, 1);
        return new(year, month, day);
    }
}

public sealed class MonthlyQuestModelOLD
{
    public List<DailyQuestModelOLD> dailyQuests = [];
    public bool isTimerOn = true;
}

/// <summary>Helps designers to write a month of day quests: it reads one, also of the first form, and copies it to the clipboard.</summary>
public sealed class MonthlyQuestModelGenerator
{
    private const string DefaultQuests = "Quests/MonthlyQuest";

    public static MonthlyQuestModelGenerator Instance => field ??= new();

    public MonthlyQuestModel MonthlyQuestModel { get; private set; } = new();

    public void GetDefaultQuests() => LoadQuestModel(InitialModels.Text(DefaultQuests));

    public void CopyModel() => Clipboard.Text = JsonConvert.SerializeObject(MonthlyQuestModel);

    /// <summary>A text that can't be read changes nothing.</summary>
    public void LoadQuestModel(string modelString) => MonthlyQuestModel = BaseData.Parse<MonthlyQuestModel>(modelString);

    /// <summary>The gifts of the first form are not taken over, and its days have a countdown.</summary>
    public void ConvertOldModel(string modelString) => MonthlyQuestModel = new()
    {
        dailyQuests = BaseData.Parse<MonthlyQuestModelOLD>(modelString).dailyQuests.ConvertAll(old => new DailyQuestModel
        {
            id = old.id, day = old.day, month = old.month, year = old.year,
            levelModel = new() { duration = old.levelDuration, boardModels = [new BoardModel { id = old.boardId, dif = old.difficulty }] },
        }),
    };
}
