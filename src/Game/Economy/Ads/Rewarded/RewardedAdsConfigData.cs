using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>The occasions on which the player may watch an advert for a reward; the texts are those of the configuration.</summary>
public static class RewardedAdsConsts
{
    public const string LevelWon = "levelWon";
    public const string OutOfSpace = "outOfSpace";
    public const string OutOfLives = "outOfLives";
    public const string OutOfTime = "outOfTime";
    public const string BombExploded = "bombExploded";

    /// <summary>In the trigger's signal and in this feature's own events; all other signals say "rewarded".</summary>
    public const string Type = "rewarded_ad";
}

/// <summary>What the backend sets about adverts that players choose to watch.</summary>
public sealed class RewardedAdsConfigData
{
    public RewardedAdsDataSettings? RewardedAdsDataSettings { get; init; }

    /// <summary>By placement; each has a record of its own.</summary>
    public IReadOnlyDictionary<string, JObject>? PlacementsConfigData { get; init; }
}

public sealed class RewardedAdsDataSettings
{
    /// <summary>How long the player waits at most for an advert that is not ready.</summary>
    public int LoadingTimeInSeconds { get; init; }

    /// <summary>For all placements together; 0 for none.</summary>
    public int GlobalCapLimitPerDay { get; init; }

    /// <summary>When the day's count begins anew, in milliseconds after midnight.</summary>
    public long AdResetTimeUtc { get; init; }

    public string? ConfigurationName { get; init; }
}

/// <summary>What one placement is set to.</summary>
public interface IRewardedAdsPlacementData
{
    /// <summary>Adverts a day.</summary>
    int CapLimit { get; }
}

/// <summary>When one placement offers an advert.</summary>
public abstract record RewardedAdsPlacementData : IRewardedAdsPlacementData
{
    public int CapLimit { get; init; }

    /// <summary>In won levels.</summary>
    public int MinLevel { get; init; }

    /// <summary>0 for no end.</summary>
    public int MaxLevel { get; init; }

    public bool AppearInQiroMaster { get; init; }
}

/// <summary>As above, for what is offered when an attempt is lost.</summary>
public abstract record RevivePlacementData : RewardedAdsPlacementData
{
    /// <summary>The name of an <see cref="AdsAreYouSureUsage"/>.</summary>
    public string? AreYouSureUsage { get; init; }
}

public sealed record BombRewardedAdsPlacementData : RevivePlacementData
{
    /// <summary>The name of a <see cref="BombInventoryState"/>.</summary>
    public string? UndoInventoryState { get; init; }
}

public sealed record OutOfSpaceRewardedAdsPlacementData : RevivePlacementData
{
    public int MinAttempt { get; init; }

    public string? RewardType { get; init; }

    public int RewardAmount { get; init; }
}

public sealed record OutOfTimeRewardedAdsPlacementData : RevivePlacementData
{
    public int MinAttempt { get; init; }

    public int TimeInSeconds { get; init; }
}

public sealed record OutOfLivesRewardedAdsPlacementData : RewardedAdsPlacementData
{
    public string? RewardType { get; init; }

    /// <summary>Lives.</summary>
    public int RewardAmount { get; init; }
}

public sealed record LevelWonRewardedAdsPlacementData : RewardedAdsPlacementData
{
    /// <summary>Coins by the level's difficulty. Without them the level's own coins count several times over.</summary>
    [JsonProperty("adCoinValue")]
    public IReadOnlyList<AdCoinValue>? AdCoinValues { get; init; }

    public int MultiplyCoinsBy { get; init; }

    public string? RewardType { get; init; }

    public string? Flavor { get; init; }

    /// <param name="LevelType">The name of a difficulty.</param>
    public sealed record AdCoinValue(int CoinsAmount, string? LevelType);
}

/// <summary>How often in one attempt an advert may bring the player back.</summary>
public enum AdsAreYouSureUsage
{
    /// <summary>Never.</summary>
    Unspecified = 0,
    OneAdPerAttempt = 1,
    AllAreYouSurePopUp = 2,

    /// <summary>Only before the first way back of any kind.</summary>
    FirstAreYouSurePerAttempt = 3,
}

public enum BombInventoryState
{
    /// <summary>Never.</summary>
    Unspecified = 0,
    AnyInventoryState = 1,
    NoUndosInPlayersInventory = 2,
}
