using Oravine.Game.Base.Localization;

namespace Oravine.Game.Tests.Base.Common;

/// <summary>A language without translations: every text is its default.</summary>
public sealed class DefaultTexts(string code = "en-US") : ILocalizationService
{
    public string GetCurrentLocalizationCode { get; private set; } = code;

    public string GetTranslationOrDefault(string key, string defaultValue, bool fixForRtl = true, params object[]? dynamicParams) =>
        dynamicParams is null ? defaultValue : string.Format(defaultValue, dynamicParams);

    public void ChangeLanguageCode(string code) => GetCurrentLocalizationCode = code;
}
