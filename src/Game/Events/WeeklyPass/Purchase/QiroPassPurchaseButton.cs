/*
 * Sells the pass for money or loyalty tickets, and holds the store steps that the premium button
 * shares. Activate sets the product and the button's text, and the press decides between tickets
 * and store. A paid purchase comes back through two callbacks: success notes and redeems the
 * receipt, and closing the thanks runs the command that clears the pop-ups and tells the game.
 * With tickets both happen within the press.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>What both buttons that sell the pass do alike.</summary>
public sealed class PassPurchases(IIapService products, INewStoreService store, QiroPassController pass, LiveEventAnalyticsService analytics)
{
    public const string Free = "FREE";

    /// <summary>As the store sells it now.</summary>
    public InAppModel Live(InAppModel configured) => products.GetInAppModel(configured.id ?? "") ?? configured;

    public void ReportPress(string action) => analytics.SendSpecialEventPopupClickedStat(pass.CreateOnlineSpecialEventStat(action, "defaultTheme"), "Activate");

    /// <summary>
    /// Needs a product with an id. It returns nothing about the outcome: onSuccess runs when the
    /// payment succeeds, onThanksClosed when the player has closed the thanks.
    /// </summary>
    public void Buy(InAppModel product, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? storeReason, Action? onSuccess, Action onThanksClosed)
    {
        // The store adds its fields to this same dictionary, so it has to be filled before the
        // purchase takes it.
        Dictionary<string, object?> fields = [];
        store.AddQiroPassAnalyticsAdditions(fields, reason, product, storeReason);
        // Reported with an empty list of items. Setting it by key replaces an entry the store may
        // have added, where Add would throw.
        fields["reward_items"] = StoreReports.RewardItems([]);
        products.BuyProduct(new(product.id!)
        {
            AdditionalAnalyticParams = fields, onSuccessSprite = Pictures.Get("icons/ticket", 360),
            onPurchaseSuccessAction = onSuccess, onPurchaseCompletedScreenClosedAction = onThanksClosed,
        });
    }
}

/// <summary>Sells the pass alone, or gives it for loyalty tickets.</summary>
public sealed class QiroPassPurchaseButton : Component
{
    private QiroPassController _pass = null!;
    private PremiumPassRepository _repository = null!;
    private PassPurchases _purchases = null!;
    private PassReceipts _receipts = null!;
    private Container _services = null!;
    private InAppModel? _inAppModel;
    private QiroPassPurchasePopUpOpenReason _openReason;
    private OpenStoreReason? _openStoreReason;

    public QiroPassPurchaseButton() => Button = new("", OnPurchaseButtonDown) { Name = "Buy weekly pass", Spends = true, Content = [this] };

    public BigButton Button { get; }

    [Inject]
    public void Inject(QiroPassController pass, PremiumPassRepository repository, PassPurchases purchases, PassReceipts receipts, Container services) =>
        (_pass, _repository, _purchases, _receipts, _services) = (pass, repository, purchases, receipts, services);

    public void Activate(QiroPassPurchasePopUpOpenReason openReason, OpenStoreReason? openStoreReason)
    {
        (_openReason, _openStoreReason) = (openReason, openStoreReason);
        // A missing product or an empty id in the configuration means that nothing is for sale.
        // Otherwise the store's current product is taken, or the configured one if the store
        // doesn't know it.
        _inAppModel = _repository.GetQiroPassConfigDataModel().inAppModel is { id.Length: > 0 } product ? _purchases.Live(product) : null;
        // Tickets go before the price, so the text is the free one even if a product is there. A
        // product without a price leaves it empty.
        Button.Text = _pass.IsAvailableToUseForFreePremium() ? Text.Of(PassPurchases.Free) : _inAppModel?.price ?? "";
    }

    public void OnPurchaseButtonDown()
    {
        _purchases.ReportPress("qiro_pass_purchase");
        // Asked again and not remembered from Activate, so the press goes by the tickets as they
        // are now, even if the button still shows a price.
        if (_pass.IsAvailableToUseForFreePremium())
            ActivatePremiumWithTickets();
        else if (_inAppModel != null)
            _purchases.Buy(_inAppModel, _openReason, _openStoreReason, OnPurchaseSuccessAction, OnPurchaseCompletedScreenClosedAction);
        // Goes out after each press, whether tickets were used, a purchase was begun or nothing
        // was for sale.
        SignalBus.Get<FailScreenQiroPassPromotionClickedSignal>().Invoke(ButtonType.PURCHASE);
    }

    private void ActivatePremiumWithTickets()
    {
        // The pass has to be active before the command runs, because that tells the game of the
        // purchase and may let a lost level go on.
        _pass.ActivatePremiumWithTickets();
        _services.Create<QiroPassPurchaseCommand>().Execute();
    }

    private void OnPurchaseSuccessAction()
    {
        // The receipt is saved first, because Redeem gives what is on that list; if no week can
        // take it now, it stays there. Unlike the premium tier, the pass is given before the
        // thanks are closed.
        _receipts.Note(_inAppModel!.id!);
        _receipts.Redeem();
    }

    private void OnPurchaseCompletedScreenClosedAction()
    {
        // The pass was dealt with on success, so what remains is to close the pop-ups and the
        // store and to tell the game.
        _services.Create<QiroPassPurchaseCommand>().Execute();
        SignalBus.Get<AreYouSureQiroPassPurchasedSignal>().Invoke();
    }
}
