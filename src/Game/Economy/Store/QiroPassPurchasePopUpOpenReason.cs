namespace Oravine.Game.Economy.Store;

/// <summary>What led to a pop-up that sells the weekly pass. Reports tell it by name.</summary>
public enum QiroPassPurchasePopUpOpenReason
{
    QiroPassMainPopUpActivateButton = 0,
    QiroPassMainPopUpUpgradeButton = 1,
    QiroPassMainPopUpGift = 2,
    QiroPassMainPopUpFreeTicket = 3,
    Store = 4,
    FailScreen = 5,
}
