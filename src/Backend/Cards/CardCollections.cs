using System.Text.Json.Nodes;
using Oravine.Backend.States;

namespace Oravine.Backend.Cards;

/// <summary>The cards of each player, as the game has told them last. Only who has a card can give it away.</summary>
internal sealed class CardCollections(StateStore states) : IService
{
    /// <param name="sent">The gifts in which copies of this card have gone out. The album lists those whose copy has left it.</param>
    /// <returns>The copies that are left when all these gifts are counted.</returns>
    public int CopiesLeft(string playerId, string albumId, string cardId, IReadOnlyCollection<string> sent)
    {
        var album = AlbumsOf(playerId).Find(albumId);
        var settled = (album.Find("donatedTeamGiftIds") as JsonArray)?.Select(id => id.As<string>()).ToHashSet() ?? [];
        return CopiesIn(album, cardId) - sent.Count(gift => !settled.Contains(gift));
    }

    /// <summary>Whether one of the player's albums has so many copies.</summary>
    public bool Has(string playerId, string cardId, int copies) =>
        AlbumsOf(playerId) is JsonObject albums && albums.Any(album => CopiesIn(album.Value, cardId) >= copies);

    private static int CopiesIn(JsonNode? album, string cardId) => album.Find("collectedCards", cardId, "amount").As<int>();

    private JsonNode? AlbumsOf(string playerId) => JsonNode.Parse(states.Get(playerId, "cards") ?? "null").Find("seasons");
}
