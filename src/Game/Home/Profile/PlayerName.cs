using System.Globalization;
using System.Text;

namespace Oravine.Game.Home.Profile;

/// <summary>
/// What may stand in a player's name. Names come from keyboards, social networks and other players; none may turn the
/// writing direction of what stands beside it, hide letters or grow out of its line.
/// </summary>
public static class PlayerName
{
    /// <summary>The most characters, as a reader counts them.</summary>
    public const int MaxLength = 16;

    // A letter may carry accents and an emoji its parts, but no tower of marks.
    private const int MaxPartsOfCharacter = 12;

    // Characters that count as letters or signs but can't be seen: a name made of them would look empty.
    private static readonly Rune[] Invisible = [new(0x115F), new(0x1160), new(0x2800), new(0x3164), new(0xFFA0)];

    // What is no character at all has been read as the replacement by now.
    public static bool Accepts(Rune rune) => Joins(rune) || rune != Rune.ReplacementChar && !Invisible.Contains(rune) && Rune.GetUnicodeCategory(rune) is not (
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.Surrogate
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.OtherNotAssigned);

    /// <summary>The name without what it may not hold, and no longer than it may be.</summary>
    public static string Clean(string? name, int maxLength = MaxLength)
    {
        var clean = new StringBuilder();
        foreach (var rune in (name ?? "").EnumerateRunes().Where(Accepts))
            clean.Append(rune);

        var characters = StringInfo.GetTextElementEnumerator(clean.ToString());
        clean = new();
        for (var i = 0; i < maxLength && characters.MoveNext(); i++)
        {
            var character = characters.GetTextElement();
            if (character.EnumerateRunes().Count() <= MaxPartsOfCharacter)
                clean.Append(character);
        }

        // A name in which nothing can be seen would look empty too.
        return clean.ToString().EnumerateRunes().Any(IsSeen) ? clean.ToString().Trim() : "";
    }

    // Signs that join and part letters inside words and emoji, or name the country of a flag, and do nothing between others.
    private static bool Joins(Rune rune) => rune.Value is 0x200C or 0x200D or (>= 0xE0020 and <= 0xE007F);

    private static bool IsSeen(Rune rune) => !Joins(rune) && !Rune.IsWhiteSpace(rune) && Rune.GetUnicodeCategory(rune) != UnicodeCategory.NonSpacingMark;
}
