using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A part of a background, at the place on the canvas that its drawing names. The ground stands at the bottom of the display.</summary>
public sealed class Scenery : Picture
{
    public Scenery(string art) : base(art)
    {
        var frame = Pictures.FrameOf(art);
        Size = frame.Size;
        Anchor = Side.Bottom;
        Offset = new(frame.Center.X - Display.Width / 2, Display.Height - frame.Center.Y);
    }

    /// <summary>A strip that is stretched over the whole display, such as a sky.</summary>
    public static Picture Stretched(string art) => new(art) { Inset = default };

    /// <summary>Ground that reaches from side to side goes on as its own mirror image in a very wide window.</summary>
    protected override void Build(PictureMesh mesh, Rect area)
    {
        base.Build(mesh, area);
        if (area.Width < Display.Height || Shown is not { } sprite)
            return;
        var uv = sprite.Outer;
        foreach (var side in new[] { -area.Width, area.Width })
            mesh.Quad(null, area with { X = area.X + side }, new(uv.Z, uv.Y), new(uv.X, uv.W), Color);
    }
}
