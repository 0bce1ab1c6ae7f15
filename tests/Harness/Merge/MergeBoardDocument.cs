using System.Reflection;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Harness.Merge;

/// <summary>A merge board as JSON defines it, and what the game around it lends.</summary>
public sealed class MergeBoardDocument
{
    public List<BoardItemData> Items { get; set; } = [];

    public List<List<BoardCellData>> Board { get; set; } = [];

    public Dictionary<string, List<ChainItemData>> Chains { get; set; } = [];

    /// <summary>Items beside the board, such as its main producer.</summary>
    public List<BesideData> Beside { get; set; } = [];

    public Dictionary<string, ProducerConsumptionTarget>? ProducersByOutputItemId { get; set; }

    public List<int> ScrollRowsPerArea { get; set; } = [];

    /// <summary>The items of one tap, tier by tier.</summary>
    public List<int> ItemsPerTap { get; set; } = [1];

    /// <summary>Every fifth tap brings one of these besides.</summary>
    public List<string> BonusItemIds { get; set; } = [];

    public SecondaryProducerData? SecondaryProducer { get; set; }

    public int Energy { get; set; } = 100;

    public bool HasQueue { get; set; }

    public bool RandomizeProducerOutputs { get; set; }

    public bool SelectProducerBeforeProducing { get; set; }

    /// <summary>One of the boards that lie beside this class: garden, tower or picnic.</summary>
    public static MergeBoardDocument Load(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"merge-board/{name}.json")
            ?? throw new FileNotFoundException($"There is no merge board '{name}'.");
        return Json.Read<MergeBoardDocument>(new StreamReader(stream).ReadToEnd())!;
    }

    public sealed record BesideData(string ItemId, int Row, int Column);

    /// <summary>What feeds the second producer, how many taps that gives, and what those bring in turn.</summary>
    public sealed record SecondaryProducerData(string FeedItemId, int TapsPerFeed, List<string> ItemIds);
}
