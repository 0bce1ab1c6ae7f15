using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Play.Boosters;

/// <summary>How the boosters are called where coins and goods are counted, and at the store's door.</summary>
public static class BoosterReasons
{
    public static InventorySpendReason OfSpending(BoosterType type) => type switch
    {
        BoosterType.Merger => InventorySpendReason.Merger,
        BoosterType.Claw => InventorySpendReason.Claw,
        BoosterType.Propeller => InventorySpendReason.Propeller,
        _ => InventorySpendReason.AddSlot,
    };

    /// <summary>For those that are free for a while.</summary>
    public static InventorySpendReason OfLimitedSpending(BoosterType type) => type switch
    {
        BoosterType.Merger => InventorySpendReason.LimitedMerger,
        BoosterType.Claw => InventorySpendReason.LimitedClaw,
        BoosterType.Propeller => InventorySpendReason.LimitedPropeller,
        _ => InventorySpendReason.LimitedExtraSlot,
    };

    public static OpenStoreReason OfStoreVisit(BoosterType type) => type switch
    {
        BoosterType.Merger => OpenStoreReason.Merger,
        BoosterType.Claw => OpenStoreReason.Claw,
        BoosterType.Propeller => OpenStoreReason.Propeller,
        _ => OpenStoreReason.Magnet,
    };
}
