using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Knows the running passes, the most urgent first.</summary>
public interface IQiroPassEventsManager
{
    /// <summary>None while no pass runs.</summary>
    QiroPassLiveOpData? GetMostPriorityEventData();

    /// <summary>The first pass that the player has not bought; none when there is none.</summary>
    QiroPassLiveOpData? GetMostPriorityPurchasableEventData();

    QiroPassBannerAssets? GetAssetsForPurchasableMostPriorityEvent();
}

/// <summary>Knows what the player has of each pass.</summary>
public interface IQiroPassBalanceDataProvider
{
    /// <summary>False for a pass that is not known.</summary>
    bool TryGetPurchased(string eventId, out bool purchased);

    /// <summary>Whether the player has taken what the purchase brought at once.</summary>
    bool TryGetFirstRewardsClaimed(string eventId, out bool claimed);
}

/// <summary>One pass as the backend defines it.</summary>
public sealed record QiroPassLiveOpData(string EventId, string? EventSubType, QiroPassLiveOpConfig? Config, QiroPassLiveOpSettings? Settings);

public sealed record QiroPassLiveOpConfig(List<QiroPassMission>? Missions);

public sealed record QiroPassMission(int MissionIndex, GenericRewardsData? PaidRewards);

public sealed record QiroPassLiveOpSettings(string? PassOfferSKU);

/// <summary>What banners outside the pass advertise it with.</summary>
/// <param name="QiroPassPerkImages">Only the perks that the pass grants, by their ids.</param>
public sealed record QiroPassBannerAssets(
    string EventId, IAsset? AreYouSureBanner, IAsset? OldStoreBanner, IReadOnlyDictionary<string, Sprite>? QiroPassPerkImages);
