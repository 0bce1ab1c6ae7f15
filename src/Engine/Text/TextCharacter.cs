using System.Runtime.CompilerServices;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>One value for each corner of a letter: bottom left, top left, top right, bottom right.</summary>
[InlineArray(4)]
public struct Corners<T>
{
    private T _first;
}

/// <summary>One letter as it was laid out; an effect may move its corners and change its colours afterwards.</summary>
public struct TextCharacter
{
    /// <summary>The corners of the letter's body, without outline and shadow, in the text's own space.</summary>
    public Corners<Vector3> Points;

    public Corners<Color> Colors;

    /// <summary>False for blanks, which have no body.</summary>
    public bool Visible;

    /// <summary>The height of the line that the letter stands on.</summary>
    public float Baseline;

    public int Line;

    /// <summary>Where the letter begins in the text without tags.</summary>
    public int Index;

    // The room that the letter takes in its line.
    internal float Left, Right;

    // The layout's glyphs that draw the letter, and the box around them, in ems from the letter's place on its line.
    internal int Glyph, GlyphCount;
    internal GlyphBox Box;
}
