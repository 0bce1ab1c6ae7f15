using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>What the backend says of a receipt that came over the socket.</summary>
public sealed record VerifyAndAckPurchaseResponse(int ValidationStatus);

/// <summary>Shows the backend the receipt of a purchase that was granted already. Its answer decides only what is reported.</summary>
public sealed class IAPAck(
    IWebsocketRequestService requests,
    IUserInfo userInfo,
    IMetricsReporter metrics,
    PurchaseReports reports,
    IAppsFlyerPurchaseConfiguration attribution,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger)
{
    public const int ValidationFailedStatus = 0;
    public const int ValidationSucceededStatus = 1;
    public const int PurchaseAlreadyGrantedStatus = 5;

    private const string Topic = "iap-service";
    private const string Action = "verifyAndAck";
    private const int RequestTimeoutSeconds = 25;
    private const int RequestRetryCount = 1;
    private const int VerifyAndAckRequestTtl = 30;

    public static bool IsApprovedByBackend(WebsocketRequestResult<VerifyAndAckPurchaseResponse> result) =>
        result is { IsSuccess: true, Data.ValidationStatus: ValidationSucceededStatus };

    public static bool IsRejectedByBackend(WebsocketRequestResult<VerifyAndAckPurchaseResponse> result) =>
        result is { IsSuccess: true, Data.ValidationStatus: ValidationFailedStatus or PurchaseAlreadyGrantedStatus };

    /// <param name="reportVerifiedPurchase">Called when the backend approves.</param>
    public async Task SendVerifyAndAckPurchaseAsync(Guid transactionId, bool restoredPurchase, PlatformPurchase purchase, Action? reportVerifiedPurchase)
    {
        if (PurchaseReceipt.Read(purchase.Receipt) is not { PurchaseData.Length: > 0 } receipt)
        {
            logger.Error("The receipt wrapper is null!", ErrorTags.IAP);
            ReportValidationNotRequested(purchase.TransactionId);
            return;
        }

        var payload = new
        {
            userId = userInfo.UserId, receipt = receipt.PurchaseData, platform = "desktop", signature = receipt.Signature,
            metadata = new { title_id = $"{transactionId}", request_type = restoredPurchase ? "restore" : "regular" },
        };
        try
        {
            metrics.Send("client_purchase_verification_sent", 1, [new("product_name", purchase.Product.Id)]);
            reports.VerificationRequested(purchase, restoredPurchase);
            if (reportVerifiedPurchase != null || attribution.IsDelayAppsFlyerPurchaseEnabled)
                await RequestVerifyAndAckAsync(purchase.TransactionId, payload, reportVerifiedPurchase);
            else
                requests.Send(Topic, Action, payload);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The attribution's events are held back until they hear of a result.
            logger.Error($"VerifyAndAckPurchaseResponse response's not valid - {e.Message}.", ErrorTags.IAP);
            ReportValidationNotRequested(purchase.TransactionId);
        }
    }

    public void ReportValidationNotRequested(string storeTransactionId) => Announce(storeTransactionId, !attribution.IsStrictPurchaseValidationEnabled);

    private async Task RequestVerifyAndAckAsync(string storeTransactionId, object payload, Action? reportVerifiedPurchase)
    {
        var isStrict = attribution.IsStrictPurchaseValidationEnabled;
        var isValid = !isStrict;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(shutdown.Token);
        try
        {
            var request = requests.Request<VerifyAndAckPurchaseResponse>(Topic, Action, payload, RequestTimeoutSeconds, RequestRetryCount);
            if (await Task.WhenAny(request, Wait.RealSeconds(VerifyAndAckRequestTtl, patience.Token)) != request)
            {
                if (!shutdown.Token.IsCancellationRequested)
                    logger.Warning($"VerifyAndAck request exceeded TTL of {VerifyAndAckRequestTtl}s.", ErrorTags.IAP);
                return;
            }

            var result = await request;
            isValid = isStrict ? IsApprovedByBackend(result) : !IsRejectedByBackend(result);
            if (IsApprovedByBackend(result))
                reportVerifiedPurchase?.Invoke();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"VerifyAndAck request failed - {e.Message}.", ErrorTags.IAP);
        }
        finally
        {
            patience.Cancel();
            Announce(storeTransactionId, isValid);
        }
    }

    private void Announce(string storeTransactionId, bool isValid)
    {
        if (attribution.IsDelayAppsFlyerPurchaseEnabled)
            SignalBus.Get<PurchaseValidationCompletedSignal>().Invoke(storeTransactionId, isValid);
    }
}
