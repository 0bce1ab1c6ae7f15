namespace Oravine.Game.Home.Consent;

/// <summary>What the platform has said of the player's age.</summary>
public sealed class AgeVerificationResult
{
    /// <summary>The lowest age of the player's group.</summary>
    public int? AgeLower { get; set; }

    public AgeVerificationError? Error { get; set; }
}

/// <summary>Why the platform could not tell the age.</summary>
/// <param name="RawErrorCode">The platform's own code, if it gave one.</param>
public sealed record AgeVerificationError(string? Message, int RawErrorCode = int.MinValue, bool IsApiError = false);
