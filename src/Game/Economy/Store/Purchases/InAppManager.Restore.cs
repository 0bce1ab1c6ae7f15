using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Purchases;

// Purchases that nobody waits for: those of an earlier run, and those that were verified late.
public sealed partial class InAppManager
{
    /// <summary>Whether anybody knows what is in the product. If not, the store of the machine keeps the purchase until somebody does.</summary>
    public bool CanRestore(string sku) =>
        DetermineLatestRestore(sku, out _) != null || FindSource(sku) != null || dynamicStore.Value.Sells(sku) || SkuProductType.IsNonConsumable(sku);

    /// <param name="isLastPurchaseActionNull">The player is not buying anything else just now.</param>
    /// <returns>The report that waits for the backend's approval, if any.</returns>
    public Action? RestorePurchase(Guid transactionId, PlatformPurchase purchase, bool isLastPurchaseActionNull)
    {
        var sku = purchase.Product.Id;
        var context = DetermineLatestRestore(sku, out var enrichment);
        var fields = reports.Describe(enrichment?.ToDictionary() ?? [], transactionId, "restore");
        var isProductPurchase = !isLastPurchaseActionNull || products.GetInAppModel(sku)?.productType != ProductType.NonConsumable;
        var deferredReport = isProductPurchase ? reports.SendPurchaseClientAnalytics(purchase, fields) : null;

        var source = context == null ? FindSource(sku) : null;
        var ownGoods = context?.GoodsOf(sku);
        Grant(new(purchase, isProductPurchase, fields), () => Deliver(purchase, context, source), isRemembered: sku != InAppConstants.NoAdsOldProductId);
        EventManager.InvokeRestoredInAppPurchase(sku);
        SignalBus.Get<RestoredInAppPurchaseSignal>().Invoke(sku);
        if (context != null)
            metrics.TrackDynamicSkuRestoreFlow(sku, result: true, MetricNameOf(context.ContextKind));
        else
            ReportUnclaimed(sku);

        // An owned product that the store merely tells of again is no news.
        if (context != null || (source?.ThanksForRestored != false && !SkuProductType.IsNonConsumable(sku)))
        {
            var isPack = context?.ContextKind == PurchaseContextKind.DynamicStore || (context == null && source == null);
            var goods = isPack ? dynamicStore.Value.GoodsOf(sku, purchase.PromisedCoins) : ownGoods;
            new PurchaseRestoredCommand(Thanks(purchase, goods, onClosed: null), actions, shutdown).Execute();
        }

        return deferredReport;
    }

    /// <summary>Of the features that remember a purchase of this product, the one that began it last.</summary>
    public IPurchaseContextService? DetermineLatestRestore(string sku, out Dictionary<string, object?>? enrichment)
    {
        enrichment = null;
        var latest = contexts.Value.Where(context => context.IsQueuedForRestore(sku, out _))
            .OrderByDescending(context => context.GetPurchaseTime(sku)).ThenBy(context => context.ContextKind).FirstOrDefault();
        latest?.IsQueuedForRestore(sku, out enrichment);
        return latest;
    }

    public void ForgetContexts(string sku) => Array.ForEach(contexts.Value, context => context.Forget(sku));

    /// <summary>A product that only a feature's configuration describes has arrived, and no feature remembers selling it.</summary>
    public void ReportUnclaimed(string sku)
    {
        if (sku.StartsWith(InAppConstants.DynamicProductPrefix, StringComparison.Ordinal))
            metrics.TrackDynamicSkuRestoreFlow(sku, result: false, source: "");
    }

    public void SetNoAdsDynamicCurrency()
    {
        const string currency = InterstitialAdsConst.NoInterstitialAdsDynamicCurrencyName;
        if (!currencies.IsCurrencyRegistered(currency))
        {
            currencies.RegisterCurrenciesIgnoringGameAction(currency);
            currencies.RegisterCurrency(currency, initialAmount: 0, InterstitialAdsConst.InfiniteTtl);
        }

        if (currencies.GetCurrencyAmount(currency) == 0)
            currencies.SetCurrencyAmount(currency, 1);
    }

    private static string MetricNameOf(PurchaseContextKind kind) => kind switch
    {
        PurchaseContextKind.Promotion => "promotion",
        PurchaseContextKind.DynamicStore => "dynamicStore",
        PurchaseContextKind.QiroPass => "pass",
        _ => "mini_game",
    };

    private IProductSource? FindSource(string sku) => Array.Find(sources.Value, source => source.Products.Any(product => product.id == sku));

    private void Deliver(PlatformPurchase purchase, IPurchaseContextService? context, IProductSource? source)
    {
        var sku = purchase.Product.Id;
        if (context?.ContextKind == PurchaseContextKind.DynamicStore)
            dynamicStore.Value.RestorePurchase(sku, purchase.PromisedCoins);
        else if (context != null)
            context.RestorePurchase(sku);
        else if (source != null)
            source.Restore(source.Products.First(product => product.id == sku), purchase);
        else
            dynamicStore.Value.RestoreWithoutContext(sku, purchase.PromisedCoins);
    }
}

/// <summary>Thanks for a purchase that arrived unasked, as soon as the player is at home and nothing else is shown.</summary>
internal sealed class PurchaseRestoredCommand(
    PurchaseCompletedScreenArguments thanks, IActionSequencerService actions, IGameShutdownCancellationTokenProvider shutdown) : ICommand
{
    public const string PopUp = "PurchaseCompletedPopUp";

    public void Execute() => OpenPurchaseRestoredPopup().Forget(ErrorTags.IAP);

    // The store may deliver before the game stands, and with it the queue of pop-ups.
    private async Task OpenPurchaseRestoredPopup()
    {
        await Wait.Until(() => actions.ActiveSequenceKind != SequenceKind.None, shutdown.Token);
        actions.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<PurchaseCompletedScreenArguments>(PopUp, thanks, Layer.BaseLayer) { OutlastsLevel = true });
    }
}
