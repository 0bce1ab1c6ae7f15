using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>Measures that all lines share, whatever script stands in them, in ems.</summary>
internal static class TextMetrics
{
    public const float LineHeight = 1.21f;
    public const float CapitalHeight = 0.7f;

    /// <summary>A picture in the text stands a little below and above the capital letters.</summary>
    public static readonly GlyphBox SpriteBox = new(0.05f, -0.2f, 1.15f, 0.9f);

    /// <summary>A gradient's colour at a height above the baseline: from the feet to the heads of the capitals.</summary>
    public static Color ColorAt(TextGradient gradient, float height) =>
        Color.Lerp(gradient.Bottom, gradient.Top, Math.Clamp(height / CapitalHeight, 0, 1));
}
