namespace Oravine.Game.Teams.Screens.Chat;

/// <param name="Size">The room that the text needs.</param>
/// <param name="LastLine">How long its last line is.</param>
public readonly record struct TeamsChatTextSize(Vector2 Size, float LastLine);

/// <summary>Measures messages without building their rows, each text once.</summary>
public static class TeamsChatTextMeasure
{
    /// <summary>How wide a message's lines may grow.</summary>
    public const float MaxWidth = 720;

    public static readonly TextStyle Style = Lettering.Plain(46) with { Align = TextAlign.Left, Place = TextPlace.Top };

    private const int MostKept = 1000;

    private static readonly TextLayout Layout = new() { RichText = false, Style = Style };
    private static readonly Dictionary<string, TeamsChatTextSize> Known = [];
    private static string _language = "";

    public static TeamsChatTextSize Of(string text)
    {
        // Another language may draw the same letters from another font.
        if (Known.Count >= MostKept || _language != Fonts.Language)
            Known.Clear();
        _language = Fonts.Language;
        if (!Known.TryGetValue(text, out var size))
            Known[text] = size = Measure(text);
        return size;
    }

    private static TeamsChatTextSize Measure(string text)
    {
        Layout.Text = text;
        Layout.Area = new(0, 0, MaxWidth, 0);
        var size = Layout.Measure(MaxWidth);
        return new(new(MathF.Ceiling(size.X) + 1, MathF.Ceiling(size.Y)), Layout.CursorAt(text.Length).X);
    }
}
