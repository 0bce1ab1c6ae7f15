using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store.Purchases;

/// <param name="RequestType">"regular" or "restore".</param>
public sealed record PurchaseVerifyAnalyticsArgs(string ProductId, string RequestType);

/// <summary>The backend was asked whether a purchase is good.</summary>
public sealed class PurchaseVerifyRequestSentSignal : Signal<PurchaseVerifyAnalyticsArgs>;
