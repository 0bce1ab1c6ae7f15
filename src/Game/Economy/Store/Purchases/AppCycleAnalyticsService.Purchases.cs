using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Base.Analytics;

// What is bought for money.
public partial interface IAppCycleAnalyticsService
{
    /// <summary>Reports a purchase. A failure is logged and never keeps the player from the goods.</summary>
    /// <param name="isPreVerification">Nobody has checked the receipt yet, so no outside service hears of it.</param>
    void SendInAppAnalyticsEvent(
        string eventName, PlatformPurchase purchase, bool isFirstPurchase, IReadOnlyDictionary<string, object?>? additionalFields, bool isPreVerification);

    void SendPurchaseFail(PurchaseFailReason outcome, string productId, IReadOnlyDictionary<string, object?>? enrichmentParams);

    void SendPurchaseFail(string reason, string productId, IReadOnlyDictionary<string, object?>? enrichmentParams);

    void SendPurchaseVerifySentAnalyticsEvent(PurchaseVerifyAnalyticsArgs args);

    void SendPurchaseVerificationStatus(int purchaseStatus);

    void SendBoughtVavUdevevOrovi2Stat(float price, string currency);
}

public sealed partial class AppCycleAnalyticsService
{
    public const string InAppPurchaseClientEventName = "in_app_purchase_client";

    // The latest purchase of each product, for the events of its goods.
    private readonly Dictionary<string, (string TransactionId, string? ReceiptId)> _inAppPurchaseParams = [];

    private Lazy<IIapService> _products = null!;

    [Inject]
    public void InjectPurchases(Lazy<IIapService> products) => _products = products;

    public void SendInAppAnalyticsEvent(
        string eventName, PlatformPurchase purchase, bool isFirstPurchase, IReadOnlyDictionary<string, object?>? additionalFields, bool isPreVerification)
    {
        try
        {
            var product = purchase.Product;
            CreatePurchase(eventName, purchase, additionalFields, isPreVerification).Send(flushImmediately: true);
            if (eventName == InAppPurchaseClientEventName)
                AppLovinAnalyticsService.Instance.SendInAppPurchase(product.Id, (double)product.LocalizedPrice, product.IsoCurrencyCode, purchase.TransactionId);
            if (isFirstPurchase && !isPreVerification)
                SendFirstPurchase(product);
        }
        catch (Exception error)
        {
            CoreLogger.LogError(error.Message, ErrorTags.JsonConvert);
        }
    }

    public void SendPurchaseFail(PurchaseFailReason outcome, string productId, IReadOnlyDictionary<string, object?>? enrichmentParams) =>
        SendPurchaseFail($"{outcome}", productId, enrichmentParams);

    public void SendPurchaseFail(string reason, string productId, IReadOnlyDictionary<string, object?>? enrichmentParams) =>
        CreateEvent("purchase_fail").AddParam("reason", reason).AddParam("product_id", productId).AddParams(enrichmentParams).Send();

    public void SendPurchaseVerifySentAnalyticsEvent(PurchaseVerifyAnalyticsArgs args) =>
        CreateEvent("purchase_verify_sent").AddParam("product_id", args.ProductId).AddParam("request_type", args.RequestType).Send();

    public void SendPurchaseVerificationStatus(int purchaseStatus) =>
        CreateEvent("client_purchase_verification_sent").AddParam("purchase_status", purchaseStatus).Send(flushImmediately: true);

    public void SendBoughtVavUdevevOrovi2Stat(float price, string currency) =>
        CreateEvent("bought_qiro_biggercoins2").AddParam("price", price).AddParam("currency", currency).Send();

    private static void AddSource(IAnalyticsEvent bought, string productId, IReadOnlyDictionary<string, object?>? fields)
    {
        var isPromotion = $"{fields?.GetValueOrDefault("source")}" == "Promotion";
        if (!isPromotion)
        {
            bought.AsDictionary().TryAdd("source", "Store");
            bought.AddParam("product_name", productId);
        }

        bought.AddParams(fields);
        if (isPromotion && fields!.TryGetValue("event_id", out var eventId))
            bought.AddParam("promotion_event_id", eventId);
    }

    private void ListenToPurchases() => _subscriptions.On(SignalBus.Get<PurchaseVerifyRequestSentSignal>(), SendPurchaseVerifySentAnalyticsEvent);

    private IAnalyticsEvent CreatePurchase(string name, PlatformPurchase purchase, IReadOnlyDictionary<string, object?>? fields, bool isPreVerification)
    {
        var (product, receipt) = (purchase.Product, PurchaseReceipt.Read(purchase.Receipt));
        _inAppPurchaseParams[product.Id] = (purchase.TransactionId, receipt.OrderId);
        var model = _products.Value.GetInAppModel(product.Id) ?? throw new InvalidOperationException($"The product {product.Id} has no model");

        var bought = RegisterEvent(new IAPAnalyticsEvent(
            name,
            isPreVerification ? AnalyticsSdkIdFlags.Default : AnalyticsSdkIdFlags.Purchasing,
            product.Id,
            product.IsoCurrencyCode,
            (double)product.LocalizedPrice,
            purchase.TransactionId,
            receipt.Signature,
            receipt.PurchaseData));
        With(bought, ParameterGroup.LevelBalancing);
        if (GameState == GameState.NORMALSEQUENCE)
            With(bought, ParameterGroup.TimedLevel);

        // A sale's coins are those that the player was promised, also when the sale has ended since.
        RewardsUtil.AddAllRewardParams(bought.AsDictionary(), model.giftData ?? StoreData.GoodsOf(model, purchase.PromisedCoins));
        bought.AddParam("promotion_event_id", null);
        if (model.inAppType is InAppType.Bundle or InAppType.CoinPack && StoreData.PlayerActivityTrackRecord.inSale)
        {
            var goods = model.giftData is { } listed ? StoreData.CalculateCoinsWithSale(listed) : StoreData.GoodsOf(model, purchase.PromisedCoins);
            RewardsUtil.SetCoinsRewardParam(bought.AsDictionary(), RewardsUtil.GetCalculatedRewards(goods).Coins);
            With(bought, ParameterGroup.StoreSale);
        }

        AddSource(bought, product.Id, fields);
        bought
            .AddParam("currency", product.IsoCurrencyCode)
            .AddParam("price", (float)product.LocalizedPrice)
            .AddParam("product_id", product.Id)
            .AddParam("valid", 1)
            .AddParam("price_point_usd", _products.Value.GetDollarEquivalent(product.Id))
            .AddParam("transaction_id", purchase.TransactionId)
            .AddParam("receipt_id", receipt.OrderId)
            .AddParam("paying_user", true.ToAnalyticsBool());
        AddFirebaseAppInstanceId(bought);
        return bought;
    }

    private void SendFirstPurchase(PlatformProduct product) => CreateEvent("af_ftd", AnalyticsSdkIdFlags.AppsFlyer)
        .AddParam("af_currency", "USD")
        .AddParam("af_revenue", (float)_products.Value.GetDollarEquivalent(product.Id))
        .AddParam("af_currency_local", product.IsoCurrencyCode)
        .AddParam("af_revenue_local", (float)product.LocalizedPrice)
        .Send(flushImmediately: true);

    private void AddLatestPurchase(IAnalyticsEvent earned, string? productId)
    {
        if (productId == null || !_inAppPurchaseParams.TryGetValue(productId, out var purchase))
            return;

        earned.AddParam("transaction_id", purchase.TransactionId);
        if (!string.IsNullOrEmpty(purchase.ReceiptId))
            earned.AddParam("receipt_id", purchase.ReceiptId);
    }
}
