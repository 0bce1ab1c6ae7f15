namespace Oravine.Game.Home.Consent;

/// <summary>Decides from the platform's age signals whether the player may enter.</summary>
public interface IAgeVerificationService
{
    /// <summary>True until a check has found otherwise.</summary>
    bool IsAdult { get; }

    /// <summary>False for a blocked player, who has been told so; the game is quitting then.</summary>
    Task<bool> CheckVerification();

    /// <summary>Asks the platform anew. A failure is a result, too.</summary>
    Task<AgeVerificationResult> GetNativePlatformAgeResult();
}
