using Oravine.Engine.Graphics;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>How the game sets its texts.</summary>
public static class Lettering
{
    /// <summary>Running text.</summary>
    public static readonly TextStyle Body = Plain(44);

    /// <summary>What stands over a group of things.</summary>
    public static readonly TextStyle Title = Plain(56);

    /// <summary>What stands below a picture.</summary>
    public static readonly TextStyle Caption = OneLine(32);

    public static readonly TextStyle LargeCaption = OneLine(40);

    public static TextStyle Plain(float size) => new() { Size = size };

    /// <summary>A single line that shrinks when it is too long for its place.</summary>
    public static TextStyle OneLine(float size, FontWeight weight = FontWeight.Bold) =>
        new() { Size = size, Weight = weight, Wrap = false, AutoSize = true, MinSize = size * 0.4f };

    /// <summary>Thick letters on a coloured plate, with a solid shadow in the plate's own dark shade.</summary>
    public static TextStyle On(Tone tone, float size) => On(tone.TextShadow, size);

    public static TextStyle On(Color shadow, float size) => OneLine(size, FontWeight.Black) with
    {
        Material = new() { Shadow = size * 6 / 88, ShadowColor = shadow },
    };
}
