using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>What the player sees of a purchase, and what is left to do when it has gone well or not.</summary>
public sealed class InAppManager(
    IIapService products, PurchaseReports reports, IActionSequencerService actions, IGameShutdownCancellationTokenProvider shutdown, ILogger logger, GameMetricsTrackService metrics)
{
    private readonly PurchaseOverlay _overlay = new();
    private int _loadingBarLockRefCounter;

    /// <summary>Keeps taps from the game while a purchase runs.</summary>
    public void ActivateLoadingBar() => _overlay.SetShown(++_loadingBarLockRefCounter > 0);

    public void DeactivateLoadingBar()
    {
        _loadingBarLockRefCounter = Math.Max(0, _loadingBarLockRefCounter - 1);
        _overlay.SetShown(_loadingBarLockRefCounter > 0);
    }

    public void OnPurchaseFailed(PurchaseFailReason reason, PurchaseActions purchaseActions)
    {
        reports.Failed(reason, purchaseActions.productId);
        if (reason == PurchaseFailReason.NoInternetConnection)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
            purchaseActions.onPurchaseFailAction?.Invoke();
            return;
        }

        DeactivateLoadingBar();
        if (reason is PurchaseFailReason.DuplicateTransaction or PurchaseFailReason.Unknown)
            purchaseActions.onPurchaseFailAction?.Invoke();
        else
            UIContainer.Instance?.ScreenManager.OpenScreen("PurchaseFailedPopUp", new(purchaseActions.onPurchaseFailAction));
        metrics.TrackInAppPurchaseFailed(purchaseActions.productId, reason);
    }

    /// <summary>It was paid for, but nobody could look at the receipt yet. The goods come as soon as somebody has.</summary>
    public void OnPurchaseDelayed(PurchaseActions purchaseActions)
    {
        DeactivateLoadingBar();
        SignalBus.Get<WarningSignal>().Invoke(new("PURCHASE_DELAYED"));
        purchaseActions.onPurchaseFailAction?.Invoke();
    }

    public void OnPurchaseSuccess(PlatformPurchase purchase, PurchaseActions purchaseActions)
    {
        DeactivateLoadingBar();
        Grant(purchase, purchaseActions.onPurchaseSuccessAction, purchaseActions.AnalyticsParams);
        UIContainer.Instance?.ScreenManager.OpenScreen("PurchaseCompletedPopUp", Thanks(purchase, OnClosed, purchaseActions.onSuccessSprite));

        void OnClosed()
        {
            purchaseActions.onPurchaseCompletedScreenClosedAction?.Invoke();
            reports.ThanksClosed(purchase);
        }
    }

    /// <summary>A purchase from before the last end of the program. The player is told as soon as there is a moment for it.</summary>
    public void RestorePurchase(PlatformPurchase purchase)
    {
        Grant(purchase, () => StoreData.ApplyPurchase(purchase.Product.Id, useQueue: false, purchase.PromisedCoins));
        EventManager.InvokeRestoredInAppPurchase(purchase.Product.Id);
        metrics.TrackDynamicSkuRestoreFlow(purchase.Product.Id, result: true, "dynamicStore");
        ThankAtHome(Thanks(purchase, onClosed: null)).Forget(ErrorTags.IAP);
    }

    // The store may deliver before the game stands, and with it the queue of pop-ups.
    private async Task ThankAtHome(PurchaseCompletedScreenArguments thanks)
    {
        await Wait.Until(() => actions.ActiveSequenceKind != SequenceKind.None, shutdown.Token);
        actions.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<PurchaseCompletedScreenArguments>("PurchaseCompletedPopUp", thanks, Layer.BaseLayer));
    }

    // The goods and the mark that they were given change in one frame, and so reach the disk together. Goods that fail
    // to arrive leave no mark: they are given anew after the next start.
    private void Grant(PlatformPurchase purchase, Action? grant, IReadOnlyDictionary<string, object?>? analyticsParams = null)
    {
        reports.Accepted(purchase, analyticsParams);
        grant?.Invoke();
        StoreData.RememberGranted(purchase.TransactionId);
        PlayerData.PayingUser = true;
        try
        {
            StoreData.AddInAppToBuyHistory(purchase.Product.Id);
            metrics.TrackInAppPurchaseSuccess(purchase);
            SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        }
        catch (Exception e)
        {
            // What others make of a purchase is no reason to keep the player waiting.
            logger.Exception(e, ErrorTags.IAP);
        }
    }

    private PurchaseCompletedScreenArguments Thanks(PlatformPurchase purchase, Action? onClosed, Engine.Graphics.Sprite? picture = null)
    {
        var product = products.GetInAppModel(purchase.Product.Id);
        return new(picture, product is { inAppType: InAppType.CoinPack } ? product.coinSprite : -1, onClosed)
        {
            Goods = product == null ? [] : StoreData.GoodsOf(product, purchase.PromisedCoins),
        };
    }
}
