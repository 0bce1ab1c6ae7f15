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
        Add(new Picture("world/sea-sky") { AnchorMin = new(0.5f, 1 - SkyHeight), AnchorMax = Side.Top, Size = new(tile, 0) });
    }
}
