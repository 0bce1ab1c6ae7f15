/*
 * Holds a colour as four floats and converts it from and to hex text. TryHex parses the digits
 * into one number, and FromBytes scales its bytes to parts; ToHex goes back through Byte. The
 * arithmetic does not clamp, so parts may leave 0 to 1 until ToHex.
 */
using System.Globalization;

namespace Oravine.Engine.Graphics;

/// <summary>A colour with parts from 0 to 1, not premultiplied by its alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black, so that a Lerp from here to White changes only the alpha.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA"; the "#" may be left out.</summary>
    public static Color Hex(string text) =>
        TryHex(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour");

    public static bool TryHex(string? text, out Color color)
    {
        color = default;
        // Null becomes an empty span, which the parse refuses.
        var digits = text.AsSpan().TrimStart('#');
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        switch (digits.Length)
        {
            // Times 17 doubles a digit: "F80" gives 255, 136, 0.
            case 3: color = FromBytes((bits >> 8 & 15) * 17, (bits >> 4 & 15) * 17, (bits & 15) * 17, 255); return true;
            case 6: color = FromBytes(bits >> 16, bits >> 8, bits, 255); return true;
            case 8: color = FromBytes(bits >> 24, bits >> 16, bits >> 8, bits); return true;
            default: return false;
        }
    }

    /// <summary>
    /// Only the low byte counts, so TryHex may pass shifted bits unmasked.
    /// </summary>
    public static Color FromBytes(uint r, uint g, uint b, uint a) =>
        new((r & 255) / 255f, (g & 255) / 255f, (b & 255) / 255f, (a & 255) / 255f);

    public static Color Lerp(Color from, Color to, float t) => new(
        from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t,
        from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>The same colour with its alpha multiplied.</summary>
    public Color Fade(float alpha) => this with { A = A * alpha };

    /// <summary>
    /// Alpha is left out from 1 upwards; 0.999 still writes "FF".
    /// </summary>
    public string ToHex() => A >= 1
        ? $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}"
        : $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>
    /// Clamping keeps each part to two digits; 0.5 gives 127.5, rounded to 128.
    /// </summary>
    private static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
