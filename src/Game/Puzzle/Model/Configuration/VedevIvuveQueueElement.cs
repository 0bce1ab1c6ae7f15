namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>A kind of queue item that is drawn by a view of its own.</summary>
public sealed class VedevIvuveQueueElement
{
    /// <summary>The view type id; the kind's template and its part of the pool have the same name.</summary>
    public required string Id { get; init; }

    /// <summary>The views that are made in advance.</summary>
    public required int InitialPoolAmount { get; init; }
}
