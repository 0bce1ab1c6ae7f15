namespace Oravine.Game.Base.Localization;

/// <summary>Remembers texts that are asked for often. The first answer stays, whatever language comes later.</summary>
public sealed class LocalizationCache
{
    private readonly Dictionary<string, string> _texts = [];

    public static LocalizationCache Instance { get; private set; } = new();

    /// <summary>Starts anew, as after a restart of the game.</summary>
    public static void Reset() => Instance = new();

    public string TryGetFromLocalizationCache(string key, bool fixForRTL = false)
    {
        if (!_texts.TryGetValue(key, out var text))
            _texts[key] = text = LocalizationUtil.GetTranslation(key, fixForRTL);
        return text;
    }
}
