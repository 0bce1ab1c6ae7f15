using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>A text in the world, in a rectangle around its object, sorted among the sprites.</summary>
public sealed class TextRenderer : Renderer, ITextHolder
{
    /// <summary>The letters, for effects that bend or recolour them.</summary>
    public TextLayout Letters { get; } = new() { Area = Rect.Around(Vector2.Zero, new(400, 100)) };

    public Text Text { get => Letters.Text; set => Letters.Text = value; }

    public TextStyle Style { get => Letters.Style; set => Letters.Style = value; }

    public Color Color { get => Letters.Color; set => Letters.Color = value; }

    /// <summary>The rectangle's size in local units.</summary>
    public Vector2 Size { get => Letters.Area.Size; set => Letters.Area = Rect.Around(Vector2.Zero, value); }

    public override void Draw(Painter painter)
    {
        if (Color.A <= 0)
            return;
        painter.Transform = Owner.LocalToWorld;
        Letters.Draw(painter);
        painter.Transform = Matrix4x4.Identity;
    }
}
