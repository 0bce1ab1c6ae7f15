namespace Oravine.Game.Base.Analytics;

/// <summary>A purchase for money, with all that a service needs to check it with the store.</summary>
public sealed class IAPAnalyticsEvent : AnalyticsEvent
{
    public IAPAnalyticsEvent(
        string name, AnalyticsSdkIdFlags toSdks, string? productName, string? currency, double price, string? transactionId, string? signature,
        string? purchaseData) : base(name, flushImmediately: false, toSdks)
    {
        AddParam("product_id", ProductId = productName);
        AddParam("transaction_id", TransactionId = transactionId);
        AddParam("price", Price = price);
        AddParam("currency", Currency = currency);
        AddParam("signature", Signature = signature);
        AddParam("purchase_data", PurchaseData = purchaseData);
    }

    public string? ProductId { get; }

    public string? TransactionId { get; }

    public double Price { get; }

    public string? Currency { get; }

    public string? Signature { get; }

    public string? PurchaseData { get; }
}
