using System.Globalization;

namespace Oravine.Game.Base.Localization;

/// <summary>The languages that the game speaks, as devices name them.</summary>
public enum SystemLanguage
{
    Unknown,
    English,
    German,
    Italian,
    Spanish,
    French,
    Dutch,
    Arabic,
    Japanese,
    Korean,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    Portuguese,
    Russian,
}

/// <summary>Which of the game's languages a device speaks, and the code that the game's texts have for it.</summary>
public static class GameLanguages
{
    /// <summary>In a fixed order: a player's choice is stored as a place in it.</summary>
    public static readonly IReadOnlyList<(SystemLanguage Language, string Code)> All =
    [
        (SystemLanguage.English, "en"),
        (SystemLanguage.German, "de"),
        (SystemLanguage.Italian, "it"),
        (SystemLanguage.Spanish, "es"),
        (SystemLanguage.French, "fr"),
        (SystemLanguage.Dutch, "nl"),
        (SystemLanguage.Arabic, "ar"),
        (SystemLanguage.Japanese, "ja"),
        (SystemLanguage.Korean, "ko"),
        (SystemLanguage.Chinese, "zh"),
        (SystemLanguage.ChineseSimplified, "zh"),
        (SystemLanguage.ChineseTraditional, "zh-tw"),
        (SystemLanguage.Portuguese, "pt"),
        (SystemLanguage.Russian, "ru"),
    ];

    public static SystemLanguage OfDevice
    {
        get
        {
            var name = Platform.Language;
            if (name is "zh")
                return SystemLanguage.Chinese;
            if (name.StartsWith("zh", StringComparison.OrdinalIgnoreCase))
                return IsTraditional(name) ? SystemLanguage.ChineseTraditional : SystemLanguage.ChineseSimplified;
            return All.FirstOrDefault(entry => entry.Code == ShortCodeOfDevice).Language;
        }
    }

    /// <summary>The two letters of the device's language, also of one that the game does not speak.</summary>
    public static string ShortCodeOfDevice
    {
        get
        {
            try
            {
                var culture = CultureInfo.GetCultureInfo(Platform.Language);
                return culture.Equals(CultureInfo.InvariantCulture) ? "" : culture.TwoLetterISOLanguageName;
            }
            catch (CultureNotFoundException)
            {
                return "";
            }
        }
    }

    private static bool IsTraditional(string name) =>
        name.Contains("Hant", StringComparison.OrdinalIgnoreCase)
        || name.EndsWith("TW", StringComparison.OrdinalIgnoreCase)
        || name.EndsWith("HK", StringComparison.OrdinalIgnoreCase)
        || name.EndsWith("MO", StringComparison.OrdinalIgnoreCase);
}
