using Oravine.Game.Base.Localization;

namespace Oravine.Game.Home.Consent;

public sealed class TermsAndConditionsService(WebPages pages) : ITermsAndConditionsService
{
    public string GetLocalizedTermsAndConditionsURL() => LegalPage("terms");

    public string GetLocalizedPrivacyURL() => LegalPage("privacy");

    private string LegalPage(string name) =>
        pages.Site.Length == 0 ? "" : $"{pages.Site}/legal/{name}.html?lang={LocalizationUtil.GetLocalizationCodeForSystemLanguage()}";
}

[RootInstaller]
public sealed class ConsentInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(static _ => SettingsFile.Load<WebPages>("links")).UnlessBound();
        bind.Single<TermsAndConditionsService>().AsInterfaces().UnlessBound();
    }
}
