using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>What the player sees of a purchase, and what is left to do when it has gone well or not.</summary>
public sealed partial class InAppManager(
    IIapService products,
    PurchaseReports reports,
    Lazy<IPurchaseContextService[]> contexts,
    Lazy<IProductSource[]> sources,
    Lazy<DynamicStorePurchaseService> dynamicStore,
    IDynamicCurrencyService currencies,
    IActionSequencerService actions,
    IOfflineService offline,
    IGameShutdownCancellationTokenProvider shutdown,
    GameMetricsTrackService metrics,
    ILogger logger)
{
    private readonly PurchaseOverlay _overlay = new();
    private int _loadingBarLockRefCounter;

    /// <summary>The store of the machine is about to be asked.</summary>
    public event Action? OnPurchaseStartedAction;

    /// <summary>A purchase was granted and reported; the flag is false for an owned product that was merely told of again.</summary>
    public event Action<PlatformPurchase, bool>? OnPurchaseSuccessAction;

    /// <summary>Keeps taps from the game while a purchase runs.</summary>
    public void ActivateLoadingBar() => _overlay.SetShown(++_loadingBarLockRefCounter > 0);

    public void DeactivateLoadingBar()
    {
        _loadingBarLockRefCounter = Math.Max(0, _loadingBarLockRefCounter - 1);
        _overlay.SetShown(_loadingBarLockRefCounter > 0);
    }

    public void OnPurchaseStarted() => OnPurchaseStartedAction?.Invoke();

    /// <summary>Ends an attempt that has locked the overlay.</summary>
    public void OnPurchaseFailed(PurchaseFailReason reason, PurchaseActions purchaseActions)
    {
        DeactivateLoadingBar();
        if (reason == PurchaseFailReason.NoInternetConnection && offline.IsOffline)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
            purchaseActions.onPurchaseFailAction?.Invoke();
            return;
        }

        if (reason is PurchaseFailReason.DuplicateTransaction or PurchaseFailReason.Unknown)
            purchaseActions.onPurchaseFailAction?.Invoke();
        else
            UIContainer.Instance?.ScreenManager.OpenScreen("PurchaseFailedPopUp", new(purchaseActions.onPurchaseFailAction));
        reports.Failed(reason, purchaseActions);
    }

    /// <summary>It was paid for, but nobody could look at the receipt yet. The goods come as soon as somebody has.</summary>
    public void OnPurchaseDelayed(PurchaseFailReason reason, PurchaseActions purchaseActions)
    {
        DeactivateLoadingBar();
        reports.Failed(reason, purchaseActions);
        SignalBus.Get<WarningSignal>().Invoke(new("PURCHASE_DELAYED"));
        purchaseActions.onPurchaseFailAction?.Invoke();
    }

    /// <returns>The report that waits for the backend's approval, if any.</returns>
    public Action? OnPurchaseSuccess(Guid transactionId, PurchaseActions purchaseActions, PlatformPurchase purchase)
    {
        DeactivateLoadingBar();
        var fields = reports.Describe(purchaseActions.AdditionalAnalyticParams, transactionId, "purchase");
        var deferredReport = reports.SendPurchaseClientAnalytics(purchase, fields);
        var thanks = Thanks(purchase, purchaseActions.Goods, OnClosed, purchaseActions.onSuccessSprite);
        Grant(new(purchase, IsProductPurchase: true, fields), purchaseActions.onPurchaseSuccessAction, isRemembered: true);
        UIContainer.Instance?.ScreenManager.OpenScreen(PurchaseRestoredCommand.PopUp, thanks);
        return deferredReport;

        void OnClosed()
        {
            purchaseActions.onPurchaseCompletedScreenClosedAction?.Invoke();
            reports.ThanksClosed(purchase, fields);
        }
    }

    // The goods and the mark that they were given change in one frame, and so reach the disk together. Goods that fail
    // to arrive leave no mark: they are given anew after the next start.
    private void Grant(PurchaseSuccessArgs success, Action? grant, bool isRemembered)
    {
        var purchase = success.PurchaseEventArgs;
        grant?.Invoke();
        StoreData.RememberGranted(purchase.TransactionId);
        try
        {
            if (SkuProductType.IsNonConsumable(purchase.Product.Id))
                SetNoAdsDynamicCurrency();
            if (isRemembered)
                StoreData.AddInAppToBuyHistory(purchase.Product.Id);
            reports.ProcessPurchase(success);
            OnPurchaseSuccessAction?.Invoke(purchase, success.IsProductPurchase);
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        }
        catch (Exception e)
        {
            // What others make of a purchase is no reason to keep the player waiting.
            logger.Exception(e, ErrorTags.IAP);
        }
    }

    private PurchaseCompletedScreenArguments Thanks(
        PlatformPurchase purchase, IReadOnlyList<GiftData>? goods, Action? onClosed, Engine.Graphics.Sprite? picture = null)
    {
        var product = products.GetInAppModel(purchase.Product.Id);
        return new(picture, onCompleteAction: onClosed)
        {
            Goods = goods ?? (product == null ? [] : StoreData.GoodsOf(product, purchase.PromisedCoins)),
        };
    }
}
