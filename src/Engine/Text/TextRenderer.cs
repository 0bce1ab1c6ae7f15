using System.Numerics;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>A text in the world, in a rectangle around its object, sorted among the sprites.</summary>
public sealed class TextRenderer : Renderer
{
    /// <summary>The letters, for effects that bend or recolour them.</summary>
    public TextLayout Layout { get; } = new() { Area = Rect.Around(Vector2.Zero, new(400, 100)) };

    public Text Text { get => Layout.Text; set => Layout.Text = value; }

    public TextStyle Style { get => Layout.Style; set => Layout.Style = value; }

    public Color Color { get => Layout.Color; set => Layout.Color = value; }

    /// <summary>Whether tags are read. Off for what other people typed.</summary>
    public bool RichText { get => Layout.RichText; set => Layout.RichText = value; }

    /// <summary>The rectangle's size in local units.</summary>
    public Vector2 Size { get => Layout.Area.Size; set => Layout.Area = Rect.Around(Vector2.Zero, value); }

    public override void Draw(Painter painter)
    {
        if (Color.A <= 0)
            return;
        painter.Transform = Owner.LocalToWorld;
        Layout.Draw(painter);
        painter.Transform = Matrix4x4.Identity;
    }
}
