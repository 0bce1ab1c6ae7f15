namespace Oravine.Game.Base.Localization;

/// <summary>The game's texts in the player's language.</summary>
public interface ILocalizationService
{
    /// <summary>The language that is shown, as a culture's name.</summary>
    string GetCurrentLocalizationCode { get; }

    /// <summary>The text of the key, or the default when there is none, with the parameters filled in.</summary>
    string GetTranslationOrDefault(string key, string defaultValue, bool fixForRtl = true, params object[]? dynamicParams);

    void ChangeLanguageCode(string code);
}
