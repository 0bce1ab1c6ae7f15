using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.Localization;

/// <summary>Chooses the game's language and turns keys into what the player reads.</summary>
public static partial class LocalizationUtil
{
    public const string AMOUNT_KEY = "{[AMOUNT]}";

    private const string IndexKey = "CurrentLocalizationId";

    /// <summary>The language chosen by hand, as a place among the codes; 0 when the device decides.</summary>
    public static int CurrentLocalizationId
    {
        get => Preferences.Current.GetInt(IndexKey);
        set => Preferences.Current.Set(IndexKey, value);
    }

    /// <summary>The code of the language chosen by hand, or "en".</summary>
    public static string GetCurrentLocalizationCode() => CodeAt(CurrentLocalizationId);

    public static IReadOnlyList<string> GetSupportedLanguageCodeList() => [.. GameLanguages.All.Select(entry => entry.Code)];

    /// <summary>Whether the game speaks the device's language.</summary>
    public static bool DoesSupportTheCurrentLanguage() => GameLanguages.OfDevice != SystemLanguage.Unknown;

    public static bool IsEnglishAlphabet() => GameLanguages.OfDevice == SystemLanguage.English;

    public static bool IsAsianAlphabets() => IsAsian(GetLocalizationLanguage());

    public static bool IsArabicAlphabet() => GetLocalizationLanguage() == SystemLanguage.Arabic;

    /// <summary>The language that the game speaks now.</summary>
    public static SystemLanguage GetLocalizationLanguage()
    {
        foreach (var (language, code) in GameLanguages.All)
        {
            if (code == Localisation.Language)
                return language;
        }
        return SystemLanguage.English;
    }

    /// <summary>The code under which the legal pages stand in the device's language.</summary>
    public static string GetLocalizationCodeForSystemLanguage() => GameLanguages.ShortCodeOfDevice switch
    {
        "ja" => "jp",
        "" => "en",
        var code => code,
    };

    /// <summary>Chooses the language at the start: the player's choice, else the device's, else English.</summary>
    public static void UpdateLocalizationWithId()
    {
        var device = GameLanguages.OfDevice;
        if (CurrentLocalizationId != 0)
            ChangeLanguageCode(GetCurrentLocalizationCode());
        else if (device != SystemLanguage.Unknown)
            ChangeLanguageCode(GameLanguages.All.First(entry => entry.Language == device).Code);
        else
            ChangeLanguageCode("en");
        SignalBus.Get<LocalizationUpdatedSignal>().Invoke();
    }

    /// <summary>The backend's texts for the language follow when they have come.</summary>
    public static void ChangeLanguageCode(string code)
    {
        Localisation.Language = code;
        ServiceLocator.Get<IRemoteLocalizationService>()?.LoadLanguageData(code).Forget("Localization");
    }

    /// <summary>The text of a key, or the key itself.</summary>
    public static string GetTranslation(string key, bool fixForRtl = false) =>
        GetTranslationOrDefault(key, key, fixForRtl);

    /// <summary>
    /// The text of a key, or the default, with the values for its places. Letters that run from right to left need no
    /// fixing, since the texts are drawn in their own order; the flag only admits the line limit.
    /// </summary>
    public static string GetTranslationOrDefault(
        string key, string defaultValue, bool fixForRtl = false, object?[]? dynamicParams = null, int lineCharacterLimit = 0)
    {
        var text = Localisation.Get(key, defaultValue, dynamicParams ?? []);
        return fixForRtl ? ApplyRTLfix(text, lineCharacterLimit) : text;
    }

    /// <summary>In a right-to-left language, breaks a text with such letters into lines; 0 leaves it whole.</summary>
    public static string ApplyRTLfix(string value, int lineCharacterLimit = 0) =>
        lineCharacterLimit > 0 && RightToLeftText.ContainsRtlLetter(value)
            ? CheckRtlTextAndSeparateLines(value, lineCharacterLimit)
            : value;

    public static string CheckRtlTextAndSeparateLines(string text, int maxCharLimit) =>
        Localisation.IsRightToLeft ? RightToLeftText.SeparateRtlTextToLines(text, maxCharLimit) : text;

    public static void CheckRtlTextAndSeparateLines(ITextHolder text, int maxCharLimit)
    {
        if (Localisation.IsRightToLeft)
            text.Text = RightToLeftText.SeparateRtlTextToLines(text.Letters.Shown, maxCharLimit);
    }

    /// <summary>
    /// Turns blanks into line ends. The limit counts from the text's start and grows by the place of each new line end,
    /// so later lines may be longer; the layouts of the speech bubbles are made for that.
    /// </summary>
    public static string SeparateLinesAccordingToCharCount(string text, int maxCharCount)
    {
        if (maxCharCount >= text.Length)
            return text;
        if (Localisation.IsRightToLeft)
            return RightToLeftText.SeparateRtlTextToLines(text, maxCharCount);

        var letters = text.ToCharArray();
        var limit = maxCharCount;
        var lastSpace = -1;
        for (var i = 0; i < letters.Length; i++)
        {
            if (letters[i] != ' ')
                continue;
            if (i > limit && lastSpace >= 0)
            {
                letters[lastSpace] = '\n';
                limit += lastSpace;
            }
            lastSpace = i;
        }
        return new(letters);
    }

    /// <summary>The text of a key, with values for its named places, such as "{[MONTH]}".</summary>
    public static string Fill(string key, params ReadOnlySpan<(string Place, object Value)> values)
    {
        var text = GetTranslation(key);
        foreach (var (place, value) in values)
            text = text.Replace($"{{[{place}]}}", $"{value}");
        return text;
    }

    public static string GetLocalizedLevelText(int levelId) => Fill("LEVEL_PROGRESS", ("PROGRESS", levelId));

    public static string GetLocalizedQiroMasterLevelText(int levelId) => Fill("ROUND_PROGRESS", ("ROUND", levelId));

    /// <summary>Shows for how long lives are without limit.</summary>
    public static void SetStoreLimitlessLifeText(ITextHolder lifeText, string timeString, bool localizeMaterial)
    {
        var text = Fill("STORE_LIFE_DURATION", ("TIME", timeString), ("TIME_NAME", GetTranslation("HOUR_SHORT")));
        if (localizeMaterial)
            LocalizeStringBold(lifeText, text);
        else
            lifeText.Text = text;
    }

    private static bool IsAsian(SystemLanguage language) => language
        is SystemLanguage.Chinese or SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional
        or SystemLanguage.Japanese or SystemLanguage.Korean;

    // A stored number outside of the list comes round to its start, a negative one too.
    private static string CodeAt(int index)
    {
        var count = GameLanguages.All.Count;
        return GameLanguages.All[(index % count + count) % count].Code;
    }
}
