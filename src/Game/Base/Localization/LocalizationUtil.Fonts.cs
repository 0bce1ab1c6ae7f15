/*
 * Puts texts on their holders together with the weight and material of the letters. The methods
 * that take a key translate it, and most hand the result to a partner that takes a finished
 * string. That one sets the weight, then the text and, for outlines and shadows, the material
 * last. The constants are only terms by which FontOf and MaterialOf choose; they are not looked up
 * as texts here.
 */
namespace Oravine.Game.Base.Localization;

// Weights and looks of letters. The fonts themselves follow the language without being told.
public static partial class LocalizationUtil
{
    public const string LanguageBlackFontKey = "00_LANGUAGE_FONT_BLACK";
    public const string LanguageBoldFontKey = "00_LANGUAGE_FONT_BOLD";
    /// <summary>
    /// MaterialOf has no case of its own for this term, which gets the edged material through the
    /// default.
    /// </summary>
    public const string LanguageOutlineKey = "00_OUTLINE_MATERIAL";
    public const string LanguageOrangeOutlineKey = "00_ORANGE_OUTLINE_MATERIAL";
    public const string LanguageAvatarNameOutlineKey = "00_AVATAR_NAME_OUTLINE_MATERIAL";
    public const string LanguageShadowKey = "00_SHADOW_MATERIAL";

    /// <summary>
    /// A key without a text is shown itself. rtxFix comes without a line limit, so the text is the
    /// same with it or without.
    /// </summary>
    public static void LocalizeText(ITextHolder text, string key, bool rtxFix = false) => text.Text = GetTranslation(key, rtxFix);

    public static void LocalizeTextMeshProBlack(ITextHolder text, string key) => LocalizeStringBlack(text, GetTranslation(key, fixForRtl: true));

    public static void LocalizeTextMeshProBold(ITextHolder text, string key, bool rtxFix = false) => LocalizeStringBold(text, GetTranslation(key, rtxFix));

    public static void LocalizeStringBlack(ITextHolder text, string value)
    {
        LocalizeTextMeshProMaterialBlack(text);
        text.Text = value;
    }

    public static void LocalizeStringBold(ITextHolder text, string value)
    {
        LocalizeTextMeshProMaterialBold(text);
        text.Text = value;
    }

    public static void LocalizeTextMeshProMaterialBlack(ITextHolder text) => ChangeFontSafe(text, FontOf(LanguageBlackFontKey));

    public static void LocalizeTextMeshProMaterialBold(ITextHolder text) => ChangeFontSafe(text, FontOf(LanguageBoldFontKey));

    public static void LocalizeTextMeshProBlackOutline(ITextHolder text, string key) =>
        LocalizeTextMeshProBlackOutlineString(text, GetTranslation(key, fixForRtl: true));

    public static void LocalizeTextMeshProBlackOutlineString(ITextHolder text, string value) => ShowBlack(text, value, LanguageOutlineKey);

    public static void LocalizeTextMeshProBlackOrangeWithOutline(ITextHolder text, string key) =>
        LocalizeTextMeshProBlackOrangeWithOutlineString(text, GetTranslation(key, fixForRtl: true));

    public static void LocalizeTextMeshProBlackOrangeWithOutlineString(ITextHolder text, string value) => ShowBlack(text, value, LanguageOrangeOutlineKey);

    /// <summary>
    /// Shows the value as it is given; it is not looked up as a key.
    /// </summary>
    public static void LocalizeTextMeshProBlackAvatarNameOutlineString(ITextHolder text, string value) => ShowBlack(text, value, LanguageAvatarNameOutlineKey);

    public static void LocalizeTextMeshProBlackShadow(ITextHolder text, string key) =>
        LocalizeTextMeshProBlackShadowString(text, GetTranslation(key, fixForRtl: true));

    public static void LocalizeTextMeshProBlackShadowString(ITextHolder text, string value) => ShowBlack(text, value, LanguageShadowKey);

    /// <summary>Asian letters are easier to read in the heavier font; goes by the device's language, not the game's.</summary>
    public static void SetMaterialToBlackForAsianAlphabets(ITextHolder text)
    {
        // For other languages the weight stays as it was; it is not set back to bold.
        if (IsAsian(GameLanguages.OfDevice))
            LocalizeTextMeshProMaterialBlack(text);
    }

    /// <summary>A text that has the font already is not laid out again.</summary>
    public static void ChangeFontSafe(ITextHolder text, FontWeight font)
    {
        if (text.Style.Weight != font)
            text.Style = text.Style with { Weight = font };
    }

    private static void ShowBlack(ITextHolder text, string value, string materialTerm)
    {
        LocalizeStringBlack(text, value);
        // Only the material is replaced, so the black weight set just before is kept. It is worked
        // out from the size that the style has at this moment, so the size must be set before the
        // call.
        text.Style = text.Style with { Material = MaterialOf(materialTerm, text.Style.Size) };
    }

    /// <summary>
    /// Any term but the black one gives bold, a mistyped one too.
    /// </summary>
    private static FontWeight FontOf(string term) => term == LanguageBlackFontKey ? FontWeight.Black : FontWeight.Bold;

    /// <summary>
    /// The avatar name and shadow terms start from the same edged material, and each takes one part
    /// away: the first its shadow, the second its outline. An unknown term raises no error but gets
    /// that material whole.
    /// </summary>
    private static TextMaterial MaterialOf(string term, float size) => term switch
    {
        LanguageOrangeOutlineKey => Lettering.On(Tone.Orange, size).Material,
        LanguageAvatarNameOutlineKey => Lettering.Edged(size).Material with { Shadow = 0 },
        LanguageShadowKey => Lettering.Edged(size).Material with { Outline = 0 },
        _ => Lettering.Edged(size).Material,
    };
}
