using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Has the backend look at a receipt before the player gets anything for it.</summary>
public sealed class IAPVerifier(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo userInfo, ILogger logger)
{
    // No second attempt: what stays open is asked for again anyway.
    private readonly HttpProxy _proxy = proxies.Create(new() { JsonSettings = Json.SnakeCase, Timeout = 2, RetryAttempts = 1 });

    /// <summary>What the backend found. By these numbers it says so.</summary>
    public enum Outcome
    {
        /// <summary>There was no answer, or none that can be understood.</summary>
        Unknown = 0,
        Success = 1,
        InputReceiptMarshalError = 2,
        MalformedResponseError = 3,
        MarshalError = 4,
        InvalidPurchase = 5,
        RemoteTimeout = 6,
    }

    public async Task<Outcome> SendVerifyPurchaseAsync(PlatformPurchase purchase)
    {
        var product = purchase.Product;
        try
        {
            var answer = await _proxy.Post<VerifyPurchaseHttpResponse>(backend.Address($"api/v1/users/{userInfo.UserId}/verify-purchase"), new VerifyPurchaseHttpRequest(
                "desktop", GameConfiguration.AppClientName, userInfo.UserId, product.Id, purchase.Receipt,
                (float)product.LocalizedPrice, product.Price, product.IsoCurrencyCode));
            logger.Info("SendVerifyPurchaseAsync response is valid.", ErrorTags.IAP);
            return answer?.Outcome ?? Outcome.Unknown;
        }
        catch (BackendCommunicationException e)
        {
            HttpMigrationUtilities.GetErrorTypeAndMessage(e.Details, out _, out var message);
            logger.Info($"SendVerifyPurchaseAsync response's not valid - {message}.", ErrorTags.IAP);
            return Outcome.Unknown;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The player waits for an outcome, whatever happened.
            logger.Exception(e, ErrorTags.IAP);
            return Outcome.Unknown;
        }
    }

    private sealed record VerifyPurchaseHttpRequest(
        string Platform, string BundleId, string? DeviceId, string ProductName, string Token,
        float LocalizedPrice, string LocalizedPriceString, string IsoCurrencyCode);

    private sealed record VerifyPurchaseHttpResponse(Outcome Outcome);
}
