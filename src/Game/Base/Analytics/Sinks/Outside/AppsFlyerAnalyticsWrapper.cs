/*
 * Forwards ordinary events to the attribution SDK as texts and treats purchases apart. If delaying
 * is enabled, a purchase with a transaction id waits until the validation signal brings its
 * result; both the waiting purchases and the results are kept by that id, so either may come
 * first. Shutting down settles what is still waiting and forgets both.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The sink of the attribution service. It can hold a purchase back until the backend has found it valid.</summary>
public sealed class AppsFlyerAnalyticsWrapper(IAttributionSdk sdk, IConfigDefaultsService configDefaults, IAppsFlyerPurchaseConfiguration purchaseConfiguration)
    : AnalyticsWrapperBase, IService
{
    private const string SimplifiedPurchaseEventToggleKey = "appsflyer_simplified_purchase_event";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Ordered, so that a flush at shutdown goes through the transactions in the order in which
    /// they began to wait. Each holds a list, as several events may carry the same id.
    /// </summary>
    private readonly OrderedDictionary<string, List<IAPAnalyticsEvent>> _pendingValidationPurchaseEvents = [];
    /// <summary>
    /// Keeps results for purchases that arrive after their validation, which could otherwise wait
    /// for a signal that has already passed.
    /// </summary>
    private readonly Dictionary<string, bool> _purchaseValidationResults = [];

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.AppsFlyer;

    public Task InitializeAsync()
    {
        // Only subscribes; events still wait in the base class until Initialize is called.
        _subscriptions.On(SignalBus.Get<PurchaseValidationCompletedSignal>(), OnPurchaseValidationCompleted);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // Unsubscribes before the flush, so that no further result can change the waiting
        // purchases meanwhile.
        _subscriptions.Clear();
        FlushPendingPurchaseEvents();
        return Task.CompletedTask;
    }

    protected override void DoSendEvent(IAnalyticsEvent evt)
    {
        // A purchase without a transaction id is sent at once even if delaying is enabled, since
        // no result could be matched to it.
        if (evt is not IAPAnalyticsEvent purchase)
            sdk.SendEvent(evt.Name, evt.AsDictionary().ToDictionary(pair => pair.Key, pair => pair.Value?.ToString()));
        else if (purchaseConfiguration.IsDelayAppsFlyerPurchaseEnabled && purchase.TransactionId is { Length: > 0 } transactionId)
            HandleDelayedPurchaseEvent(purchase, transactionId);
        else
            SendPurchaseEvent(purchase);
    }

    private void HandleDelayedPurchaseEvent(IAPAnalyticsEvent purchase, string transactionId)
    {
        // No result yet: the purchase waits. Valid: it goes out now. Invalid: it is dropped.
        if (!_purchaseValidationResults.TryGetValue(transactionId, out var isValid))
        {
            _pendingValidationPurchaseEvents.TryAdd(transactionId, []);
            _pendingValidationPurchaseEvents[transactionId].Add(purchase);
        }
        else if (isValid)
        {
            SendPurchaseEvent(purchase);
        }
    }

    private void OnPurchaseValidationCompleted(string transactionId, bool isValid)
    {
        if (string.IsNullOrEmpty(transactionId))
            return;
        _purchaseValidationResults[transactionId] = isValid;
        // Remove stands first in the condition so that a refused transaction leaves the waiting
        // list too; only a valid one is then sent.
        if (_pendingValidationPurchaseEvents.Remove(transactionId, out var pending) && isValid)
            pending.ForEach(SendPurchaseEvent);
    }

    private void FlushPendingPurchaseEvents()
    {
        // Under strict validation, purchases without a result are dropped; otherwise they are sent
        // unconfirmed rather than lost.
        if (!purchaseConfiguration.IsStrictPurchaseValidationEnabled)
        {
            foreach (var pending in _pendingValidationPurchaseEvents.Values)
                pending.ForEach(SendPurchaseEvent);
        }

        _pendingValidationPurchaseEvents.Clear();
        _purchaseValidationResults.Clear();
    }

    private void SendPurchaseEvent(IAPAnalyticsEvent purchase)
    {
        // The invariant culture keeps the point in "4.99" on devices whose language would write
        // "4,99".
        var price = purchase.Price.ToString(CultureInfo.InvariantCulture);
        // The toggle chooses between a plain event with revenue and currency, and handing the SDK
        // the store's key, signature and purchase data to validate.
        if (configDefaults.GetToggle(SimplifiedPurchaseEventToggleKey, false))
            sdk.SendEvent("af_purchase", new Dictionary<string, string?> { ["af_revenue"] = price, ["af_currency"] = purchase.Currency });
        else
            sdk.ValidateAndSendInAppPurchase(purchaseConfiguration.StorePublicKey, purchase.Signature, purchase.PurchaseData, price, purchase.Currency);
    }
}
