using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.States;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Cards;

/// <summary>The cards of each player, as the game has told them last. Only who has a card can give it away.</summary>
internal sealed class CardCollections(StateStore states, Database database) : IStateListener
{
    public string Domain => "cards";

    /// <summary>What the game tells now has no longer what it gave away before.</summary>
    public void OnState(string playerId, JsonElement state) => database.Execute($"DELETE FROM sent_cards WHERE player = {playerId}");

    /// <param name="sent">The gifts in which copies of this card have gone out. The album lists those whose copy has left it.</param>
    /// <returns>The copies that are left when all these gifts are counted.</returns>
    public int CopiesLeft(string playerId, string albumId, string cardId, IReadOnlyCollection<string> sent)
    {
        var album = AlbumsOf(playerId).Find(albumId);
        var settled = (album.Find("donatedTeamGiftIds") as JsonArray)?.Select(id => id.As<string>()).ToHashSet() ?? [];
        return CopiesIn(album, cardId) - sent.Count(gift => !settled.Contains(gift));
    }

    /// <summary>Counts copies that leave the player's albums. False when no album has so many left.</summary>
    public bool TrySend(string playerId, string cardId, int copies)
    {
        var sent = copies + (database.Number($"SELECT copies FROM sent_cards WHERE player = {playerId} AND card = {cardId}") ?? 0);
        if (AlbumsOf(playerId) is not JsonObject albums || !albums.Any(album => CopiesIn(album.Value, cardId) >= sent))
            return false;
        database.Execute($"REPLACE INTO sent_cards VALUES ({playerId}, {cardId}, {sent})");
        return true;
    }

    private static int CopiesIn(JsonNode? album, string cardId) => album.Find("collectedCards", cardId, "amount").As<int>();

    private JsonNode? AlbumsOf(string playerId) => JsonNode.Parse(states.Get(playerId, Domain) ?? "null").Find("seasons");
}

internal sealed class SentCardTables : ITables
{
    public string Feature => "sent cards";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE sent_cards (player TEXT NOT NULL, card TEXT NOT NULL, copies INTEGER NOT NULL, PRIMARY KEY (player, card))"];
}
