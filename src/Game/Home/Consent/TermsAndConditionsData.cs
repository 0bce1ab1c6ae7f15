/*
 * Saved record of whether the player has accepted the legal texts, and in which versions; a new
 * record begins unaccepted, with both versions at 2.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Consent;

public sealed class TermsAndConditionsDataModel : DataModel
{
    public bool thereWasToSAccepted;
    public long lastAcceptedPrivacyPolicyVersion = 2;
    public long lastAcceptedTermsAndConditionsVersion = 2;
}

/// <summary>The legal texts that the player has accepted.</summary>
public sealed class TermsAndConditionsData : BaseData<TermsAndConditionsDataModel, TermsAndConditionsData>;
