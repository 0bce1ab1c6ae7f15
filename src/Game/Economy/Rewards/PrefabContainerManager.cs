using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Older;

namespace Oravine.Game.Economy.Rewards;

/// <summary>The one place to look up what builds the view of a gift or a chest.</summary>
public static class PrefabContainerManager
{
    /// <summary>Null for a gift that does not fly.</summary>
    public static Func<CollectibleController>? GetCollectiblePrefab(GiftType giftType) => CollectiblePrefabContainer.GetCollectiblePrefabByGiftType(giftType);

    public static Func<ClaimableObjectController> GetClaimableObjectPrefab(GiftType giftType) => ClaimableObjectPrefabContainer.GetClaimableObjectPrefab(giftType);

    public static Func<ChestController> GetChestPrefabByChestType(ChestType chestType) => ChestPrefabContainer.GetChestPrefabByChestType(chestType);

    public static Func<Element> GetGiftDataLayoutPrefabByInAppType(InAppType type) => GiftDataLayoutPrefabContainer.GetGiftDataLayoutPrefabByInAppType(type);

    public static Func<GiftDataViewer> GetGiftDataViewerPrefabByGiftDataKey(GiftDataKey key) => GiftDataViewerPrefabContainer.GetGiftDataViewerPrefabByGiftDataKey(key);
}
