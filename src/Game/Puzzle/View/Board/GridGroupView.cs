namespace Oravine.Game.Puzzle.View.Board;

/// <summary>Draws one group of cells as a whole: a gate, a chain, an accordion.</summary>
public interface IGridGroupView
{
    /// <summary>The view stands below the grid already, and its services are injected.</summary>
    /// <param name="cells">All that the group began with, also when some are gone.</param>
    void Initialize(int groupId, IReadOnlyList<GridPoint> cells, VedevIvuveGridView grid, LevelContext level);

    /// <summary>Ends when nothing of the view is seen any more; by then it has gone back to its pool by itself.</summary>
    Task PlayDestroyAnimation();
}

/// <summary>A pooled view that can be told to let go of its level.</summary>
public interface ICleanable
{
    bool IsReturnedToPool { get; }

    void Cleanup();
}

/// <summary>A group that does something when the board comes to life.</summary>
public interface IBoardActivationHandler
{
    bool IsReturnedToPool { get; }

    void OnBoardActivated();
}

/// <summary>A group that the player collects instead of clearing it.</summary>
public interface ICollectableView : IGridGroupView
{
    /// <summary>Leaves the board; by the end the view has gone back to its pool by itself.</summary>
    Task PlayCollectAnimation();
}
