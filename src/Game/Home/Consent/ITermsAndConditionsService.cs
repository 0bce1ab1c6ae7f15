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
    /// <summary>The address of the privacy policy in the player's language.</summary>
    string GetLocalizedPrivacyURL();
}
