using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Http;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Purchases;

/// <summary>
/// Looks at the receipts of purchases before the game hands out the goods. Each belongs to one player and one product.
/// The receipts come from a store that takes no money, so they bear no signature.
/// </summary>
internal sealed class PurchaseCalls(Database database) : ICalls
{
    // The numbers by which the game understands the answer.
    private const int Success = 1;
    private const int UnreadableReceipt = 2;
    private const int InvalidPurchase = 5;

    public void Map(Routes routes) =>
        routes.PostRepeatable("api/v1/users/{userId}/verify-purchase", call => new { outcome = Examine(call.CallerId, call.Read<JsonObject>()) });

    private int Examine(string userId, JsonObject request)
    {
        if (Read(request) is not { } receipt)
            return UnreadableReceipt;
        if (receipt.ProductId != receipt.ClaimedId)
            return InvalidPurchase;

        // The same player may ask again, for the first answer may never have arrived.
        database.Execute($"INSERT OR IGNORE INTO purchases VALUES ({receipt.Token}, {userId}, {receipt.ProductId})");
        var own = database.Number($"SELECT 1 FROM purchases WHERE token = {receipt.Token} AND player = {userId} AND product = {receipt.ProductId}");
        return own != null ? Success : InvalidPurchase;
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
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }

        static JsonNode? Parse(JsonNode? text) => (string?)text is { } json ? JsonNode.Parse(json) : null;
    }
}

internal sealed class PurchaseTables : ITables
{
    public string Feature => "purchases";

    public IReadOnlyList<string> Steps => ["CREATE TABLE purchases (token TEXT PRIMARY KEY, player TEXT NOT NULL, product TEXT NOT NULL)"];
}
