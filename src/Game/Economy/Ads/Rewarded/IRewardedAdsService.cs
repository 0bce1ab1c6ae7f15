namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Why an advert was not watched.</summary>
public enum RewardedAdsError
{
    Unspecified = 0,
    CantFindAd = 1,
    NoConnection = 2,
    NoError = 3,
}

/// <summary>Says where the player may watch an advert for a reward, shows it, and counts. The reward is for those who offer it to grant.</summary>
public interface IRewardedAdsService
{
    bool IsFeatureActive { get; }

    /// <summary>How many were watched in the running attempt.</summary>
    int RewardedAdsCounterPerAttempt { get; }

    bool CanShow(string placement);

    /// <summary>What the placement is set to; null where there is none of that name.</summary>
    IRewardedAdsPlacementData? GetConfig(string placement);

    /// <summary>Waits for an advert if need be. Once it plays, the token no longer stops it.</summary>
    Task<(bool IsSuccessful, RewardedAdsError Error)> ShowAd(string placement, CancellationToken token);

    void InitializeConfig(RewardedAdsConfigData? config);

    RewardedAdsAnalyticsPayload GetAnalyticsPayload();
}

/// <param name="ImpressionLog">Today's counts by placement, as JSON.</param>
public sealed record RewardedAdsAnalyticsPayload(string ImpressionLog, int GlobalAdsCounter, RewardedAdsConfigAnalyticsPayload Config);

/// <param name="ResetAdsHour">Such as 05:00.</param>
/// <param name="Capping">The limits by placement, as JSON.</param>
public sealed record RewardedAdsConfigAnalyticsPayload(int GlobalAdsLimit = 0, string? ConfigurationName = null, string? ResetAdsHour = null, string? Capping = null);
