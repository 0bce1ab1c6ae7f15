namespace Oravine.Engine.Text;

/// <summary>Puts the letters of a line with right-to-left text where they are seen; they stay listed in reading order.</summary>
internal static class TextOrder
{
    private static readonly List<int> Order = [];

    public static void Arrange(Span<TextCharacter> line, ReadOnlySpan<Glyph> glyphs, float start)
    {
        // Blanks at the end take no room, so they stay where they are.
        var inked = line.Length;
        while (inked > 0 && glyphs[line[inked - 1].Glyph].Kind == GlyphKind.Blank)
            inked--;

        Order.Clear();
        byte highest = 0;
        for (var i = 0; i < inked; i++)
        {
            highest = Math.Max(highest, glyphs[line[i].Glyph].Level);
            Order.Add(i);
        }

        // Turn round every stretch of a level and above, from the deepest level outwards.
        for (var level = highest; level > 0; level--)
        {
            for (var i = 0; i < inked; i++)
            {
                var end = i;
                while (end < inked && glyphs[line[Order[end]].Glyph].Level >= level)
                    end++;
                if (end == i)
                    continue;
                Order.Reverse(i, end - i);
                i = end;
            }
        }

        var pen = start;
        foreach (var i in Order)
        {
            var width = line[i].Right - line[i].Left;
            line[i].Left = pen;
            line[i].Right = pen += width;
        }
    }
}
