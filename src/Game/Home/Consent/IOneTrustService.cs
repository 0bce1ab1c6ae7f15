namespace Oravine.Game.Home.Consent;

/// <summary>Keeps what the player has agreed to.</summary>
public interface IOneTrustService
{
    /// <summary>Makes the choices ready to be shown; false when that fails.</summary>
    Task<bool> LoadOneTrust(CancellationToken token);
}
