namespace Oravine.Engine.Tests.Text;

public class TextLayoutTests
{
    private static TextLayout Make(string text, TextStyle? style = null, float width = 600, float height = 200) =>
        new() { Text = text, Style = style ?? new(), Area = Rect.Around(Vector2.Zero, new(width, height)) };

    /// <summary>The letters of one line from left to right.</summary>
    private static string Seen(TextLayout layout, int line = 0) => string.Concat(layout.Characters.ToArray()
        .Where(letter => letter.Line == line)
        .OrderBy(letter => letter.Points[0].X)
        .Select(letter => layout.Shown[letter.Index]));

    [Theory]
    [InlineData("Pick your boosters and play on", "Pick your boosters ", "and play on")]
    [InlineData("Donaudampfschifffahrtsgesellschaft", "Donaudampfschifffah", "rtsgesellschaft")]
    [InlineData("今日のパズルを始めましょう。毎日遊べます", "今日のパズルを始めま", "しょう。毎日遊べます")]
    [InlineData("one\ntwo", "one", "two")]
    public void Lines_end_at_words_and_only_cut_what_is_too_long(string text, string first, string second)
    {
        var layout = Make(text, width: 480);
        var lines = layout.Characters.ToArray().GroupBy(letter => letter.Line)
            .Select(line => string.Concat(line.Select(letter => text[letter.Index]))).ToArray();
        Assert.Equal([first, second], lines);
        Assert.True(layout.Bounds.Width <= 480);
    }

    [Fact]
    public void A_character_that_no_font_has_is_seen_and_named()
    {
        using var host = new HeadlessHost();

        var stranger = Make("\uE123");

        Assert.True(stranger.Bounds is { Width: > 10, Height: > 10 }, $"{stranger.Bounds}");
        Assert.Contains(host.Logged, line => line.Text.Contains("U+E123"));
    }

    [Fact]
    public void Automatic_size_is_the_largest_that_fits()
    {
        var style = new TextStyle { Size = 90, AutoSize = true };
        Assert.Equal(90, SizeOf("Play"));
        var small = SizeOf("Play the daily puzzle with all your friends and win");
        Assert.InRange(small, 20, 80);
        Assert.Equal(12, SizeOf(new string('W', 4000)));

        var above = Make("Play the daily puzzle with all your friends and win", new() { Size = small + 1 }, 300, 200);
        Assert.True(above.PreferredHeight > 200);

        float SizeOf(string text)
        {
            var layout = Make(text, style, 300, 200);
            _ = layout.Characters;
            return layout.Size;
        }
    }

    [Theory]
    [InlineData("Win <#FFD539>500</color> now", "Win 500 now")]
    [InlineData("a <color=#3C8AE1>b</color><br><b>c</b>", "a b\nc")]
    [InlineData("1 < 2 > 0 <3", "1 < 2 > 0 <3")]
    [InlineData("<noparse><</noparse>b>Ann\\<noparse></noparse>n", "<b>Ann\\n")]
    [InlineData("<unknown=1>x", "<unknown=1>x")]
    public void Tags_are_taken_out_of_what_is_read(string text, string read)
    {
        var layout = Make(text);
        Assert.Equal(read.Replace("\n", ""), Letters());
        layout.RichText = false;
        Assert.Equal(text, Letters());

        string Letters() => string.Concat(layout.Characters.ToArray().Select(letter => layout.LetterAt(letter.Index)));
    }

    [Fact]
    public void Colours_materials_and_links_hold_for_what_they_enclose()
    {
        var layout = Make("a<#FF0000>b<#00FF00>c</color>d</color>e <link=\"terms\">the terms</link>");
        layout.Color = new(1, 1, 1, 0.5f);
        var letters = layout.Characters.ToArray();
        string[] expected = ["#FFFFFF80", "#FF000080", "#00FF0080", "#FF000080", "#FFFFFF80"];
        Assert.Equal(expected, letters[..5].Select(letter => letter.Colors[0].ToHex()));

        var inside = letters[^3];
        Assert.Equal("terms", layout.LinkAt(new(inside.Points[0].X + 2, inside.Baseline + 5)));
        Assert.Null(layout.LinkAt(new(letters[0].Points[0].X + 2, letters[0].Baseline + 5)));
        Assert.Null(layout.LinkAt(new(inside.Points[0].X + 2, inside.Baseline + 200)));
    }

    [Theory]
    [InlineData("العب", "بعلا")]
    [InlineData("مستوى 12 جديد", "ديدج 12 ىوتسم")]
    [InlineData("Play العب now", "Play بعلا now")]
    [InlineData("العب Level 3", "Level 3 بعلا")]
    [InlineData("1\u066C234\u066B5", "1\u066C234\u066B5")]
    [InlineData("العب 5\u066C000", "5\u066C000 بعلا")]
    public void Arabic_runs_from_right_to_left_around_numbers_and_names(string text, string seen) =>
        Assert.Equal(seen, Seen(Make(text)));

    [Fact]
    public void Arabic_letters_join()
    {
        // Joined, the three letters are narrower than when each stands alone.
        Assert.True(Make("سسس").PreferredWidth < Make("س س س").PreferredWidth - 2 * Make(" س").PreferredWidth + 2 * Make("س").PreferredWidth);
    }

    [Fact]
    public void A_letter_that_no_font_has_shows_a_box_and_is_named_in_the_log()
    {
        using var host = new HeadlessHost();
        var layout = Make("a\u1234");
        Assert.True(layout.Characters[1].Visible);
        Assert.Contains(host.Logged, line => line.Text.Contains("U+1234"));
    }

    [Fact]
    public void Edited_letters_stay_until_the_next_layout()
    {
        var layout = Make("abc");
        var layouts = 0;
        layout.LaidOut += () => layouts++;
        var before = layout.Characters[1].Points[0];
        layout.Characters[1].Points[0] += new Vector3(0, 50, 0);
        layout.Color = Color.Black;
        Assert.Equal(before.Y + 50, layout.Characters[1].Points[0].Y);

        layout.Refresh();
        Assert.Equal(before, layout.Characters[1].Points[0]);
        Assert.Equal(2, layouts);
    }

    [Fact]
    public void Letters_stand_in_the_middle_by_their_capitals()
    {
        var bounds = Make("H", new() { Size = 100 }).Bounds;
        Assert.InRange(bounds.Center.Y, -2, 2);
        Assert.InRange(bounds.Center.X, -2, 2);
    }

    [Fact]
    public void Text_that_stays_the_same_costs_no_memory_and_numbers_little()
    {
        var painter = new Painter(new SilentDevice());
        var layout = Make("Level 12", new() { Material = new() { Outline = 5, Shadow = 6 } });
        string[] numbers = ["10", "47", "238", "965"];
        Run();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run()
        {
            for (var i = 0; i < 40; i++)
            {
                layout.Text = numbers[i / 2 % 4];
                layout.Draw(painter);
                painter.Flush();
            }
        }
    }

    private sealed class SilentDevice : IGraphicsDevice
    {
        public byte[] ReadPixels(int width, int height) => [];

        public void Look(in DeviceView view) { }
        public void Clear(Color? color) { }
        public void Draw(in DrawState state, ReadOnlySpan<Vertex2D> vertices, ReadOnlySpan<ushort> indices) { }
        public void Draw(in MeshState state, ReadOnlySpan<MeshInstance> instances) { }
    }
}
