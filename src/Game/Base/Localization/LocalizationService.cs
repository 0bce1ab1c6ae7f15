/*
 * Passes calls on to the static LocalizationUtil, so that classes can take the texts through an
 * interface.
 */
namespace Oravine.Game.Base.Localization;

/// <summary>The game's texts, for classes that the container builds.</summary>
public sealed class LocalizationService : ILocalizationService
{
    public string GetCurrentLocalizationCode => LocalizationUtil.GetCurrentLocalizationCode();

    /// <summary>
    /// No line limit is handed on, so it stays 0 and fixForRtl leaves the text as it is.
    /// </summary>
    public string GetTranslationOrDefault(string key, string defaultValue, bool fixForRtl = true, params object[]? dynamicParams) =>
        LocalizationUtil.GetTranslationOrDefault(key, defaultValue, fixForRtl, dynamicParams);

    public void ChangeLanguageCode(string code) => LocalizationUtil.ChangeLanguageCode(code);
}

[RootInstaller]
public sealed class LocalizationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Transient<LocalizationService>().AsInterfaces();
        // Single, for it keeps the downloaded texts and their sources between calls.
        bind.Single<RemoteLocalizationService>().As<IRemoteLocalizationService>();
    }
}
