using System.Text;

namespace Oravine.Game.Base.Localization;

/// <summary>Texts in letters that run from right to left.</summary>
public static class RightToLeftText
{
    public static bool ContainsRtlLetter(string text) => text.Any(IsRtlCharacter);

    /// <summary>Arabic is the only such script among the game's languages.</summary>
    public static bool IsRtlCharacter(char letter) => IsArabicCharacter(letter);

    public static bool IsArabicCharacter(char letter) => letter
        is >= '\u0600' and <= '\u06FF' or >= '\u0870' and <= '\u08FF'
        or >= '\uFB50' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFF';

    /// <summary>Breaks a text at blanks into lines of at most so many letters, in reading order.</summary>
    public static string SeparateRtlTextToLines(string text, int maxCharLimit)
    {
        var lines = new StringBuilder(text.Length);
        var inLine = 0;
        foreach (var word in text.Split(' '))
        {
            if (inLine > 0)
            {
                var fits = inLine + 1 + word.Length <= maxCharLimit;
                lines.Append(fits ? ' ' : '\n');
                inLine = fits ? inLine + 1 : 0;
            }
            lines.Append(word);
            inLine += word.Length;
        }
        return lines.ToString();
    }
}
