namespace Oravine.Game.Home.Consent;

/// <summary>Where a legal page was opened from.</summary>
public enum TermsAndConditionsSource
{
    Unknown = 0,
    PrivacyPolicyPopup = 1,
    SettingsPopup = 2,
    PrivacyPreferencesPopUp = 3,
}

/// <summary>Knows the legal texts that the player has to accept.</summary>
public interface ITermsAndConditionsService
{
    /// <summary>What the player has to be asked next; a newer privacy policy comes before newer terms.</summary>
    LegalPermissionDisplayType GetLegalPermissionDisplayType();

    /// <summary>Stores that the player has accepted what was asked.</summary>
    void ClaimedTermsAndConditions(LegalPermissionDisplayType type);

    /// <summary>The address of the terms in the player's language; empty while there is no web site.</summary>
    string GetLocalizedTermsAndConditionsURL();

    /// <summary>The address of the privacy policy in the player's language; empty while there is no web site.</summary>
    string GetLocalizedPrivacyURL();
}
