using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Gifts;

/// <summary>The gifts that wait for players. Each is pushed when it comes and whenever the game asks, until the game acknowledges it.</summary>
internal sealed class GiftPost(Database database, AccountStore accounts, Pushes pushes, TimeProvider time) : IGuestListener
{
    private const string Topic = "gifts";

    /// <summary>A gift whose id waits already is a repetition. One for a made-up player ends here.</summary>
    /// <param name="recipient">A player's hash, as is <paramref name="fromUser"/>.</param>
    /// <param name="gift">Has at least "id", "type", "name" and "amount".</param>
    /// <param name="expiresAt">In milliseconds of this backend's clock; null for a gift that waits for ever.</param>
    public void Give(string recipient, string source, string fromUser, string giftId, object gift, long? expiresAt = null)
    {
        var parcel = new { source, fromUser, gift };
        if (accounts.PlayerWithHash(recipient) is { } playerId
            && database.Execute($"INSERT OR IGNORE INTO gifts VALUES ({playerId}, {giftId}, {Json.Write(parcel)}, {expiresAt})") > 0)
            pushes.Send(playerId, Topic, new { gifts = new[] { parcel } });
    }

    /// <summary>The oldest first.</summary>
    public List<JsonNode?> WaitingFor(string playerId) =>
        database.Query(
            $"SELECT json FROM gifts WHERE player = {playerId} AND (expires_at IS NULL OR expires_at > {time.NowMs()}) ORDER BY rowid", row => JsonNode.Parse(row.GetString(0)));

    public void PushWaiting(Connection connection) => pushes.Send(connection, Topic, new { gifts = WaitingFor(connection.PlayerId) });

    public void Acknowledge(string playerId, string? giftId) => database.Execute($"DELETE FROM gifts WHERE player = {playerId} AND id = {giftId}");

    public void OnSignedIn(string guestId, string playerId) => database.Execute($"UPDATE OR REPLACE gifts SET player = {playerId} WHERE player = {guestId}");
}

internal sealed class GiftTables : ITables
{
    public string Feature => "gifts";

    public IReadOnlyList<string> Steps =>
    [
        "CREATE TABLE gifts (player TEXT NOT NULL, id TEXT NOT NULL, json TEXT NOT NULL, UNIQUE (player, id))",
        "ALTER TABLE gifts ADD COLUMN expires_at INTEGER",
    ];
}
