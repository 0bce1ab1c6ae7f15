namespace Oravine.Engine.Text;

/// <summary>
/// Finds which letters of a paragraph run from right to left. Follows the Unicode rules for text without
/// explicit direction marks: strong letters, numbers, and neutral characters between them.
/// </summary>
internal static class Bidi
{
    private enum Kind : byte { Left, Right, ArabicLetter, Number, ArabicNumber, Separator, Terminator, Mark, Neutral }

    private static Kind[] _kinds = new Kind[256];

    public static bool HasRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (var letter in text)
        {
            if (IsRightToLeft(letter))
                return true;
        }
        return false;
    }

    public static bool IsRightToLeft(char letter) =>
        letter is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFE' or '\u200F';

    /// <summary>Writes each character's level; odd ones run from right to left. Returns the paragraph's own level.</summary>
    public static byte Resolve(ReadOnlySpan<char> text, Span<byte> levels)
    {
        if (_kinds.Length < text.Length)
            _kinds = new Kind[text.Length * 2];
        var kind = _kinds.AsSpan(0, text.Length);
        for (var i = 0; i < text.Length; i++)
            kind[i] = KindOf(text[i]);

        byte paragraph = 0;
        foreach (var one in kind)
        {
            if (one is Kind.Left or Kind.Right or Kind.ArabicLetter)
            {
                paragraph = one == Kind.Left ? (byte)0 : (byte)1;
                break;
            }
        }

        var outside = paragraph == 0 ? Kind.Left : Kind.Right;
        ResolveNumbers(kind, outside);
        ResolveNeutrals(kind, outside);

        for (var i = 0; i < text.Length; i++)
        {
            levels[i] = kind[i] switch
            {
                Kind.Right => 1,
                Kind.Number or Kind.ArabicNumber => 2,
                _ => (byte)(paragraph * 2),
            };
        }
        return paragraph;
    }

    private static void ResolveNumbers(Span<Kind> kind, Kind outside)
    {
        // Marks belong to their letter; digits after Arabic letters are Arabic numbers.
        var strong = outside;
        for (var i = 0; i < kind.Length; i++)
        {
            if (kind[i] == Kind.Mark)
                kind[i] = i == 0 ? outside : kind[i - 1];
            if (kind[i] is Kind.Left or Kind.Right or Kind.ArabicLetter)
                strong = kind[i];
            else if (kind[i] == Kind.Number && strong == Kind.ArabicLetter)
                kind[i] = Kind.ArabicNumber;
        }

        // "1,250" and "5%" hold together.
        for (var i = 0; i < kind.Length; i++)
        {
            if (kind[i] == Kind.Separator)
            {
                var joins = i > 0 && i + 1 < kind.Length && kind[i - 1] == kind[i + 1]
                    && kind[i - 1] is Kind.Number or Kind.ArabicNumber;
                kind[i] = joins ? kind[i - 1] : Kind.Neutral;
            }
            else if (kind[i] == Kind.Terminator)
            {
                var end = i;
                while (end < kind.Length && kind[end] == Kind.Terminator)
                    end++;
                var joins = i > 0 && kind[i - 1] == Kind.Number || end < kind.Length && kind[end] == Kind.Number;
                kind[i..end].Fill(joins ? Kind.Number : Kind.Neutral);
                i = end - 1;
            }
        }

        // Numbers after Latin letters run with them.
        strong = outside;
        for (var i = 0; i < kind.Length; i++)
        {
            if (kind[i] == Kind.ArabicLetter)
                kind[i] = Kind.Right;
            if (kind[i] is Kind.Left or Kind.Right)
                strong = kind[i];
            else if (kind[i] == Kind.Number && strong == Kind.Left)
                kind[i] = Kind.Left;
        }
    }

    private static void ResolveNeutrals(Span<Kind> kind, Kind outside)
    {
        for (var i = 0; i < kind.Length; i++)
        {
            if (kind[i] != Kind.Neutral)
                continue;
            var end = i;
            while (end < kind.Length && kind[end] == Kind.Neutral)
                end++;
            var before = i == 0 ? outside : Side(kind[i - 1]);
            var after = end == kind.Length ? outside : Side(kind[end]);
            kind[i..end].Fill(before == after ? before : outside);
            i = end - 1;
        }

        static Kind Side(Kind kind) => kind == Kind.Left ? Kind.Left : Kind.Right;
    }

    private static Kind KindOf(char letter)
    {
        switch (letter)
        {
            case >= '0' and <= '9': return Kind.Number;
            case >= '\u0660' and <= '\u0669' or '\u066B' or '\u066C': return Kind.ArabicNumber;
            case ',' or '.' or ':' or '/' or '+' or '-': return Kind.Separator;
            case '%' or '$' or '#' or '€' or '£' or '¥' or '°': return Kind.Terminator;
            case '\uFFFC': return Kind.Neutral;
            case >= '\u0600' and <= '\u08FF' or >= '\uFB50' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFE':
                return IsMark(letter) ? Kind.Mark : Kind.ArabicLetter;
        }
        if (IsMark(letter))
            return Kind.Mark;
        if (IsRightToLeft(letter))
            return Kind.Right;
        return char.IsLetter(letter) ? Kind.Left : Kind.Neutral;
    }

    private static bool IsMark(char letter) => char.GetUnicodeCategory(letter)
        is System.Globalization.UnicodeCategory.NonSpacingMark or System.Globalization.UnicodeCategory.EnclosingMark;
}
