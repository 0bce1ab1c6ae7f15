using System.Runtime.InteropServices;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Producers;

/// <summary>A producer's items as cards: each lies in the deck as often as it counts.</summary>
internal static class Deck
{
    public static List<string> Shuffle(IEnumerable<ProducerCycleItemData>? items)
    {
        List<string> deck = [.. (items ?? []).SelectMany(item => Enumerable.Repeat(item.ItemId!, Math.Max(item.Count, 0)))];
        Dice.Shuffle(CollectionsMarshal.AsSpan(deck));
        return deck;
    }
}
