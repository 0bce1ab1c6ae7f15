namespace Oravine.Game.Interface.Widgets;

/// <summary>Names colours as people see them: by the nearest entry of a palette.</summary>
public sealed record ColorNames
{
    private static ColorNames? _default;

    public static ColorNames DefaultColorNames => _default ??= SettingsFile.Load<ColorNames>("color-names");

    public required IReadOnlyList<ColorName> Colors { get; init; }

    /// <param name="forbidList">Names that are not to be given.</param>
    public static string ColorToName(Color color, IReadOnlyCollection<string>? forbidList = null)
    {
        var lab = LABColor.Of(color);
        return DefaultColorNames.Colors.Where(entry => forbidList?.Contains(entry.Name) != true)
            .MinBy(entry => LABColor.Distance(LABColor.Of(entry.Color), lab))?.Name ?? "";
    }

    /// <summary>How different two colours look.</summary>
    public static float ColorDistance(Color first, Color second) => LABColor.Distance(LABColor.Of(first), LABColor.Of(second));

    /// <summary>The key of a name's text.</summary>
    public static string ColorToLocalizationId(string colorName) => $"COLOR_{colorName.ToUpperInvariant()}";

    public sealed record ColorName(string Name, Color Color);

    /// <summary>A colour in the CIE L*a*b* space, in which distances are as they look.</summary>
    public readonly record struct LABColor(float L, float A, float B)
    {
        public static LABColor Of(Color color)
        {
            var (r, g, b) = (Linear(color.R), Linear(color.G), Linear(color.B));
            var x = Share(0.4124f * r + 0.3576f * g + 0.1805f * b, 0.9505f);
            var y = Share(0.2126f * r + 0.7152f * g + 0.0722f * b, 1);
            var z = Share(0.0193f * r + 0.1192f * g + 0.9505f * b, 1.089f);
            return new(116 * y - 16, 500 * (x - y), 200 * (y - z));
        }

        public static float Distance(LABColor first, LABColor second)
        {
            var (l, a, b) = (first.L - second.L, first.A - second.A, first.B - second.B);
            return MathF.Sqrt(l * l + a * a + b * b);
        }

        private static float Linear(float part) => part > 0.04045f ? MathF.Pow((part + 0.055f) / 1.055f, 2.2f) : part / 12.92f;

        private static float Share(float value, float white)
        {
            var t = Math.Clamp(value, 0, white) / white;
            return t > 0.008856f ? MathF.Cbrt(t) : 7.787f * t + 16f / 116;
        }
    }
}
