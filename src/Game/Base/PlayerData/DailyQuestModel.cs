using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The level and the gift of one day of the calendar.</summary>
public sealed class DailyQuestModel
{
    public int id;
    public int day = 1;
    public int month = 1;
    public int year = 2021;
    public LevelModel? levelModel;
    public GiftData? giftData;

    /// <summary>From the newer form of the configuration.</summary>
    public static DailyQuestModel Of(DailyQuest configured) => new()
    {
        id = configured.Id, day = configured.Day, month = configured.Month, year = configured.Year,
        levelModel = configured.DailyLevelModel is { } level ? LevelModel.Of(level) : null,
        giftData = configured.GiftData is { } gift ? new(gift.amount, gift.type, gift.giftType) : null,
    };

    public DateTime GetDateTime() => new(year, month, day);
}

/// <summary>The days that the configuration knows.</summary>
public sealed class MonthlyQuestModel
{
    public List<DailyQuestModel> dailyQuests = [];

    /// <summary>Daily levels run against the clock.</summary>
    public bool isTimerOn = true;
}

/// <summary>What the player has done on one day.</summary>
public sealed class DailyQuestPlayerData
{
    public bool completed;

    /// <summary>The day's ad was watched, so its level is open.</summary>
    public bool videoWatched;
}
