/*
 * Converts names between separated words, Pascal case and lower case with a chosen separator. Both
 * methods work on the text alone and keep no state.
 */
using System.Globalization;
using System.Text;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>Turns names from one form of writing into another.</summary>
public static class ExpeditionNameFormattingHelper
{
    private static readonly char[] Separators = ['_', ' ', '-'];

    public static string ConvertToPascalCase(string source, params char[] separators)
    {
        var words = source.Split(separators.Length == 0 ? Separators : separators, StringSplitOptions.RemoveEmptyEntries);
        var english = CultureInfo.GetCultureInfo("en-US").TextInfo;
        // Lowered first, because ToTitleCase leaves words written all in capitals alone.
        // "LAVA_map" becomes "LavaMap", but "lavaMap" becomes "Lavamap".
        return string.Concat(words.Select(word => english.ToTitleCase(english.ToLower(word))));
    }

    /// <summary>A capital begins a new word, and so does any separator.</summary>
    public static string ConvertToLowCaseWithSeparator(string source, string separator)
    {
        var text = new StringBuilder();
        // Starts true so that a first capital gets no separator before it.
        var afterSeparator = true;
        foreach (var letter in source)
        {
            var isSeparator = text.Length > 0 && Separators.Contains(letter);
            // One separator per gap: with "-", both "LavaMap" and "Lava Map" become "lava-map".
            if ((isSeparator || char.IsUpper(letter)) && !afterSeparator)
                text.Append(separator);
            if (!isSeparator)
                text.Append(char.ToLowerInvariant(letter));
            afterSeparator = isSeparator;
        }

        return text.ToString();
    }
}
