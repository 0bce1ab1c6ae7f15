/*
 * Turns movements, zooms and escape rates into fixed words for reports, without any state.
 */
using System.Globalization;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>The words in which reports tell how the map was moved.</summary>
public static class NavigationAnalyticsDataHelpers
{
    private const string Steady = "steady";

    private static readonly string[] Directions = ["up", "right-up", "right", "right-down", "down", "left-down", "left", "left-up"];

    /// <summary>Each word covers the 45 degrees that follow its own direction clockwise.</summary>
    public static string GetDirectionDescription(Vector2 direction)
    {
        if (direction.LengthSquared() < 1e-10f)
            return Steady;
        // The angle from straight up, 0 to 180. Rounding can push the quotient past 1, where Acos
        // gives NaN, hence the clamp.
        var angle = MathF.Acos(Math.Clamp(direction.Y / direction.Length(), -1, 1)) * 180 / MathF.PI;
        // Leftward angles count as negative, and adding 8 brings them into range: -100 gives -3,
        // then 5, "left-down".
        return Directions[((int)MathF.Floor((direction.X >= 0 ? angle : -angle) / 45) + 8) % 8];
    }

    public static string GetZoomDirectionDescription(float zoomDelta) => zoomDelta switch { > 0 => "out", < 0 => "in", _ => Steady };

    public static (string Rate, string Kind) GetEscapeRateDescription(float normalizedEscapeRate)
    {
        // Rounded before the comparison, so that word and number agree: 0.996 is reported as 1.00
        // and "hard_bounds".
        var rate = Math.Round((decimal)normalizedEscapeRate, 2);
        return (rate.ToString("F2", CultureInfo.CurrentCulture), rate >= 1 ? "hard_bounds" : "soft_bounds");
    }
}
