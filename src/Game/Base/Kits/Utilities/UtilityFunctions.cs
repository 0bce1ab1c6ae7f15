using System.Globalization;

namespace Oravine.Game.Base.Kits.Utilities;

/// <summary>Reads the comma lists of configurations and saved games.</summary>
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
}
