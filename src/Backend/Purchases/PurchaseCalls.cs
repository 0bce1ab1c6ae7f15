using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Purchases;

/// <summary>
/// Looks at the receipts of purchases before the game hands out the goods. Each belongs to one player and one product.
/// The receipts come from a store that takes no money, so they bear no signature.
/// </summary>
internal sealed class PurchaseCalls(Database database) : ICalls, ITopics, IGuestListener
{
    // The numbers by which the game understands the answer.
    private const int Success = 1;
    private const int UnreadableReceipt = 2;
    private const int InvalidPurchase = 5;
    private const int ValidationFailed = 0;
    private const int AlreadyGranted = 5;

    public void Map(Routes routes) =>
        routes.PostRepeatable("api/v1/users/{userId}/verify-purchase", call => new { outcome = Examine(call.CallerId, call.Read<JsonObject>()) });

    public void Map(Topics topics) =>
        topics.Answer("iap-service", "verifyAndAck", frame => new { validationStatus = Acknowledge(frame.PlayerId, frame.Read<Acknowledgement>().Receipt) });

    // The goods of a purchase may not have been handed out yet.
    public void OnSignedIn(string guestId, string playerId) => database.Execute($"UPDATE purchases SET player = {playerId} WHERE player = {guestId}");

    // The game has granted the goods already; this decides only whether the purchase counts in its reports.
    private int Acknowledge(string userId, string purchaseData)
    {
        if (ReadPurchase(() => JsonNode.Parse(purchaseData)) is not var (token, productId))
            return ValidationFailed;

        return IsOwn(userId, token, productId) ? Success : AlreadyGranted;
    }

    private int Examine(string userId, JsonObject request)
    {
        // Texts inside of texts, as stores have it.
        if (ReadPurchase(() => Parse(Parse(Parse(request["token"])?["Payload"])?["json"])) is not var (token, productId))
            return UnreadableReceipt;

        var isAsClaimed = request["product_name"] is JsonValue claim && claim.TryGetValue<string>(out var claimedId) && claimedId == productId;
        return isAsClaimed && IsOwn(userId, token, productId) ? Success : InvalidPurchase;

        static JsonNode? Parse(JsonNode? text) => (string?)text is { } json ? JsonNode.Parse(json) : null;
    }

    // The same player may ask again, for the first answer may never have arrived.
    private bool IsOwn(string userId, string token, string productId)
    {
        database.Execute($"INSERT OR IGNORE INTO purchases VALUES ({token}, {userId}, {productId})");
        return database.Number($"SELECT 1 FROM purchases WHERE token = {token} AND player = {userId} AND product = {productId}") != null;
    }

    private static (string Token, string ProductId)? ReadPurchase(Func<JsonNode?> read)
    {
        try
        {
            var bought = read();
            return ((string?)bought?["purchaseToken"], (string?)bought?["productId"]) is ({ Length: > 0 } token, { Length: > 0 } productId) ? (token, productId) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private sealed record Acknowledgement(string Receipt);
}

internal sealed class PurchaseTables : ITables
{
    public string Feature => "purchases";

    public IReadOnlyList<string> Steps => ["CREATE TABLE purchases (token TEXT PRIMARY KEY, player TEXT NOT NULL, product TEXT NOT NULL)"];
}
