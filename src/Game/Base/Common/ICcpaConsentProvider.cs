namespace Oravine.Game.Base.Common;

/// <summary>Knows whether the law of the player's country lets players object to the use of their data.</summary>
public interface ICcpaConsentProvider
{
    bool CcpaEligible();

    /// <summary>True unless the player has objected.</summary>
    bool CcpaOptedIn();
}
