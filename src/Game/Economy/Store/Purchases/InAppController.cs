using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>The products have got their prices.</summary>
public sealed class StoreProductsUpdatedSignal : Signal;

/// <summary>
/// Carries a purchase from the button to the goods. The store of the machine delivers what was paid for until it hears
/// that the player has it, and the player has it when it is on the disk: a program that is killed anywhere between
/// gives the goods later, and only once.
/// </summary>
public sealed partial class InAppController(
    IIapService products,
    Lazy<IProductSource[]> sources,
    IPlatformStore platform,
    IAPVerifier verifier,
    IAPAck acknowledger,
    InAppManager manager,
    IOfflineService offline,
    IOfflineStorageService storage,
    IConnectionCheckService connection,
    IConfigDefaultsService toggles,
    IStateReplicationLoop replicationLoop,
    IStatesRepository states,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger) : IService, IPlatformStoreListener
{
    private const double SecondsToNextVerification = 30;

    // Each with its product.
    private readonly Dictionary<string, string> _transactionsUnderWay = [];

    // Paid for, but nobody knows for what any more. The next purchase of the same product costs nothing then.
    private readonly Dictionary<string, PlatformPurchase> _unclaimed = [];

    // While the store of the machine has the player's attention.
    private PurchaseActions? _lastPurchaseActions;

    public void BuyProduct(PurchaseActions purchaseActions)
    {
        var id = purchaseActions.productId;
        if (_lastPurchaseActions != null)
        {
            // A button was tapped twice: the player is already being asked.
            purchaseActions.onPurchaseFailAction?.Invoke();
            return;
        }

        manager.ActivateLoadingBar();
        if (offline.IsOffline)
        {
            Refuse(PurchaseFailReason.NoInternetConnection, "In offline mode - purchases unavailable");
        }
        else if (connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("InAppController_BuyProduct", onCompleteAction: null) == true)
        {
            Refuse(PurchaseFailReason.ProductUnavailable, "There is no internet");
        }
        else if (!IsInitialized)
        {
            Refuse(PurchaseFailReason.StoreUnInitialized, "Because store is not init");
        }
        else if (_platformProducts.GetValueOrDefault(id) is not { IsAvailable: true } product)
        {
            Refuse(PurchaseFailReason.InvalidPurchase, "Not purchasing product, either is not found or is not available for purchase");
        }
        else if (IsAwaited(id))
        {
            // A pass that is paid for twice would bring nothing more.
            manager.OnPurchaseDelayed(PurchaseFailReason.ExistingPurchasePending, purchaseActions);
        }
        else
        {
            _lastPurchaseActions = purchaseActions;
            manager.OnPurchaseStarted();
            if (_unclaimed.Remove(id, out var paid))
                ((IPlatformStoreListener)this).ProcessPurchase(paid);
            else
                platform.InitiatePurchase(product, purchaseActions.PromisedCoins);
        }

        void Refuse(PurchaseFailReason reason, string why)
        {
            logger.Info($"BuyProduct FAIL {id}. {why}", ErrorTags.IAP);
            manager.OnPurchaseFailed(reason, purchaseActions);
        }
    }

    public bool IsAwaited(string id) =>
        _lastPurchaseActions?.productId == id || _transactionsUnderWay.Any(paid => paid.Value == id && !StoreData.IsGranted(paid.Key));

    void IPlatformStoreListener.OnPurchaseFailed(string productId, PurchaseFailReason reason)
    {
        if (TakeWaiting(productId) is { } waiting)
            manager.OnPurchaseFailed(reason, waiting);
    }

    void IPlatformStoreListener.ProcessPurchase(PlatformPurchase purchase)
    {
        // A second delivery could overtake the first, and leave the player waiting for goods that they have.
        if (_transactionsUnderWay.TryAdd(purchase.TransactionId, purchase.Product.Id))
            ProcessOnce().Forget(ErrorTags.IAP);

        async Task ProcessOnce()
        {
            try
            {
                // A purchase that was granted before is not the one that the player waits for.
                await Process(purchase, StoreData.IsGranted(purchase.TransactionId) ? null : TakeWaiting(purchase.Product.Id));
            }
            finally
            {
                _transactionsUnderWay.Remove(purchase.TransactionId);
            }
        }
    }

    /// <param name="waiting">Of the player who looks on; none for a purchase of earlier.</param>
    private async Task Process(PlatformPurchase purchase, PurchaseActions? waiting)
    {
        var usesSocket = toggles.GetToggle(InAppConstants.SocketVerificationToggle, false);

        // Of the game that began this: one that has ended takes no goods, and the next one gives them.
        var end = shutdown.Token;
        while (!StoreData.IsGranted(purchase.TransactionId))
        {
            var outcome = usesSocket ? IAPVerifier.Outcome.Success : await StartVerification(purchase);
            end.ThrowIfCancellationRequested();
            switch (outcome)
            {
                case IAPVerifier.Outcome.Success when waiting == null && !manager.CanRestore(purchase.Product.Id):
                    logger.Error($"{purchase.Product.Id} was paid for, but is no longer sold", ErrorTags.IAP);
                    manager.ReportUnclaimed(purchase.Product.Id);
                    _unclaimed[purchase.Product.Id] = purchase;
                    return;
                case IAPVerifier.Outcome.Success:
                    OnPurchaseVerified(purchase, waiting, usesSocket);
                    break;
                case IAPVerifier.Outcome.InputReceiptMarshalError or IAPVerifier.Outcome.InvalidPurchase:
                    // A receipt that was refused stays refused. Unconfirmed, the purchase would come again at every start.
                    platform.ConfirmPendingPurchase(purchase.TransactionId);
                    if (waiting != null)
                        manager.OnPurchaseFailed(ReasonOf(outcome), waiting);
                    return;
                default:
                    if (waiting != null)
                        manager.OnPurchaseDelayed(ReasonOf(outcome), waiting);
                    waiting = null;
                    await Wait.RealSeconds(SecondsToNextVerification, end);
                    break;
            }
        }

        // If the player has gone on elsewhere meanwhile, the goods go with this machine's state, and are given anew.
        if (await Preferences.Current.WhenWritten())
            replicationLoop.QueuePostStateReplication(() => ConfirmWhenTaken(purchase).Forget(ErrorTags.IAP));
    }

    // The state that holds the goods was sent, but the backend may have refused it.
    private async Task ConfirmWhenTaken(PlatformPurchase purchase)
    {
        if (!await StateFetchUtility.HasTakenAll(states))
            return;

        platform.ConfirmPendingPurchase(purchase.TransactionId);

        // The next payment for the same product has its own context already.
        if (!IsAwaited(purchase.Product.Id))
            manager.ForgetContexts(purchase.Product.Id);
    }

    private static PurchaseFailReason ReasonOf(IAPVerifier.Outcome outcome) =>
        Enum.IsDefined(outcome) ? Enum.Parse<PurchaseFailReason>($"{outcome}") : PurchaseFailReason.Unknown;

    private void OnPurchaseVerified(PlatformPurchase purchase, PurchaseActions? waiting, bool usesSocket)
    {
        var id = Guid.TryParse(purchase.TransactionId, out var own) ? own : Guid.NewGuid();
        var deferredReport = waiting != null
            ? manager.OnPurchaseSuccess(id, waiting, purchase)
            : manager.RestorePurchase(id, purchase, isLastPurchaseActionNull: _lastPurchaseActions == null);
        if (usesSocket)
            acknowledger.SendVerifyAndAckPurchaseAsync(id, restoredPurchase: waiting == null, purchase, deferredReport).Forget(ErrorTags.IAP);
    }

    private async Task<IAPVerifier.Outcome> StartVerification(PlatformPurchase purchase) =>
        PlayerData.IsInAppVerificationEnabled ? await verifier.SendVerifyPurchaseAsync(purchase) : IAPVerifier.Outcome.Success;

    /// <summary>Ends the player's waiting for the store of the machine; none when nobody waits for this product.</summary>
    private PurchaseActions? TakeWaiting(string productId)
    {
        if (_lastPurchaseActions is not { } actions || actions.productId != productId)
            return null;

        _lastPurchaseActions = null;
        return actions;
    }
}
