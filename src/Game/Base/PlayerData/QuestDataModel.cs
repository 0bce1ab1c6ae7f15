namespace Oravine.Game.Base.PlayerData;

public sealed class QuestDataModel : DataModel
{
    [RemoteDataIgnore] public MonthlyQuestModel monthlyQuests = new();
    [RemoteDataIgnore] public MonthlyQuestModel newMonthlyQuests = new();

    /// <summary>The days of 2021 in the form of older builds, at 33 x month + day.</summary>
    [RemoteDataIgnore] public DailyQuestPlayerData?[] dailyQuestPlayerData = [];

    /// <summary>The days by <see cref="QuestData.DayKey"/>.</summary>
    public Dictionary<int, DailyQuestPlayerData> dailyQuestPlayerDataDictionary = [];

    /// <summary>The progress from which daily levels are open.</summary>
    [RemoteDataIgnore] public int dailyQuestUnlockAfter = 15;

    [RemoteDataIgnore] public bool IsDailyQuestPlayerDataArrayConvertedToDailyQuestPlayerDataDictionary;
    [RemoteDataIgnore] public DailyDataModelConfig dailyDataModelConfig = new();
    [RemoteDataIgnore] public int dailyEnterCount;

    /// <summary>The day on which the player was last reminded of the daily level.</summary>
    [RemoteDataIgnore] public DateTime lastPopUpOpenTime;
}

public sealed class DailyDataModelConfig
{
    public DailyDataModelInterstitialConfig dailyDataModelInterstitialConfig = new();
    public bool showPlantIconOnLobby = true;

    /// <summary>What a revive adds to a timed level.</summary>
    public int onLevelFailAddXSeconds = 180;
}

/// <summary>Ads inside daily levels.</summary>
public sealed class DailyDataModelInterstitialConfig
{
    public int inLevelInterstitialFrequencyAsSeconds = 180;
    public bool showInterstitialInLevel = true;
    public int inLevelMaxInterstitial = 3;
}
