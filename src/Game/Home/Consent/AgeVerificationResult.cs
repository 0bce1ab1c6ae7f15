namespace Oravine.Game.Home.Consent;

/// <summary>The platform's word on a player, in short.</summary>
public enum AgeVerificationStatus { GuardianMinorVerified = 0, AdultVerified = 1, Verified = 2, NotPrompted = 3, Error = 4, Other = 5 }

/// <summary>What the platform has said of the player's age.</summary>
public sealed class AgeVerificationResult
{
    public AgeVerificationStatus Status { get; set; }

    /// <summary>The answer in the platform's own form.</summary>
    public object? PlatformAgeInfo { get; set; }

    /// <summary>The lowest age of the player's group.</summary>
    public int? AgeLower { get; set; }

    public int? AgeUpper { get; set; }

    public AgeVerificationError? Error { get; set; }
}

/// <summary>Why the platform could not tell the age.</summary>
/// <param name="RawErrorCode">The platform's own code, if it gave one.</param>
public sealed record AgeVerificationError(string? Message, int RawErrorCode = int.MinValue, bool IsApiError = false);
