namespace Oravine.Game.Interface.Widgets;

/// <summary>A picture with a border that is filled from one side without squashing the border.</summary>
public class GenericSlicedFilledImage : Picture
{
    public GenericSlicedFilledImage(Sprite sprite) : base(sprite) => Mode = PictureMode.Filled;

    public bool FillCenter { get; set => Change(ref field, value); } = true;

    /// <summary>The rectangle that the whole fill covers; false when the picture is filled in the ordinary way.</summary>
    public bool TryGetSlicedFillRect(out Rect area)
    {
        area = Rect;
        if (Sprite is not { HasBorder: true } sprite || Mode != PictureMode.Filled || FillMethod is not (FillMethod.Horizontal or FillMethod.Vertical))
            return false;
        var padding = sprite.Padding / sprite.PixelsPerUnit;
        area = Rect.Between(area.Left + padding.X, area.Bottom + padding.Y, area.Right - padding.Z, area.Top - padding.W);
        return true;
    }

    protected override void Build(PictureMesh mesh, Rect area)
    {
        if (!TryGetSlicedFillRect(out var covered))
        {
            base.Build(mesh, area);
            return;
        }

        if (FillAmount < 0.001f || covered.Width <= 0 || covered.Height <= 0)
            return;

        var (whole, sprite) = (Rect, Sprite!);
        var border = ShownBorder(sprite);
        var (outer, inner) = (sprite.Outer, sprite.Inner);
        ReadOnlySpan<float> xs = [covered.Left, whole.Left + border.X, whole.Right - border.Z, covered.Right];
        ReadOnlySpan<float> ys = [covered.Bottom, whole.Bottom + border.Y, whole.Top - border.W, covered.Top];
        ReadOnlySpan<float> us = [outer.X, inner.X, inner.Z, outer.Z];
        ReadOnlySpan<float> vs = [outer.W, inner.W, inner.Y, outer.Y];
        for (var column = 0; column < 3; column++)
        {
            for (var row = 0; row < 3; row++)
            {
                if (FillCenter || column != 1 || row != 1)
                {
                    AddCell(mesh, covered, Rect.Between(xs[column], ys[row], xs[column + 1], ys[row + 1]),
                        new(us[column], vs[row], us[column + 1], vs[row + 1]));
                }
            }
        }
    }

    /// <summary>Adds the part of a cell that the fill has reached; uv holds the lower left and the upper right corner.</summary>
    private void AddCell(PictureMesh mesh, Rect covered, Rect cell, Vector4 uv)
    {
        if (cell.Width <= 0 || cell.Height <= 0)
            return;
        var axis = FillMethod == FillMethod.Horizontal ? 0 : 1;
        var fromEnd = FillOrigin == 1;
        var start = axis == 0 ? covered.X : covered.Y;
        var edge = start + covered.Size[axis] * (fromEnd ? 1 - FillAmount : FillAmount);

        Vector2 low = new(cell.Left, cell.Bottom), high = new(cell.Right, cell.Top);
        if (fromEnd ? edge >= high[axis] : edge <= low[axis])
            return;
        var part = Math.Clamp((edge - low[axis]) / (high[axis] - low[axis]), 0, 1);
        var cutPlace = low[axis] + (high[axis] - low[axis]) * part;
        var cutUv = uv[axis] + (uv[axis + 2] - uv[axis]) * part;
        if (fromEnd)
            (low[axis], uv[axis]) = (cutPlace, cutUv);
        else
            (high[axis], uv[axis + 2]) = (cutPlace, cutUv);
        mesh.Quad(null, Rect.Between(low.X, low.Y, high.X, high.Y), new(uv.X, uv.W), new(uv.Z, uv.Y), Color);
    }

    /// <summary>The border as it is drawn. One that does not fit shrinks on both sides together.</summary>
    protected Vector4 ShownBorder(Sprite sprite)
    {
        var (border, size) = (sprite.Border / sprite.PixelsPerUnit, Rect.Size);
        var x = border.X + border.Z > size.X ? size.X / (border.X + border.Z) : 1;
        var y = border.Y + border.W > size.Y ? size.Y / (border.Y + border.W) : 1;
        return border * new Vector4(x, y, x, y);
    }
}
