using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Older;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Makes views of one family, each by the kind of thing that it shows.</summary>
public abstract class PrefabContainer;

public sealed record PrefabContainers(
    ClaimableObjectPrefabContainer ClaimableObjectPrefabContainer,
    CollectiblePrefabContainer CollectiblePrefabContainer,
    ChestPrefabContainer ChestPrefabContainer,
    GiftDataLayoutPrefabContainer GiftDataLayoutPrefabContainer,
    GiftDataViewerPrefabContainer GiftDataViewerPrefabContainer);

/// <summary>The one place to look up what builds the view of a gift or a chest.</summary>
public static class PrefabContainerManager
{
    public static PrefabContainers PrefabContainers { get; } = new(new(), new(), new(), new(), new());

    /// <summary>Null for a gift that does not fly.</summary>
    public static Func<CollectibleController>? GetCollectiblePrefab(GiftType giftType) => PrefabContainers.CollectiblePrefabContainer.GetCollectiblePrefabByGiftType(giftType);

    public static Func<ClaimableObjectController> GetClaimableObjectPrefab(GiftType giftType) => PrefabContainers.ClaimableObjectPrefabContainer.GetClaimableObjectPrefab(giftType);

    public static Func<ChestController> GetChestPrefabByChestType(ChestType chestType) => PrefabContainers.ChestPrefabContainer.GetChestPrefabByChestType(chestType);

    public static Func<Element> GetGiftDataLayoutPrefabByInAppType(InAppType type) => PrefabContainers.GiftDataLayoutPrefabContainer.GetGiftDataLayoutPrefabByInAppType(type);

    public static Func<GiftDataViewer> GetGiftDataViewerPrefabByGiftDataKey(GiftDataKey key) => PrefabContainers.GiftDataViewerPrefabContainer.GetGiftDataViewerPrefabByGiftDataKey(key);
}
