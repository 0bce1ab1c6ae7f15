using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>A window: what lies below it is cut off at its edges, unless an element says otherwise.</summary>
public class ClipArea(string name = "ClipArea") : Element(name)
{
    public sealed override bool ClipsChildren => true;

    /// <summary>Over which width at the right, and which height at the bottom, the content fades out.</summary>
    protected virtual Vector2 Fade => default;

    protected internal override void Draw(Painter painter) => painter.PushClip(WorldRect, Fade);

    protected internal override void DrawAfterChildren(Painter painter) => painter.PopClip();
}
