/*
 * Lists the places around a start, or of the whole board, in an order that depends only on the
 * strategy, the start and the board's size. Both public methods go through Find, which picks the
 * candidates, drops those off the board and then asks the caller's condition. The sequence is
 * lazy: GetPositions runs it to the end, while TryGetFirstPosition stops at the first hit. The
 * provider keeps no state between calls, so a place that was given out is offered again unless the
 * condition refuses it.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>In which order places around a start are tried.</summary>
public enum PositionProviderStrategyType
{
    /// <summary>None at all.</summary>
    Default = 0,

    /// <summary>The four neighbours.</summary>
    Orthogonal = 1,

    /// <summary>The whole board in growing squares around the start.</summary>
    Radial = 2,

    /// <summary>The eight neighbours.</summary>
    Adjacent = 3,

    /// <summary>The whole board in reading order, wherever the start is.</summary>
    TopLeftFill = 4,
}

/// <summary>Finds places on a board in a fixed order.</summary>
public interface IPositionProvider
{
    /// <summary>
    /// The list is in the order of trial, so the first entry is the preferred one. It is empty, not
    /// null, when no place fits.
    /// </summary>
    List<BoardElementPosition> GetPositions(
        BoardElementPosition startPosition, PositionProviderStrategyType strategyType, Func<BoardElementPosition, bool>? condition = null);

    /// <summary>Gives the start itself when there is none.</summary>
    bool TryGetFirstPosition(
        BoardElementPosition startPosition, PositionProviderStrategyType strategyType, out BoardElementPosition position,
        Func<BoardElementPosition, bool>? condition = null);
}

/// <inheritdoc cref="IPositionProvider"/>
public sealed class PositionProvider(int rows, int columns) : IPositionProvider
{
    /// <summary>
    /// The order within this array and the next settles which of several equally near places wins,
    /// so a change here moves where items land.
    /// </summary>
    private static readonly BoardElementPosition[] Straight =
        [BoardElementPosition.Up, BoardElementPosition.Down, BoardElementPosition.Left, BoardElementPosition.Right];

    /// <summary>
    /// Rings also takes these apart into row and column signs and stretches each by its own factor.
    /// </summary>
    private static readonly BoardElementPosition[] Diagonal =
        [BoardElementPosition.UpLeft, BoardElementPosition.UpRight, BoardElementPosition.DownLeft, BoardElementPosition.DownRight];

    public List<BoardElementPosition> GetPositions(
        BoardElementPosition startPosition, PositionProviderStrategyType strategyType, Func<BoardElementPosition, bool>? condition = null) =>
        [.. Find(startPosition, strategyType, condition)];

    public bool TryGetFirstPosition(
        BoardElementPosition startPosition, PositionProviderStrategyType strategyType, out BoardElementPosition position,
        Func<BoardElementPosition, bool>? condition = null)
    {
        // Returns within the first turn, so the condition is not asked about places further on.
        foreach (var found in Find(startPosition, strategyType, condition))
        {
            position = found;
            return true;
        }
        position = startPosition;
        return false;
    }

    private IEnumerable<BoardElementPosition> Find(
        BoardElementPosition start, PositionProviderStrategyType strategyType, Func<BoardElementPosition, bool>? condition)
    {
        // The strategies that add steps leave out the start, since no step is zero. TopLeftFill
        // offers it like any other place.
        var candidates = strategyType switch
        {
            PositionProviderStrategyType.Orthogonal => Straight.Select(step => start + step),
            PositionProviderStrategyType.Adjacent => Straight.Concat(Diagonal).Select(step => start + step),
            PositionProviderStrategyType.Radial => Rings().Select(step => start + step),
            PositionProviderStrategyType.TopLeftFill =>
                from row in Enumerable.Range(0, rows)
                from column in Enumerable.Range(0, columns)
                select new BoardElementPosition(row, column),
            _ => [],
        };
        // The board check comes first, so a condition may look up the cell of its place without
        // checking the bounds itself.
        return candidates.Where(place => IsOnBoard(place) && (condition == null || condition(place)));
    }

    private bool IsOnBoard(BoardElementPosition place) => place.Row >= 0 && place.Row < rows && place.Column >= 0 && place.Column < columns;

    /// <summary>Squares around a place: the middles of the sides first, then outwards from them, the corners last.</summary>
    private IEnumerable<BoardElementPosition> Rings()
    {
        // From a start on the board, the farthest place is one less than the longer side away, so
        // these rings reach all of it; what lies outside is dropped in Find.
        for (var ring = 1; ring <= Math.Max(rows, columns); ring++)
        {
            foreach (var step in Straight)
                yield return step * ring;

            // Ring 2 gives 4 middles, then 8 steps for off = 1, such as 2 rows and 1 column, then
            // 4 corners: 16 in all. Ring 1 skips this loop and gives 8.
            for (var off = 1; off < ring; off++)
            {
                foreach (var (row, column) in Diagonal)
                    yield return new BoardElementPosition(row * ring, column * off);
                foreach (var (row, column) in Diagonal)
                    yield return new BoardElementPosition(row * off, column * ring);
            }

            foreach (var step in Diagonal)
                yield return step * ring;
        }
    }
}
