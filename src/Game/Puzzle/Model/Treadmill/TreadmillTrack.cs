namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>
/// Where a board and the treadmill around it lie in the world, centred on the origin: columns along x, rows along z.
/// Rules and views share it, so a shooter fires where it is seen to pass a cell.
/// </summary>
public sealed class TreadmillTrack
{
    /// <summary>The longer side of every board.</summary>
    public const float BoardSize = 10f;

    /// <summary>From the board's border to the middle of the treadmill.</summary>
    public const float Margin = 1f;

    // Straight past every cell: the corners begin where the board ends.
    private const float CornerRadius = Margin - 0.1f;

    private readonly int _width;
    private readonly int _height;

    public TreadmillTrack(int gridWidth, int gridHeight)
    {
        (_width, _height) = (gridWidth, gridHeight);
        CellSize = BoardSize / Math.Max(1, Math.Max(gridWidth, gridHeight));
        Path.GenerateRectangle(
            gridWidth * CellSize + 2 * Margin,
            gridHeight * CellSize + 2 * Margin,
            CornerRadius,
            PathStartPoint.BottomLeft,
            PathDirection.CounterClockwise);
        FaceBoard();
    }

    public float CellSize { get; }

    public VedevIvuveCurvePath Path { get; } = new();

    /// <summary>Shooters look at the board from wherever they ride, and their trays turn with them.</summary>
    private void FaceBoard()
    {
        var farthest = _height * CellSize / 2 + Margin - 0.01f;
        foreach (var node in Path.Nodes)
        {
            var inwards = MathF.Abs(node.Position.Z) > farthest ? new Vector3(0, 0, -node.Position.Z) : new(-node.Position.X, 0, 0);
            node.ShooterRotation = node.TrayRotation = Rotations.Look(inwards);
        }
    }

    public bool Fits(int gridWidth, int gridHeight) => gridWidth == _width && gridHeight == _height;

    /// <summary>The middle of a cell.</summary>
    public Vector3 CellPosition(int x, int y) => new((x + 0.5f - _width / 2f) * CellSize, 0f, (y + 0.5f - _height / 2f) * CellSize);

    /// <summary>The edge that a shooter passes at this part of its lap. Each takes as much of the lap as it has cells.</summary>
    public TreadmillEdge EdgeAt(float progress)
    {
        var passed = progress * 2 * (_width + _height);
        if (passed <= _width)
            return TreadmillEdge.Bottom;
        if (passed <= _width + _height)
            return TreadmillEdge.Right;
        return passed <= 2 * _width + _height ? TreadmillEdge.Top : TreadmillEdge.Left;
    }

    public float StartOf(TreadmillEdge edge)
    {
        var passed = edge switch
        {
            TreadmillEdge.Right => _width,
            TreadmillEdge.Top => _width + _height,
            TreadmillEdge.Left => 2 * _width + _height,
            _ => 0,
        };
        return passed / (2f * (_width + _height));
    }

    /// <summary>How far a place is along an edge, in cells from the middle of the first one that a shooter passes there.</summary>
    public float CellsAlong(TreadmillEdge edge, Vector3 position) => edge switch
    {
        TreadmillEdge.Bottom => position.X / CellSize + (_width - 1) / 2f,
        TreadmillEdge.Right => position.Z / CellSize + (_height - 1) / 2f,
        TreadmillEdge.Top => -position.X / CellSize + (_width - 1) / 2f,
        _ => -position.Z / CellSize + (_height - 1) / 2f,
    };
}
