using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Purchases;

/// <summary>What was bought, by the store's own numbers.</summary>
internal sealed class PurchaseData
{
    public Dictionary<string, Purchase> Purchases { get; init; } = [];
}

internal sealed record Purchase(string UserId, string ProductId);

/// <summary>
/// Looks at the receipts of purchases before the game hands out the goods. Each belongs to one player and one product.
/// The receipts come from a store that takes no money, so they bear no signature.
/// </summary>
internal sealed class PurchaseCalls(Document<PurchaseData> purchases, Tokens tokens)
{
    // The numbers by which the game understands the answer.
    private const int Success = 1;
    private const int UnreadableReceipt = 2;
    private const int InvalidPurchase = 5;

    public void Map(IEndpointRouteBuilder routes) => routes.MapPost("api/v1/users/{userId}/verify-purchase", Verify);

    private object Verify(HttpContext context, string userId, JsonObject request)
    {
        tokens.RequireOwner(context, userId);
        return new { outcome = Examine(userId, request) };
    }

    private int Examine(string userId, JsonObject request)
    {
        if (Read(request) is not { } receipt)
            return UnreadableReceipt;
        if (receipt.ProductId != receipt.ClaimedId)
            return InvalidPurchase;

        var claim = new Purchase(userId, receipt.ProductId);
        var known = purchases.Change(data => data.Purchases.TryAdd(receipt.Token, claim) ? claim : data.Purchases[receipt.Token]);
        // The same player may ask again, for the first answer may never have arrived.
        return known == claim ? Success : InvalidPurchase;
    }

    private static (string Token, string ProductId, string? ClaimedId)? Read(JsonObject request)
    {
        try
        {
            // Texts inside of texts, as stores have it.
            var bought = Parse(Parse(Parse(request["token"])?["Payload"])?["json"]);
            return ((string?)bought?["purchaseToken"], (string?)bought?["productId"]) is ({ Length: > 0 } token, { Length: > 0 } productId)
                ? (token, productId, (string?)request["product_name"])
                : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }

        static JsonNode? Parse(JsonNode? text) => (string?)text is { } json ? JsonNode.Parse(json) : null;
    }
}
