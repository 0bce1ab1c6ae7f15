using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.MergeGames.Areas;

/// <summary>The hidden areas of a board, numbered from 1. Each opens with an order; whichever that is, the lowest one opens.</summary>
public interface IAreaRevealState
{
    /// <summary>With the area's number, and the id of the order that has opened it; null when none has.</summary>
    event Action<int, string?>? AreaRevealed;

    int AreaCount { get; }

    bool IsAreaLocked(int areaIndex);

    /// <summary>One more than there are when all are open.</summary>
    int GetNextAreaIndexToReveal();

    /// <summary>Row by row, from the left.</summary>
    IReadOnlyList<BoardElementPosition> GetAreaPositions(int areaIndex);

    /// <summary>The first order that opens an area and isn't completed; null when all are.</summary>
    string? GetNextTriggerItemId();

    /// <summary>The order that belongs to the area; null beyond the list.</summary>
    string? GetTriggerItemId(int areaIndex);

    /// <summary>How far the board moves when the area opens.</summary>
    int GetScrollRows(int areaIndex);
}
