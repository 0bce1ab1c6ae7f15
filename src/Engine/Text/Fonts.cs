using Oravine.Engine.Time;

namespace Oravine.Engine.Text;

/// <summary>The scripts that have fonts of their own.</summary>
[Flags]
public enum FontScripts
{
    None = 0,
    Asian = 1,
    Arabic = 2,
}

/// <summary>The game's fonts and which of them draws a letter: the first of the language's list that has it.</summary>
public static class Fonts
{
    private static readonly FontFace SemiBold = new("Fredoka-SemiBold.ttf");
    private static readonly FontFace SemiBoldExtended = new("Fredoka-SemiBold-Extended.ttf");
    private static readonly FontFace Bold = new("Fredoka-Bold.ttf");
    private static readonly FontFace BoldExtended = new("Fredoka-Bold-Extended.ttf");
    private static readonly FontFace Japanese = new("MPLUSRounded1c-ExtraBold.ttf");
    private static readonly FontFace Chinese = new("DroidSansFallback.ttf") { Embolden = 0.02f };
    private static readonly FontFace Korean = new("NanumSquareRoundEB.ttf");
    private static readonly FontFace Arabic = new("NotoSansArabic-ExtraBold.ttf");
    private static readonly FontFace Emoji = new("Twemoji.ttf") { Colored = true };

    private static readonly Dictionary<(int, FontWeight), FontFace> Found = [];
    private static readonly HashSet<int> Missing = [];
    private static string _language = "en";
    private static FontFace[] _fallbacks = Order("en");

    /// <summary>The language's code ("en", "zh-tw"): Chinese and Japanese draw the same characters differently.</summary>
    public static string Language
    {
        get => _language;
        set
        {
            if (_language == value)
                return;
            _language = value;
            _fallbacks = Order(value);
            Found.Clear();
            Version++;
        }
    }

    /// <summary>The fonts of these scripts are asked first, so that the others stay unread until a name needs them.</summary>
    public static FontScripts Expected { get; set; }

    /// <summary>
    /// Has the drawing library start on a worker thread. It looks through all fonts of the machine first, for a tenth
    /// of a second and more, which the window can spend on opening.
    /// </summary>
    public static void Prepare() => Task.Run(() => SkiaSharp.SKFontManager.Default.FontFamilyCount).Forget();

    /// <summary>Changes when letters may look different, so that texts are laid out again.</summary>
    internal static int Version { get; private set; }

    /// <summary>The face that sets line height and baseline, whatever letters stand in the line.</summary>
    internal static FontFace Main(FontWeight weight) => weight == FontWeight.Black ? Bold : SemiBold;

    internal static FontFace For(int codepoint, FontWeight weight, bool asPicture = false)
    {
        if (asPicture && Emoji.Has(codepoint))
            return Emoji;
        var main = Main(weight);
        if (codepoint is >= ' ' and < 127)
            return main;
        if (!Found.TryGetValue((codepoint, weight), out var face))
            Found[(codepoint, weight)] = face = Search(codepoint, main);
        return face;
    }

    private static FontFace Search(int codepoint, FontFace main)
    {
        if (main.Has(codepoint))
            return main;
        var extended = main == Bold ? BoldExtended : SemiBoldExtended;
        if (extended.Has(codepoint))
            return extended;
        foreach (var face in _fallbacks.OrderByDescending(IsExpected))
        {
            if (face.Has(codepoint))
                return face;
        }
        if (Missing.Add(codepoint))
            Log.Warning($"No font has the character U+{codepoint:X4}", "Text");
        return main;
    }

    private static bool IsExpected(FontFace face) => face != Emoji && Expected.HasFlag(face == Arabic ? FontScripts.Arabic : FontScripts.Asian);

    private static FontFace[] Order(string code) => code[..Math.Min(2, code.Length)] switch
    {
        "zh" => [Chinese, Japanese, Korean, Arabic, Emoji],
        "ko" => [Korean, Japanese, Chinese, Arabic, Emoji],
        _ => [Japanese, Korean, Chinese, Arabic, Emoji],
    };
}
