/*
 * Chooses the purchase pop-up that fits the player, opens it with the reasons for the opening, and
 * closes the one that is open. The names in PurchasePopUps hold this together: the pop-ups return
 * them from GetName and use them in their template paths, so a name changed in one place alone
 * would break opening or closing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.WeeklyPass;

public sealed class QiroPassPurchasePopUpArguments(
    Action? onCompleteAction, QiroPassPurchasePopUpOpenReason openReason, OpenStoreReason? openStoreReason) : ScreenArguments(onCompleteAction)
{
    public QiroPassPurchasePopUpOpenReason qiroPassPurchasePopUpOpenReason => openReason;

    public OpenStoreReason? openStoreReason { get; } = openStoreReason;
}

/// <summary>The pop-ups that sell the pass, the premium tier, or both side by side.</summary>
public static class PurchasePopUps
{
    public const string Pass = "QiroPassPurchasePopUp";
    public const string Premium = "PremiumPassPurchasePopUp";
    public const string Double = "QiroAndPremiumPassPurchasePopUp";
}

/// <summary>Opens the pop-up that sells what the player lacks.</summary>
/// <param name="isPremiumPassItem">The opener was about the premium tier.</param>
/// <param name="isQiroPassItem">The opener was about the pass.</param>
public sealed class OpenQiroPassPurchasePopUpCommand(
    Action? onCompleteAction, QiroPassPurchasePopUpOpenReason qiroPassPurchasePopUpOpenReason, OpenStoreReason? openStoreReason,
    bool isPremiumPassItem = false, bool isQiroPassItem = false) : ICommand
{
    private readonly PremiumPassRepository _repository = QiroApplication.RootContainer.Resolve<PremiumPassRepository>();

    /// <summary>
    /// Read when the command is created, whereas the repository is asked about ownership in
    /// Execute.
    /// </summary>
    private readonly bool _isOnlyPremium = QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetToggle(QiroPassController.OnlyPremiumToggle, false);

    public void Execute() => UIContainer.Instance!.ScreenManager.OpenScreen(
        Choose(), new QiroPassPurchasePopUpArguments(onCompleteAction, qiroPassPurchasePopUpOpenReason, openStoreReason));

    /// <summary>
    /// The first match wins, so the order matters. With the tier disabled, even an opener about
    /// premium leads to the pass, unless the pass is sold with its tier alone. An opener that names
    /// neither item brings the premium offer to an owner of the pass and both offers to others.
    /// </summary>
    private string Choose() =>
        _isOnlyPremium ? PurchasePopUps.Premium
        : !_repository.IsPremiumPassEnable() ? PurchasePopUps.Pass
        : isPremiumPassItem ? PurchasePopUps.Premium
        : isQiroPassItem ? PurchasePopUps.Pass
        : _repository.IsQiroPassPurchased() ? PurchasePopUps.Premium
        : PurchasePopUps.Double;
}

/// <summary>Closes the one that is open.</summary>
public sealed class CloseQiroPassPurchasePopUpCommand : ICommand
{
    /// <summary>
    /// Does nothing without a UI container or if none of the three is active. Find stops at the
    /// first active name, so a call closes one pop-up at most.
    /// </summary>
    public void Execute()
    {
        if (UIContainer.Instance is { } root
            && Array.Find([PurchasePopUps.Pass, PurchasePopUps.Double, PurchasePopUps.Premium], root.IsScreenActive) is { } popUp)
            root.ScreenManager.CloseScreen(popUp);
    }
}
