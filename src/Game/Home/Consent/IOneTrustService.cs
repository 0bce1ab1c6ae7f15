namespace Oravine.Game.Home.Consent;

/// <summary>Keeps what the player has agreed to.</summary>
public interface IOneTrustService
{
    /// <summary>Makes the choices ready to be shown; false when that fails.</summary>
    Task<bool> LoadOneTrust(CancellationToken token);

    void AcceptAll();

    void RejectAll();

    /// <summary>Whether the player has agreed to every purpose.</summary>
    bool GetStatus();

    /// <summary>Deletes the stored choices if they are unreadable or another device's.</summary>
    void DeleteCorruptedFile();
}
