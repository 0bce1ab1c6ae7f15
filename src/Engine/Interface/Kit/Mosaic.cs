using Oravine.Engine.Graphics;
using SkiaSharp;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A picture of small blocks, as a board looks from afar. It is painted once, into one texture.</summary>
public sealed class Mosaic() : Element("Mosaic")
{
    private static readonly Color Ground = Palette.Mist;

    private Texture? _texture;

    /// <summary>The colours by column and row, the top row first; none where the board is empty.</summary>
    public Color?[,] Cells
    {
        get;
        set => (field, _texture) = (value, null);
    } = new Color?[0, 0];

    public float Radius { get; init; }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        var (width, height) = ((int)MathF.Ceiling(area.Width * Display.Scale), (int)MathF.Ceiling(area.Height * Display.Scale));
        if (width <= 0 || height <= 0)
            return;
        if (_texture == null || _texture.Width != width || _texture.Height != height)
            _texture = Texture.TakeOver(width, height, Paint(width, height), "mosaic");
        painter.Quad(_texture, area, Color.White);
    }

    private byte[] Paint(int width, int height) => Pixels.Draw(width, height, canvas =>
    {
        using var outline = new SKRoundRect(new(0, 0, width, height), Radius * Display.Scale);
        canvas.ClipRoundRect(outline, antialias: true);
        canvas.DrawColor(MouldPainting.ToSkia(Ground));
        var (columns, rows) = (Cells.GetLength(0), Cells.GetLength(1));
        if (columns == 0 || rows == 0)
            return;

        // The board covers the frame; of one that isn't square, the ends are cut.
        var side = MathF.Max((float)width / columns, (float)height / rows);
        canvas.Translate((width - side * columns) / 2, (height - side * rows) / 2);
        canvas.Scale(side);
        using var paint = new SKPaint();
        for (var i = 0; i < columns * rows; i++)
        {
            var (x, y) = (i % columns, i / columns);
            if (Cells[x, y] is not { } color)
                continue;
            (paint.Color, paint.IsAntialias) = (MouldPainting.ToSkia(Color.Lerp(color, Palette.Deep, 0.22f)), false);
            canvas.DrawRect(x, y, 1, 1, paint);
            (paint.Color, paint.IsAntialias) = (MouldPainting.ToSkia(color), true);
            canvas.DrawRoundRect(x + 0.04f, y + 0.03f, 0.92f, 0.86f, 0.18f, 0.18f, paint);
        }
    });
}
