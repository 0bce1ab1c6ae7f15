namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>
/// What the path lies on: bright as far as the player has come, dark beyond, with the line down its middle. It moves with
/// the list that stands on it.
/// </summary>
internal sealed class PassGround : Element
{
    private const float LineWidth = 50;
    private const float Edge = 11;
    private const float StarPitch = 232;

    private static readonly Color Star = Color.White.WithAlpha(0.2f);
    private static readonly Color BlueTop = Color.Hex("#8FD0FF"), BlueBottom = Color.Hex("#79BEFB");
    private static readonly Color GoldTop = Color.Hex("#FFDD8A"), GoldBottom = Color.Hex("#FFD06A");
    private static readonly Color IndigoTop = Color.Hex("#5453BE"), IndigoBottom = Color.Hex("#3F3E9C");
    private static readonly Color PlumTop = Color.Hex("#6A48BE"), PlumBottom = Color.Hex("#53359F");

    // Beside the tiles, where they can be seen.
    private static readonly (float X, float Y, float Size)[] Stars = [(-532, 60, 15), (-92, 190, 11), (92, 76, 12), (534, 170, 16)];

    public PassGround() : base("Ground") => Inset = default;

    /// <summary>How far the list has moved from its start.</summary>
    public float Scroll { get; set; }

    /// <summary>Where the bright part ends, counted from the list's start.</summary>
    public float Reached { get; set; }

    protected override void Draw(Painter painter)
    {
        var area = Rect;
        var border = Math.Clamp(area.Top - (Reached - Scroll), area.Bottom, area.Top);
        var middle = area.Center.X;
        Shade(painter, Rect.Between(area.Left, border, middle, area.Top), BlueTop, BlueBottom);
        Shade(painter, Rect.Between(middle, border, area.Right, area.Top), GoldTop, GoldBottom);
        Shade(painter, Rect.Between(area.Left, area.Bottom, middle, border), IndigoTop, IndigoBottom);
        Shade(painter, Rect.Between(middle, area.Bottom, area.Right, border), PlumTop, PlumBottom);

        for (var row = MathF.Floor(Scroll / StarPitch); row * StarPitch < Scroll + area.Height; row++)
        {
            foreach (var (x, y, size) in Stars)
                DrawStar(painter, new(middle + x, area.Top - (row * StarPitch + y - Scroll)), size);
        }

        painter.Quad(Rect.Between(middle - LineWidth / 2, area.Bottom, middle + LineWidth / 2, area.Top), Palette.Deep);
        var gold = Rect.Between(middle - LineWidth / 2 + Edge, border, middle + LineWidth / 2 - Edge, area.Top);
        painter.Quad(gold, Palette.Yellow);
        painter.Quad(gold with { Width = gold.Width * 0.34f }, Tone.Yellow.Light.WithAlpha(0.75f));
        painter.Quad(gold with { X = gold.Right - gold.Width * 0.2f, Width = gold.Width * 0.2f }, Tone.Yellow.Lip.WithAlpha(0.6f));
    }

    private static void DrawStar(Painter painter, Vector2 middle, float size)
    {
        var thin = size * 0.22f;
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(thin, size), (size, thin)])
        {
            painter.Quad(null,
                new Vertex2D(new(middle.X, middle.Y - y, 0), default, Star), new Vertex2D(new(middle.X - x, middle.Y, 0), default, Star),
                new Vertex2D(new(middle.X, middle.Y + y, 0), default, Star), new Vertex2D(new(middle.X + x, middle.Y, 0), default, Star));
        }
    }

    private static void Shade(Painter painter, Rect area, Color top, Color bottom)
    {
        if (area.Height <= 0)
            return;
        painter.Quad(null,
            new Vertex2D(new(area.Left, area.Bottom, 0), default, bottom), new Vertex2D(new(area.Left, area.Top, 0), default, top),
            new Vertex2D(new(area.Right, area.Top, 0), default, top), new Vertex2D(new(area.Right, area.Bottom, 0), default, bottom));
    }
}
