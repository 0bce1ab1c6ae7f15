namespace Oravine.Game.Home.Consent;

/// <summary>Why the player is asked to agree to the terms and the privacy policy.</summary>
public enum LegalPermissionDisplayType
{
    NothingChanged = 0,
    NewUser = 1,
    PrivacyPolicyChanged = 2,
    TermsAndConditionsChanged = 3,
}
