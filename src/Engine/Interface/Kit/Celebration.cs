using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>What stands behind a win or a prize: the valley at dusk, under rays and bunting.</summary>
public sealed class Celebration : Element
{
    /// <param name="lightHeight">How far above the display's middle the rays meet.</param>
    public Celebration(float lightHeight) : base("Celebration")
    {
        Inset = default;
        Rays = new() { Size = new(4800), Offset = new(0, lightHeight) };
        Content = [new Sky(), Rays];
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-500, 1390), (510, 1420), (-1150, 1620), (1250, 1700), (-1800, 1460), (1850, 1500)])
            Add(new Picture("celebration/cloud") { Anchor = Side.Bottom, Offset = new(x, y), Size = new(270, 140), Color = Color.Hex("#FFEAF2") });
        Add(new Valley(Valley.Festival));
        for (var i = -2; i <= 2; i++)
            Add(new Picture("celebration/bunting") { Dock = Side.Top, Offset = new(i * Display.Width, 10), Size = new(Display.Width, 200) });
    }

    /// <summary>For a screen that turns them.</summary>
    public Rays Rays { get; }

    private sealed class Sky : Picture
    {
        // By their height above the display's lower edge.
        private static readonly (float Height, Color Color)[] Bands =
        [
            (0, Color.Hex("#FFD9A8")), (1150, Color.Hex("#FFC4A8")), (1450, Color.Hex("#F08CCB")), (1850, Color.Hex("#8A55EA")), (Display.Height, Color.Hex("#5536C4")),
            (4 * Display.Height, Color.Hex("#5536C4")),
        ];

        public Sky() : base(name: "Sky") => Inset = default;

        protected override void Build(PictureMesh mesh, Rect area)
        {
            foreach (var (height, color) in Bands)
            {
                var left = mesh.Add(new(area.Left, area.Bottom + height), default, color);
                mesh.Add(new(area.Right, area.Bottom + height), default, color);
                if (left == 0)
                    continue;
                mesh.Triangle(left - 2, left, left - 1);
                mesh.Triangle(left - 1, left, left + 1);
            }
        }
    }
}

/// <summary>The podium at the end of the festival's road. One thing stands on it, and prizes in a row on its front.</summary>
public sealed class Podium : Element
{
    private const float Width = 840;

    // Where its top is on the display, counted from the upper edge.
    private const float Top = 1400;

    /// <param name="size">The longer side of the thing's picture.</param>
    /// <param name="foot">Which part of that is the room for a shadow below the thing's foot; things of the world have this much.</param>
    public Podium(string? art, float size, float foot = 0.165f) : base("Podium")
    {
        Offset = new(0, Display.Height / 2 - Top);
        Hero = new(art, "Prize") { Pivot = Side.Bottom, Offset = new(0, -foot * size), Size = new(size), KeepShape = true };
        Content =
        [
            new Picture("celebration/podium") { Size = new Vector2(600, 370) * (Width / 600), Offset = new(0, -133) },
            Hero, Marks.Sparkle(-370, 420, 96), Marks.Sparkle(390, 300, 72), Marks.Sparkle(-330, 120, 56), Front,
        ];
    }

    public Picture Hero { get; }

    /// <summary>Room for prizes of up to 170.</summary>
    public Column Front { get; } = new(0, "Front") { Offset = new(0, -220) };
}
