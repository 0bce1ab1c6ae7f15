using Oravine.Engine.Graphics;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface;

/// <summary>Shows a text inside its rectangle.</summary>
public class Label : Element, ITextHolder
{
    public Label(Text.Text text = default, string? name = null) : base(name ?? "Label") => Text = text;

    /// <summary>The letters as they are set, for effects that move or colour them.</summary>
    public TextLayout Letters { get; } = new();

    /// <summary>Plain text, or a key of the language's texts.</summary>
    public Text.Text Text
    {
        get => Letters.Text;
        set
        {
            if (Letters.Text == value)
                return;
            Letters.Text = value;
            MarkLayout();
        }
    }

    /// <summary>What the player reads.</summary>
    public string Shown => Letters.Shown;

    public TextStyle Style
    {
        get => Letters.Style;
        set
        {
            Letters.Style = value;
            MarkLayout();
        }
    }

    public Color Color { get => Letters.Color; set => Letters.Color = value; }

    /// <summary>Free room between the element's sides and the text.</summary>
    public Edges Margin
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    private Rect Area
    {
        get
        {
            var (rect, margin) = (Rect, Margin);
            return new(rect.X + margin.Left, rect.Y + margin.Bottom, rect.Width - margin.Horizontal, rect.Height - margin.Vertical);
        }
    }

    /// <summary>Whether tags are read. Off for what other people typed.</summary>
    public bool RichText { get => Letters.RichText; set => Letters.RichText = value; }

    /// <summary>The id of the link at a point of the world, or null.</summary>
    public string? LinkAt(Vector2 world)
    {
        var local = ToLocal(new(world, WorldPosition.Z));
        Letters.Area = Area;
        return Letters.LinkAt(new(local.X, local.Y));
    }

    protected internal override void Draw(Painter painter)
    {
        Letters.Area = Area;
        Letters.Draw(painter);
    }

    protected override Extent MeasureContent(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new(0, MathF.Ceiling(Letters.PreferredWidth) + Margin.Horizontal);
        var width = Letters.Style.Wrap ? Area.Width : 0;
        return new(0, MathF.Ceiling(Letters.Measure(width).Y) + Margin.Vertical);
    }
}
