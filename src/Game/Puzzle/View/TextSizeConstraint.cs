namespace Oravine.Game.Puzzle.View;

/// <summary>Makes a text as large as the cells that its blocker covers, whatever the size of a cell and the blocker's scale.</summary>
public sealed class TextSizeConstraint(TextRenderer targetText) : Component, IUpdate
{
    private const float LeastCells = 0.1f;

    private (int Width, int Height, float CellSize) _last;
    private SceneObject? _blockerRoot;

    public TextRenderer TargetText => targetText;

    /// <summary>Cells that are left free beside and above the text.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Follows a blocker that changes its scale.</summary>
    public bool EnableLiveUpdate { get; init; }

    public void UpdateTextSize(int widthInCells, int heightInCells, float cellSize, SceneObject? blockerRoot)
    {
        _blockerRoot = blockerRoot;
        _last = (widthInCells, heightInCells, cellSize);
        SetContainerSize(widthInCells, heightInCells, cellSize);
    }

    public void ResetCalculation()
    {
        targetText.Size = Vector2.Zero;
        (_last, _blockerRoot) = (default, null);
    }

    public void Update()
    {
        if (EnableLiveUpdate)
            SetContainerSize(_last.Width, _last.Height, _last.CellSize);
    }

    private void SetContainerSize(int widthInCells, int heightInCells, float cellSize)
    {
        if (cellSize <= 0 || widthInCells <= 0 || heightInCells <= 0)
            return;
        var scale = _blockerRoot?.Scale ?? Vector3.One;
        targetText.Size = new(
            MathF.Max(widthInCells - Offset.X, LeastCells) * cellSize / Usable(scale.X),
            MathF.Max(heightInCells - Offset.Y, LeastCells) * cellSize / Usable(scale.Z));
    }

    // Nothing can be seen of a blocker without a size, so any text will do.
    private static float Usable(float scale) => MathF.Abs(scale) <= 0.001f ? 1 : scale;
}
