using Oravine.Backend.Content;

namespace Oravine.Backend.Cards;

/// <summary>For each star class of pack, how likely a card of one star, of two stars and so on is.</summary>
internal sealed class CardDrawDocument(BackendOptions options) : Document<IReadOnlyList<int[]>>(options, "card-draw")
{
    /// <summary>A class or a rarity beyond the table counts as the last one.</summary>
    public int WeightOf(int packStars, int rarity)
    {
        var weights = Value[Math.Clamp(packStars, 0, Value.Count - 1)];
        return weights[Math.Clamp(rarity - 1, 0, weights.Length - 1)];
    }

    protected override IReadOnlyList<int[]> Read(Member root)
    {
        root.AllowOnly("weights");
        List<int[]> rows = [.. root["weights"].Items().Select(row => row.Items().Select(weight => weight.Whole(least: 1, most: 1_000_000)).ToArray())];
        return rows.Count > 0 && rows.TrueForAll(row => row.Length > 0) ? rows : throw root["weights"].Fault("must hold rows of weights");
    }
}
