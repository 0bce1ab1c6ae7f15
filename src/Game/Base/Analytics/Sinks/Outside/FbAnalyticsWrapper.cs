/*
 * Splits events in two: purchases go to the network's own purchase call with price and currency,
 * everything else becomes an app event that carries a number only if it is a ValueAnalyticsEvent.
 */
namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The sink of the social network, which is ready from the start.</summary>
public sealed class FbAnalyticsWrapper : AnalyticsWrapperBase
{
    private readonly ISocialAnalyticsSdk _sdk;

    public FbAnalyticsWrapper(ISocialAnalyticsSdk sdk)
    {
        _sdk = sdk;
        // The field above is set first, so that the SDK is there for anything Initialize sets off.
        Initialize();
    }

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.FB;

    protected override void DoSendEvent(IAnalyticsEvent evt)
    {
        if (evt is not IAPAnalyticsEvent purchase)
        {
            _sdk.LogAppEvent(evt.Name, evt is ValueAnalyticsEvent valued ? valued.Value : null, evt.AsDictionary());
            return;
        }

        var parameters = new Dictionary<string, object?> { ["product_id"] = purchase.ProductId };
        if (!string.IsNullOrEmpty(purchase.TransactionId))
            parameters["transaction_id"] = purchase.TransactionId;
        _sdk.LogPurchase(purchase.Price, purchase.Currency, parameters);
    }
}
