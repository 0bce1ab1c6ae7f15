using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Tests.Base.Analytics;

/// <summary>A feature's analytics service, without the common parameters.</summary>
internal sealed class TestEvents(TestGame game) : AnalyticsServiceBase(game.Get<IAnalyticsWrapperSender>(), new EmptyAnalyticsDecorator())
{
    public void Send(string name, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) => CreateEvent(name, toSdks).Send();

    /// <summary>Sends "test" events whose parameter "n" counts up.</summary>
    public void SendNumbered(int first, int count)
    {
        foreach (var n in Enumerable.Range(first, count))
            CreateEvent("test").AddParam("n", n).Send();
    }

    public void SendPurchase(string transactionId) =>
        RegisterEvent(new IAPAnalyticsEvent("test_purchase", AnalyticsSdkIdFlags.Purchasing, "coins", "EUR", 1.5, transactionId, "sig", transactionId)).Send();
}
