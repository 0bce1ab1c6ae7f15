using Oravine.Game.Base.Kits;
using Oravine.Game.Events.SeasonPass.Assets;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Knows the running passes, the most urgent first. A pass can be bought while its stored record says that it wasn't.</summary>
public interface IQiroPassEventsManager
{
    bool IsEligibleForPurchase { get; }

    /// <summary>A pass that is registered already stays as it is.</summary>
    void RegisterEvent(QiroPassLiveOpData data, QiroPassAssets assets);

    /// <summary>Puts the newest record in the place of the pass's earlier one.</summary>
    void UpdateEvent(QiroPassLiveOpData data);

    void UnregisterEvent(string id);

    /// <summary>None while no pass runs.</summary>
    QiroPassLiveOpData? GetMostPriorityEventData();

    QiroPassBannerAssets? GetAssetsForMostPriorityEvent();

    /// <summary>The first pass that the player has not bought; none when there is none.</summary>
    QiroPassLiveOpData? GetMostPriorityPurchasableEventData();

    QiroPassBannerAssets? GetAssetsForPurchasableMostPriorityEvent();

    QiroPassLiveOpData? GetLiveOpDataForEventId(string id);

    List<QiroPassEventsData> GetAllEvents();
}

/// <summary>One running pass.</summary>
public sealed record QiroPassEventsData(QiroPassLiveOpData QiroPassLiveOpData, QiroPassBannerAssets QiroPassBannerAssets);

/// <summary>What banners outside the pass advertise it with.</summary>
/// <param name="QiroPassPerkImages">Only the perks that the pass grants, by their ids, in the order in which they are shown.</param>
/// <param name="DailyPuzzleTicketAysAsset">The ticket as it looks on the banner below a lost level.</param>
public sealed record QiroPassBannerAssets(
    string EventId, IAsset? AreYouSureBanner, IAsset? OldStoreBanner, IAsset? NewStoreBanner,
    OrderedDictionary<string, Sprite>? QiroPassPerkImages, Sprite? DailyPuzzleTicketAysAsset);
