using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>How heavy the letters are: bold for running text, black for headlines, buttons and numbers.</summary>
public enum FontWeight { Bold, Black }

public enum TextAlign { Left, Center, Right }

public enum TextPlace { Top, Middle, Bottom }

/// <summary>A colour change from the top of a line to its foot, multiplied by the text's own colour.</summary>
public readonly record struct TextGradient(Color Top, Color Bottom);

/// <summary>How a text is set. Lengths are in the units of the space the text stands in.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    public FontWeight Weight { get; init; } = FontWeight.Bold;

    /// <summary>The height of the letters' body; with <see cref="AutoSize"/> the largest that is tried.</summary>
    public float Size { get; init; } = 48;

    /// <summary>Takes the largest size with which the text fits its rectangle.</summary>
    public bool AutoSize { get; init; }

    /// <summary>The smallest size that <see cref="AutoSize"/> tries.</summary>
    public float MinSize { get; init; } = 12;

    public TextAlign Align { get; init; } = TextAlign.Center;
    public TextPlace Place { get; init; } = TextPlace.Middle;

    /// <summary>Whether lines end at the rectangle's width; else only at line feeds.</summary>
    public bool Wrap { get; init; } = true;

    /// <summary>Whether lines are made about equally long, so that no word stands alone in the last one. Centred ones always are.</summary>
    public bool EvenLines { get; init; }

    /// <summary>Line height as a multiple of the font's own.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Room added between letters, as a part of the size.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Whether a number stands close to its unit: the blank in "30 m" is a quarter as wide.</summary>
    public bool TightUnits { get; init; }

    public TextGradient? Gradient { get; init; }

    public TextMaterial Material { get; init; } = TextMaterial.Plain;
}
