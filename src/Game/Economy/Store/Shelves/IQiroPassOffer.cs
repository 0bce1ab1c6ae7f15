namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>The running season pass as something to buy. Nobody answers while there is none.</summary>
public interface IQiroPassOffer
{
    InAppModel InAppModel { get; }

    bool IsEligibleForPurchase();

    bool IsPurchased();

    bool IsPremiumPassEnabled();

    InAppModel GetCurrentPremiumModel();

    /// <summary>Opens the pop-up that sells it to a player who is about to give a level up.</summary>
    void OpenPurchasePopupFromFailScreen();

    /// <summary>The player's loyalty tickets pay for it.</summary>
    bool IsAvailableToUseForFreePremium();

    /// <summary>Opens whichever pop-up sells what the player lacks of it.</summary>
    void OpenPurchasePopUp(Action? onComplete, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? openStoreReason);
}
