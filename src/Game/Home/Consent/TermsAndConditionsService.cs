/*
 * Decides which legal text the player must see, and records the acceptance.
 * GetLegalPermissionDisplayType compares the saved versions with those of the client
 * configuration; its result is meant to come back through ClaimedTermsAndConditions, which raises
 * just the versions that this type covers. The service also builds the addresses of the legal
 * pages in the player's language. A command puts it into the ServiceLocator, and must have run
 * before scene objects look for it there.
 */
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent.Legal;

namespace Oravine.Game.Home.Consent;

/// <summary>Holds what the player has accepted against the versions of the client configuration.</summary>
public sealed class TermsAndConditionsService(ISaveLoadData<TermsAndConditionsDataModel> saveLoad, ConfigurationService configuration, WebPages pages)
    : ITermsAndConditionsService
{
    // Without a configuration nothing counts as new, and a claim stores what a new model begins with.
    private const long VersionToCheck = 1;
    /// <summary>
    /// A new player who accepts without a configuration is saved with 2 and 2. If a configuration
    /// with version 3 arrives later, the check finds 2 &lt; 3 and asks again.
    /// </summary>
    private const long VersionToClaim = 2;

    public LegalPermissionDisplayType GetLegalPermissionDisplayType()
    {
        var accepted = saveLoad.Load();
        // Checked before the versions, since a new model already holds 2 for both although nothing
        // was accepted.
        if (!accepted.thereWasToSAccepted)
            return LegalPermissionDisplayType.NewUser;

        var (privacy, terms) = PresentVersions(VersionToCheck);
        CoreLogger.Log(
            $"Check: last PP={accepted.lastAcceptedPrivacyPolicyVersion}, new PP={privacy}, " +
            $"last T&C={accepted.lastAcceptedTermsAndConditionsVersion}, new T&C={terms}",
            LegalPermissionManager.LogTag);
        // The privacy policy goes first. If both texts are newer, claiming this one leaves the
        // terms version as it was, and the next check gives TermsAndConditionsChanged.
        if (accepted.lastAcceptedPrivacyPolicyVersion < privacy)
            return LegalPermissionDisplayType.PrivacyPolicyChanged;
        return accepted.lastAcceptedTermsAndConditionsVersion < terms ? LegalPermissionDisplayType.TermsAndConditionsChanged : LegalPermissionDisplayType.NothingChanged;
    }

    public void ClaimedTermsAndConditions(LegalPermissionDisplayType type)
    {
        var accepted = saveLoad.Load();
        var (privacy, terms) = PresentVersions(VersionToClaim);
        accepted.thereWasToSAccepted = true;
        // A new user accepts both texts at once; a changed text raises its own version alone, so
        // the other is not taken as accepted.
        if (type is LegalPermissionDisplayType.NewUser or LegalPermissionDisplayType.PrivacyPolicyChanged)
            accepted.lastAcceptedPrivacyPolicyVersion = privacy;
        if (type is LegalPermissionDisplayType.NewUser or LegalPermissionDisplayType.TermsAndConditionsChanged)
            accepted.lastAcceptedTermsAndConditionsVersion = terms;
        saveLoad.Save(accepted);
    }

    public string GetLocalizedTermsAndConditionsURL() => LegalPage("terms");

    public string GetLocalizedPrivacyURL() => LegalPage("privacy");

    /// <summary>
    /// The caller picks the number used for both texts while no configuration is loaded: 1 when
    /// checking, 2 when claiming.
    /// </summary>
    private (long Privacy, long Terms) PresentVersions(long withoutConfiguration) => configuration.ClientConfigData is { } config
        ? (config.PrivacyPolicyVersion, config.TermsAndConditionVersion)
        : (withoutConfiguration, withoutConfiguration);

    private string LegalPage(string name) =>
        pages.Site.Length == 0 ? "" : $"{pages.Site}/legal/{name}.html?lang={LocalizationUtil.GetLocalizationCodeForSystemLanguage()}";
}

/// <summary>Makes the service known to the objects of the start's scene, which nobody injects.</summary>
public sealed class InitializeTermsAndConditionsServiceCommand(ITermsAndConditionsService service) : ICommand
{
    public Task ExecuteAsync()
    {
        ServiceLocator.Add(service);
        return Task.CompletedTask;
    }
}

[RootInstaller]
public sealed class ConsentInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // UnlessBound lets a binding that was made earlier stand in place of this one.
        bind.From(static _ => SettingsFile.Load<WebPages>("links")).UnlessBound();
        bind.Single<TermsAndConditionsService>().AsInterfaces().UnlessBound();
        bind.Single<AdvertisingIdParameters>().As<IParameterSource>();
    }
}
