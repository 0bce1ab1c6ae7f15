namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>
/// The soft shadow that all blocks of a board throw on its bed together: a picture with one pixel for each cell,
/// blurred by its own enlargement.
/// </summary>
public sealed class BoardShadow : Renderer
{
    // Cells of free room around the board, into which the shadow fades.
    private const int Edge = 2;

    private readonly byte[] _pixels;
    private readonly Texture _texture;
    private readonly int _width;
    private readonly int _height;
    private bool _isChanged = true;

    public BoardShadow(int width, int height)
    {
        (_width, _height) = (width + 2 * Edge, height + 2 * Edge);
        _pixels = new byte[_width * _height * 4];
        _texture = new(_width, _height, "Board shadow");
    }

    /// <summary>The edge of one cell.</summary>
    public float CellSize { get; set; } = 1;

    /// <summary>Where the shadow falls, in cells away from the blocks.</summary>
    public Vector2 Offset { get; set; } = new(0.3f, -0.35f);

    /// <summary>Puts a block on a cell or takes it away; y counts from the row next to the player.</summary>
    public void Set(int x, int y, bool hasBlock)
    {
        _pixels.AsSpan(((_height - 1 - y - Edge) * _width + x + Edge) * 4, 4).Fill(hasBlock ? byte.MaxValue : byte.MinValue);
        _isChanged = true;
    }

    public override void Draw(Painter painter)
    {
        if (_isChanged)
            _texture.Write(0, 0, _width, _height, _pixels);
        _isChanged = false;

        // The painter draws upright rectangles; this one lies down.
        painter.Transform = Matrix4x4.CreateRotationX(MathF.PI / 2) * Owner.LocalToWorld;
        var area = Rect.Around(Offset * CellSize, new Vector2(_width, _height) * CellSize);
        painter.Quad(_texture, area, Palette.Deep.WithAlpha(0.45f));
        painter.Transform = Matrix4x4.Identity;
    }
}
