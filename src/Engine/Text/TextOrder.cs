namespace Oravine.Engine.Text;

/// <summary>Puts the letters of a line with right-to-left text where they are seen; they stay listed in reading order.</summary>
internal static class TextOrder
{
    private readonly record struct Cluster(int First, int Last, byte Level);

    private static readonly List<Cluster> Clusters = [];

    public static void Arrange(Span<TextCharacter> line, ReadOnlySpan<Glyph> glyphs, float start)
    {
        Clusters.Clear();
        // Blanks at the end take no room, so they stay where they are.
        var inked = line.Length;
        while (inked > 0 && glyphs[line[inked - 1].Glyph].Kind == GlyphKind.Blank)
            inked--;

        byte highest = 0;
        for (var i = 0; i < inked;)
        {
            var first = i++;
            while (i < inked && !glyphs[line[i].Glyph].Leads)
                i++;
            var level = glyphs[line[first].Glyph].Level;
            highest = Math.Max(highest, level);
            Clusters.Add(new(first, i, level));
        }

        // Turn round every stretch of a level and above, from the deepest level outwards.
        for (var level = highest; level > 0; level--)
        {
            for (var i = 0; i < Clusters.Count; i++)
            {
                var end = i;
                while (end < Clusters.Count && Clusters[end].Level >= level)
                    end++;
                if (end == i)
                    continue;
                Clusters.Reverse(i, end - i);
                i = end;
            }
        }

        var pen = start;
        foreach (var cluster in Clusters)
        {
            for (var i = cluster.First; i < cluster.Last; i++)
            {
                var width = line[i].Right - line[i].Left;
                line[i].Left = pen;
                line[i].Right = pen += width;
            }
        }
    }
}
