using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Open sea below a sky with far hills. It fills its place, however wide that is.</summary>
public sealed class Seascape : Element
{
    private const float SkyHeight = 404 / Display.Height;

    /// <param name="tile">How wide one drawing is. Every other one is mirrored, so that its neighbours fit.</param>
    /// <param name="toEachSide">How many more stand beside the one in the middle.</param>
    public Seascape(float tile = Display.Width, int toEachSide = 2) : base("Water and sky")
    {
        Inset = default;
        for (var i = -toEachSide; i <= toEachSide; i++)
            Add(new Picture("world/sea") { AnchorMin = Side.Bottom, AnchorMax = Side.Top, Size = new(tile, 0), Offset = new(i * tile, 0), Scale = new(i % 2 == 0 ? 1 : -1, 1, 1) });
        for (var side = -toEachSide; side <= toEachSide; side++)
        {
            if (side == 0)
                continue;
            Add(Passing("world/boat", side, tile, side % 2 == 0 ? 0.05f : 0.2f, 0.16f));
            Add(Passing("world/duck", side, tile, -0.3f, 0.1f));
            Add(Passing("world/island-gull", side, tile, 0.44f - 0.02f * MathF.Abs(side), 0.1f));
        }

        Add(new Picture("world/sea-sky") { AnchorMin = new(0.5f, 1 - SkyHeight), AnchorMax = Side.Top, Size = new(tile, 0) });
    }

    /// <summary>Something beside the middle. It looks towards it.</summary>
    /// <param name="height">Above the middle, as a part of the sea's height.</param>
    /// <param name="size">As a part of a drawing's width.</param>
    private static Picture Passing(string art, int side, float tile, float height, float size) => new(art)
    {
        Offset = new((side + 0.12f * (side % 2 == 0 ? -1 : 1)) * tile, height * tile * Display.Height / Display.Width), Size = new(size * tile), KeepShape = true,
        Scale = new(side < 0 ? 1 : -1, 1, 1),
    };
}
