using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Promotions.Purchases;

/// <summary>Takes the payment for an offer, and announces how that has ended.</summary>
public interface IPromotionPurchaseService : IPurchaseContextService
{
    void InitiatePurchase(PromotionPurchaseContext purchaseContext);
}

/// <summary>The promotion grants what was bought; only a purchase that is delivered later is granted here.</summary>
public sealed class PromotionPurchaseService(
    IPromotionLiveOpModelDataProvider liveOpModelDataProvider,
    IIapService iapService,
    IMetricsReporter metricsReporter,
    IPlayerState playerState,
    ILogger logger,
    IRewardClaimStrategyFactory rewardClaimStrategyFactory,
    ITimeProvider timeProvider,
    IConfigDefaultsService configDefaultsService) : IPromotionPurchaseService
{
    /// <summary>Counts as bought once a promotion has ended with a closed lane, so that all machines of the player know.</summary>
    public const string End = "end";

    private readonly IPromotionRewardClaimStrategy _immediatePromotionRewardClaimStrategy = rewardClaimStrategyFactory.Create(RewardClaimStrategyPayload.Immediate);
    private readonly StoredPromotionPurchases _promotionPurchaseContexts = new(logger, timeProvider, configDefaultsService);

    public PurchaseContextKind ContextKind => PurchaseContextKind.Promotion;

    public void InitiatePurchase(PromotionPurchaseContext purchaseContext)
    {
        switch (purchaseContext.OfferData.Payment)
        {
            case { Type: OfferPaymentKind.Virtual, Currency: OfferCurrencyKind.Free }:
                TrackSoftCurrencyPurchase(purchaseContext, failure: null);
                CompletePurchase(purchaseContext, isRestore: false, claimAtOnce: true);
                break;
            case { Type: OfferPaymentKind.Virtual, Currency: OfferCurrencyKind.Coins }:
                PayWithCoins(purchaseContext);
                break;
            case { Type: OfferPaymentKind.Real }:
                PayWithMoney(purchaseContext);
                break;
            case var payment:
                logger.Error($"User tried to purchase using {payment.Type} purchase type which isn't supported on this client version");
                Fail(purchaseContext);
                break;
        }
    }

    public bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? inAppEnrichment)
    {
        var context = _promotionPurchaseContexts.Find(sku) is { } known && !IsLaneOpenOrOver(known) ? known : null;
        inAppEnrichment = context?.IapEnrichment;
        return context != null;
    }

    public long GetPurchaseTime(string sku) => _promotionPurchaseContexts.Find(sku)?.PurchaseTime ?? 0;

    public void RestorePurchase(string sku)
    {
        if (_promotionPurchaseContexts.Find(sku) is not { } context)
        {
            logger.Error($"Tried to restore promotion purchase for {sku} but it wasn't found in the purchase context map, probably was restored already in the same session");
            return;
        }

        try
        {
            CompletePurchase(context, isRestore: true, claimAtOnce: true);
        }
        catch (Exception e)
        {
            logger.Error($"Encountered an issue while restoring purchase for {sku}. The user will not get the rewards and will confirm the pending purchase."
                + $"we will need to compensate the user manually, {e}");
        }
    }

    public void Forget(string sku) => _promotionPurchaseContexts.Remove(sku);

    private static void Claim(PromotionPurchaseContext context) => SignalBus.Get<PromotionPurchaseClaimedSignal>().Invoke(context.Id, context.OfferData);

    private static void Fail(PromotionPurchaseContext context) => SignalBus.Get<PromotionPurchaseFailedSignal>().Invoke(context.Id, context.OfferData);

    private static string CurrencyOf(PromotionLiveOpPaymentData payment) => payment.Currency.ToString().ToLowerInvariant();

    private static InventoryUpdatePayload DescribeEarning(PromotionPurchaseContext context)
    {
        var (offer, viewData) = (context.OfferData, context.PromotionViewData);
        var payload = PromotionAnalyticUtilities.CreateInventoryUpdatePayload(
            context.Id, context.Name, context.GroupType, context.SubType, offer, offer.Mission?.AnalyticsMissionIndex ?? offer.Index + 1, viewData);
        MultiLaneAnalyticUtilities.AddEarnedFields(
            payload.ExtraInfoStreaming, viewData, viewData?.FindOffer(offer.Id), context.IapEnrichment?.GetValueOrDefault("click_type") as string);
        return payload;
    }

    private void PayWithCoins(PromotionPurchaseContext context)
    {
        if (playerState.TryUseCoin(context.OfferData.Payment.Price, () => TrackSoftCurrencyPurchase(context, failure: null)))
        {
            CompletePurchase(context, isRestore: false, claimAtOnce: true);
            return;
        }

        SignalBus.Get<PromotionPurchaseFailedOutOfCoinsSignal>().Invoke(context);
        TrackSoftCurrencyPurchase(context, failure: "ooc");
    }

    private void PayWithMoney(PromotionPurchaseContext context)
    {
        var (offer, sku) = (context.OfferData, context.OfferData.Sku ?? "");
        if (iapService.GetInAppModel(sku) is not { availableToPurchase: true })
        {
            logger.Error($"User tried to purchase {offer.Id} but the client couldn't find SKU {sku} or it wasn't available {false}. "
                + "The user experience is an offer that's not purchase-able. If the product isn't available to purchase most likely it will be fixed with a relaunch of the game.");
            Fail(context);
            return;
        }

        // A payment for the same lane of an earlier run that is still on its way belongs to that run, and the store sells no other meanwhile.
        if (!iapService.IsAwaited(sku))
            _promotionPurchaseContexts.Add(sku, context);
        var goods = offer.RewardsOfPurchase(PurchasesOf(context) + 1) ?? offer.Rewards ?? offer.LegacyRewards;
        iapService.BuyProduct(new(sku)
        {
            Goods = goods == null ? [] : RewardsUtil.GetOrderedAggregatedGiftsFromGenericRewards(goods),
            AdditionalAnalyticParams = context.IapEnrichment ?? [],
            onPurchaseSuccessAction = () => CompletePurchase(context, isRestore: false, claimAtOnce: false),
            onPurchaseFailAction = () => Fail(context),
            onPurchaseCompletedScreenClosedAction = () => Claim(context),
        });
    }

    private int PurchasesOf(PromotionPurchaseContext context) => liveOpModelDataProvider.GetPurchaseCounter(context.Id, context.OfferData.Id, context.OfferData.Index);

    // The payment would bring nothing: the player has gone on elsewhere meanwhile. It stays with the store, and buys the next lane.
    private bool IsLaneOpenOrOver(PromotionPurchaseContext context) => context.OfferData is { Mission.IsTab: true, Limit.Max: var most }
        && (PurchasesOf(context) >= most || liveOpModelDataProvider.GetPurchaseCounter(context.Id, End, offerIndex: -1) > 0);

    private void CompletePurchase(PromotionPurchaseContext context, bool isRestore, bool claimAtOnce)
    {
        // First, for the counter says which rewards this purchase brings.
        var offer = context.OfferData;
        liveOpModelDataProvider.IncrementPurchaseCounter(context.Id, offer.Id, offer.Index);

        var payload = DescribeEarning(context);
        if (isRestore)
        {
            var rewards = offer.Rewards ?? offer.LegacyRewards ?? offer.RewardsOfPurchase(PurchasesOf(context));
            _immediatePromotionRewardClaimStrategy.ClaimRewards(rewards, payload, promotionEnded: false, isPopupDisplayed: false, promotionId: null, offer.Id);
        }

        SignalBus.Get<PromotionPurchaseCompletedSignal>().Invoke(new(context.Id, offer, payload, isRestore, context.PromotionViewData?.ImpressionSource ?? "restore"));
        SignalBus.Get<UpdatePlayButtonUISignal>().Invoke();
        TrackOfferPurchased(context);
        if (claimAtOnce)
            Claim(context);
    }

    private void TrackOfferPurchased(PromotionPurchaseContext context)
    {
        var offer = context.OfferData;
        var type = offer.Payment.Type switch
        {
            OfferPaymentKind.Real => "hard_purchase",
            OfferPaymentKind.Virtual => CurrencyOf(offer.Payment),
            _ => "unknown",
        };
        metricsReporter.Send("client_promotion_offer_purchased", [new("source", context.Id), new("reason", offer.Id), new("type", type), new("product_id", offer.Sku)]);
    }

    private void TrackSoftCurrencyPurchase(PromotionPurchaseContext context, string? failure)
    {
        if (failure == null)
            SignalBus.Get<SoftCurrencyPurchaseSignal>().Invoke(new(context));

        var payment = context.OfferData.Payment;
        metricsReporter.Send("client_purchase_completed", payment.Price,
        [
            new("type", payment.Currency == OfferCurrencyKind.Free ? "free" : "soft_purchase"), new("status", failure == null ? "OK" : "ERROR"),
            new("reason", failure), new("product_id", CurrencyOf(payment)),
        ]);
    }
}
