/*
 * Prices the button for the premium tier and carries out its press. Activate or
 * ActivateForFreeQiroPass picks a product by what the player owns and keeps it in fields, with the
 * reasons for the opening, for the press to read. A press completes the purchase at once if the
 * tickets cover the tier, and otherwise buys through PassPurchases. What was paid for is noted as
 * a receipt on success and redeemed when the thanks are closed.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Sells the premium tier: alone, with the pass, or with a pass that loyalty tickets pay for.</summary>
public sealed class PremiumPassPurchaseButton : Component
{
    private PremiumPassPurchaseService _premium = null!;
    private PassReceipts _receipts = null!;
    private PassPurchases _purchases = null!;
    private Container _services = null!;
    /// <summary>
    /// Null if there is nothing to sell; the button then has no text and a press buys nothing.
    /// </summary>
    private InAppModel? _inAppModel;
    private bool _isPremiumPassFree;
    private QiroPassPurchasePopUpOpenReason _openReason;
    private OpenStoreReason? _openStoreReason;

    public PremiumPassPurchaseButton() =>
        Button = new("", OnPurchaseButtonDown, Tone.Violet) { Name = "Buy premium pass", Spends = true, Content = [this] };

    public BigButton Button { get; }

    [Inject]
    public void Inject(PremiumPassPurchaseService premium, PassReceipts receipts, PassPurchases purchases, Container services) =>
        (_premium, _receipts, _purchases, _services) = (premium, receipts, purchases, services);

    public void Activate(QiroPassPurchasePopUpOpenReason openReason, OpenStoreReason? openStoreReason)
    {
        (_openReason, _openStoreReason, _isPremiumPassFree) = (openReason, openStoreReason, false);
        var isUpgrade = _premium.GetPremiumPassPurchaseState() == PremiumPassPurchaseState.Upgrade;
        // Whichever call runs fills the same variable. Its value counts if that call returned
        // true; otherwise nothing is offered.
        var isSold = isUpgrade ? _premium.TryGetUpgradeInAppModel(out var product) : _premium.TryGetPremiumPassInAppModel(out product);
        Offer(isSold ? product : null);
    }

    /// <param name="isOnlyPremiumQiroPassToggleActive">The pass is only sold with its premium tier, so the tickets pay for both.</param>
    public void ActivateForFreeQiroPass(
        QiroPassPurchasePopUpOpenReason openReason, OpenStoreReason? openStoreReason, bool isOnlyPremiumQiroPassToggleActive)
    {
        // Tickets can stand in for a pass that is still lacking. In any other state they have
        // nothing to pay for, and the usual offer applies.
        if (_premium.GetPremiumPassPurchaseState() != PremiumPassPurchaseState.NotPurchased)
        {
            Activate(openReason, openStoreReason);
            return;
        }

        (_openReason, _openStoreReason, _isPremiumPassFree) = (openReason, openStoreReason, isOnlyPremiumQiroPassToggleActive);
        // With the pass paid by tickets, the upgrade is what remains to sell. It is needed even if
        // the tier is free, since a press without a product doesn't take the free way.
        Offer(_premium.TryGetUpgradeInAppModel(out var upgrade) ? upgrade : null);
    }

    public void OnPurchaseButtonDown()
    {
        _purchases.ReportPress("premium_pass_purchase");
        // This way ends without a store purchase, a receipt or the PURCHASE signal.
        if (_isPremiumPassFree && _inAppModel != null)
        {
            _services.Create<PremiumPassPurchaseCompletedCommand>().Execute();
            SignalBus.Get<AreYouSureQiroPassPurchasedSignal>().Invoke();
            return;
        }

        // The id is captured at the press, so the receipt names the product that was bought even
        // if the button is activated for another before the payment ends.
        if (_inAppModel is { id: { } id })
            _purchases.Buy(_inAppModel, _openReason, _openStoreReason, () => _receipts.Note(id), OnPurchaseCompletedScreenClosedAction);
        // Tells of the press and not of a payment: it goes out without a product too.
        SignalBus.Get<FailScreenQiroPassPromotionClickedSignal>().Invoke(ButtonType.PURCHASE);
    }

    /// <summary>
    /// Reads _isPremiumPassFree for the text, so that field has to be set before the call.
    /// </summary>
    private void Offer(InAppModel? product)
    {
        _inAppModel = product == null ? null : _purchases.Live(product);
        Button.Text = _inAppModel == null ? "" : _isPremiumPassFree ? Text.Of(PassPurchases.Free) : _inAppModel.price ?? "";
    }

    private void OnPurchaseCompletedScreenClosedAction()
    {
        // Redeeming comes first, so listeners to the signal find the tier given if the running
        // week could take it.
        _receipts.Redeem();
        SignalBus.Get<AreYouSureQiroPassPurchasedSignal>().Invoke();
    }
}
