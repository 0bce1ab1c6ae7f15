using Newtonsoft.Json;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Base.PlayerData;

/// <summary>What things cost and bring in coins, by progress.</summary>
public sealed class LevelBasedEconomyDataModel : DataModel
{
    /// <summary>What a new player owns.</summary>
    public int initialCoinCount = 100;

    /// <summary>Play-ons get dearer with the play-ons of the level, not with its uses of the merger.</summary>
    public bool isContinuePriceBasedPlayOn;

    /// <summary>The first one whose range holds the progress counts.</summary>
    public List<PriceModelLevelStep> levelSteps = [];

    /// <summary>What counts beyond them all.</summary>
    public PriceModelStep loopingModelStep = new();

    [JsonProperty("stepContinuePrice")] public List<PlayOnStepContinuePrice>? stepContinuePrices;
    [JsonProperty("playOnRewards")] public List<AreYouSureReviveRewardsData>? RevivesRewardsConfig;
    [JsonProperty("playOnOutOfTime")] public List<AreYouSureOutOfTimeData>? PlayOnOutOfTime;
}

/// <summary>Prices and earnings for one part of the way. The names are from older boosters; <see cref="PriceService"/> knows which is which.</summary>
public class PriceModelStep
{
    public int winEarnings = 1;
    public int shufflePrice = 500;
    public int undoPrice = 400;

    /// <summary>For all lives.</summary>
    public int refillPrice = 2000;

    public int continuePrice = 1000;
    public int superUndoPrice = 1000;
    public int magnetPrice = 900;
    public int dailyQuestWinCoinAmount = 10;
    public int dailyQuestWinLotusAmount = 1;
    public List<LimitedBoosterPriceLookup>? limitedUndoPrice;
    public List<LimitedBoosterPriceLookup>? limitedSuperUndoPrice;
    public List<LimitedBoosterPriceLookup>? limitedShufflePrice;
    public List<LimitedBoosterPriceLookup>? limitedMagnetPrice;
}

public sealed class PriceModelLevelStep : PriceModelStep
{
    public int startLevel;
    public int finishLevel;
}

/// <summary>More time for a level that ran out of it.</summary>
public sealed class AreYouSureOutOfTimeData : PriceModelStep
{
    public int fromUsage;
    public int cost;
    public int timeInSeconds;
    public int minLevel;
}

/// <summary>What a booster costs that works for so many minutes.</summary>
public sealed class LimitedBoosterPriceLookup
{
    public int minutes;
    public int price;
}

/// <summary>What a play-on costs from the n-th of a level on.</summary>
public sealed record PlayOnStepContinuePrice(
    [property: JsonProperty("cost")] int cost,
    [property: JsonProperty("from")] int fromReviveUsage);
