using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>What reports take from a store's receipt.</summary>
public sealed record PurchaseReceipt(string? PurchaseData, string? Signature, string? OrderId)
{
    /// <summary>A receipt that can't be read is logged, and gives empty texts.</summary>
    public static PurchaseReceipt Read(string receipt)
    {
        try
        {
            var unified = Json.Read<UnifiedReceipt>(receipt) ?? throw new JsonException("The receipt is empty");
            var signed = unified.Payload == null ? null : Json.Read<IAPReceipt>(unified.Payload);
            return new(signed?.json, signed?.signature, Json.Read<ReceiptData>(signed?.json ?? "{}")?.orderId);
        }
        catch (JsonException error)
        {
            CoreLogger.LogError(error.Message, ErrorTags.JsonConvert);
            return new("", "", "");
        }
    }

    private sealed record UnifiedReceipt(string? Payload);

    private sealed record IAPReceipt(string? json, string? signature);

    private sealed record ReceiptData(string? orderId);
}
