using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Cards;

/// <summary>Draws, for each kind of pack of a player's album, the cards that it would hold if it were opened next.</summary>
internal sealed class CardGenerationTopics(PlayerEvents events, CardDrawDocument draw, Pushes pushes) : ITopics
{
    public void Map(Topics topics) => topics.Hear("cards-generation-service", "generate", Generate);

    private void Generate(Frame frame)
    {
        Dictionary<string, object> albums = [];
        foreach (var (eventId, collection) in frame.Read<Request>().Albums)
        {
            if (collection != null && events.Find(frame.PlayerId, eventId) is { Entry.Type: AlbumSeasons.Type } listed)
                albums[eventId] = DrawAlbum(listed, collection);
        }

        pushes.Send(frame.Sender, "generatedCards", new { albums });
    }

    private object DrawAlbum(PlayerEvent listed, Collection collection)
    {
        var album = Json.ReadStored<Album>(Json.Write(listed.Describe()["config"]));
        var owned = new SortedDictionary<string, int>(StringComparer.Ordinal);
        foreach (var (id, card) in collection.CollectedCards.Where(card => card.Value is { Amount: > 0 }))
            owned[id] = card!.Amount;

        // The same collection gets the same draw, so asking again is no way to better cards.
        var seed = SHA256.HashData(Encoding.UTF8.GetBytes(Json.Write(new { listed.PlayerId, listed.Id, collection.OldCardSequence, owned })));
        var random = new Random(BinaryPrimitives.ReadInt32LittleEndian(seed));
        List<Card> cards = [.. album.Sets.SelectMany(set => set.Cards)];
        return new
        {
            packUuid = new Guid(seed.AsSpan(0, 16)),
            packs = album.Packs.ToDictionary(pack => pack.Key, pack => new
            {
                cards = DrawPack(pack.Value, cards, owned, random).ConvertAll(card => new { cardId = card.Id, analytics = new { } }),
                analytics = new { },
            }),
        };
    }

    /// <summary>No card comes twice. A pack without stars promises a new card, as long as there is one.</summary>
    private List<Card> DrawPack(Pack pack, List<Card> cards, SortedDictionary<string, int> owned, Random random)
    {
        var promised = Math.Max(pack.NewCards, pack.Tooltip <= 0 ? 1 : 0);
        List<Card> drawn = [];
        while (drawn.Count < pack.Size && cards.Except(drawn).ToList() is { Count: > 0 } left)
        {
            var missing = drawn.Count < promised ? left.FindAll(card => !owned.ContainsKey(card.Id)) : [];
            drawn.Add(Pick(missing.Count > 0 ? missing : left, pack.Tooltip, random));
        }

        return drawn;
    }

    private Card Pick(List<Card> cards, int packStars, Random random)
    {
        var lot = random.NextInt64(cards.Sum(card => (long)draw.WeightOf(packStars, card.Rarity)));
        return cards.First(card => (lot -= draw.WeightOf(packStars, card.Rarity)) < 0);
    }

    private sealed record Request(Dictionary<string, Collection?> Albums);

    private sealed record Collection(Dictionary<string, Owned?> CollectedCards, int OldCardSequence = 0);

    private sealed record Owned(int Amount);

    private sealed record Album(List<Set> Sets, Dictionary<string, Pack> Packs);

    private sealed record Set(List<Card> Cards);

    private sealed record Card(string Id, int Rarity = 1);

    /// <param name="Tooltip">Its stars.</param>
    private sealed record Pack(int Size, int Tooltip = 1, int NewCards = 0);
}
