using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>A month of daily quests.</summary>
public sealed class NewMonthlyQuestsV2Model
{
    public List<DailyQuest> DailyQuests { get; set; } = [];

    public bool IsTimerOn { get; set; }
}

public sealed class DailyQuest
{
    public GiftData? GiftData { get; set; }

    public int Id { get; set; }

    [JsonProperty("levelModel")]
    public DailyLevelModel? DailyLevelModel { get; set; }

    public int Day { get; set; }

    public int Month { get; set; }

    public int Year { get; set; }
}

public sealed class DailyLevelModel
{
    public List<DailyBoardModel> BoardModels { get; set; } = [];

    public int Duration { get; set; }
}

public sealed class DailyBoardModel
{
    public string? AssetPath { get; set; }

    [JsonProperty("dif")]
    public int Difficulty { get; set; }

    /// <summary>A text with the level's number in it.</summary>
    public string? Id { get; set; }
}
