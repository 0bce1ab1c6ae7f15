using System.Text;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>Finds the emoji in a text. One may be made of many characters: flags, skin tones, joined people.</summary>
public static class TeamsEmojiSequences
{
    private const char TextPresentation = '\uFE0E';
    private const char PicturePresentation = '\uFE0F';
    private const char EnclosingKeycap = '\u20E3';
    private const char Joiner = '\u200D';
    private const int CancelTag = 0xE007F;

    /// <summary>How many characters the emoji takes that begins at <paramref name="start"/>; 0 when none does.</summary>
    public static int GetLength(string? text, int start)
    {
        if (string.IsNullOrEmpty(text) || start < 0 || start >= text.Length)
            return 0;

        var code = Read(text, start, out var width);
        var end = start + width;
        if (code is '#' or '*' or (>= '0' and <= '9'))
        {
            end += Holds(text, end, PicturePresentation) ? 1 : 0;
            return Holds(text, end, EnclosingKeycap) ? end + 1 - start : 0;
        }

        if (!IsEmoji(code) || Holds(text, end, TextPresentation))
            return 0;
        if (IsRegionalIndicator(code))
            return end < text.Length && IsRegionalIndicator(Read(text, end, out width)) ? end + width - start : end - start;

        end = ConsumeSuffix(text, end);
        while (Holds(text, end, Joiner) && end + 1 < text.Length && IsEmoji(Read(text, end + 1, out width)))
            end = ConsumeSuffix(text, end + 1 + width);
        return end - start;
    }

    /// <summary>The code point at an index, and how many characters it takes. Half of a surrogate pair stands for itself.</summary>
    public static int Read(string text, int index, out int width)
    {
        if (Rune.TryGetRuneAt(text, index, out var rune))
        {
            width = rune.Utf16SequenceLength;
            return rune.Value;
        }

        width = 1;
        return text[index];
    }

    public static bool IsEmoji(int code) => code
        is 0xA9 or 0xAE or 0x203C or 0x2049 or 0x2122 or 0x2139
        or (>= 0x2194 and <= 0x2199) or 0x21A9 or 0x21AA
        or (>= 0x2300 and <= 0x23FF)
        or 0x25AA or 0x25AB or 0x25B6 or 0x25C0 or (>= 0x25FB and <= 0x25FE)
        or (>= 0x2600 and <= 0x27BF)
        or 0x2934 or 0x2935 or (>= 0x2B05 and <= 0x2B07) or 0x2B1B or 0x2B1C or 0x2B50 or 0x2B55
        or 0x3030 or 0x303D or 0x3297 or 0x3299
        or (>= 0x1F000 and <= 0x1FAFF);

    /// <summary>Two of them make a flag.</summary>
    public static bool IsRegionalIndicator(int code) => code is >= 0x1F1E6 and <= 0x1F1FF;

    /// <summary>Passes over what may follow an emoji's first character, and returns the index behind it.</summary>
    public static int ConsumeSuffix(string text, int index)
    {
        if (Holds(text, index, PicturePresentation))
            index++;
        if (index < text.Length && Read(text, index, out var width) is >= 0x1F3FB and <= 0x1F3FF)
            index += width;

        var end = index;
        while (end < text.Length && Read(text, end, out width) is >= 0xE0020 and <= 0xE007E)
            end += width;
        return end > index && end < text.Length && Read(text, end, out width) == CancelTag ? end + width : index;
    }

    private static bool Holds(string text, int index, char character) => index < text.Length && text[index] == character;
}
