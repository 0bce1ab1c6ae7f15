using Oravine.Engine.Graphics;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>How the game sets its texts.</summary>
public static class Lettering
{
    /// <summary>Running text.</summary>
    public static readonly TextStyle Body = Plain(44);

    /// <summary>What stands over a group of things.</summary>
    public static readonly TextStyle Title = Plain(56) with { Weight = FontWeight.Black };

    /// <summary>What stands below a picture.</summary>
    public static readonly TextStyle Caption = Heavy(36);

    public static readonly TextStyle LargeCaption = Heavy(40);

    public static TextStyle Plain(float size) => new() { Size = size };

    /// <summary>A single line that shrinks when it is too long for its place.</summary>
    public static TextStyle OneLine(float size, FontWeight weight = FontWeight.Bold) =>
        new() { Size = size, Weight = weight, Wrap = false, AutoSize = true, MinSize = size * 0.4f };

    /// <summary>Thick letters on a coloured plate, edged in the plate's outline colour.</summary>
    public static TextStyle On(Tone tone, float size) => On(tone.Outline, size);

    public static TextStyle On(Color edge, float size) => OneLine(size, FontWeight.Black) with
    {
        Material = new() { Outline = MathF.Max(size * 0.095f, 4), OutlineColor = edge, Shadow = size * 0.06f, ShadowColor = edge },
    };

    /// <summary>An amount or a name that stands on a picture, whatever its colours.</summary>
    public static TextStyle Edged(float size) => On(Palette.Deep, size);

    /// <summary>Thick letters without an edge, for dark pills and light cards.</summary>
    public static TextStyle Heavy(float size) => OneLine(size, FontWeight.Black);
}
