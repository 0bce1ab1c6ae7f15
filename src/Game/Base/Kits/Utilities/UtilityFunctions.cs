using System.Globalization;

namespace Oravine.Game.Base.Kits.Utilities;

/// <summary>Reads and writes the plain forms of configurations and saved games.</summary>
public static class UtilityFunctions
{
    /// <summary>Null when a piece is no number.</summary>
    public static List<int>? StringToIntList(string text)
    {
        var numbers = new List<int>();
        foreach (var piece in text.Split(','))
        {
            if (!int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                return null;
            numbers.Add(number);
        }

        return numbers;
    }

    /// <summary>Keeps empty pieces.</summary>
    public static List<string> StringToStringList(string text) => [.. text.Split(',')];

    /// <summary>Whole seconds and a tenth, each rounded for itself: 3.96 is "3.0".</summary>
    public static string GetSecondsString(float seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)MathF.Floor(seconds)}.{(int)MathF.Round(seconds * 10) % 10}");

    /// <summary>The version as a number that can be compared: 1.23.4 is 1234.</summary>
    public static bool TryParseAppVersion(string appVersion, out long version) =>
        long.TryParse(appVersion.Replace(".", ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out version);
}
