namespace Oravine.Game.Home.Consent.Age;

/// <summary>The platform's answer about a player's age; it has no status outside the places where the law asks for one.</summary>
public sealed record AndroidAgeSignalsResultWrapper(
    int? UserStatus = null,
    int? AgeLower = null,
    int? AgeUpper = null,
    DateTime? MostRecentApprovalDate = null,
    string? InstallId = null,
    AgeVerificationError? AgeVerificationError = null);

/// <summary>The error codes of the platform's age signals.</summary>
public enum AndroidAgeSignalsErrorCode
{
    NoError = 0,
    ApiNotAvailable = -1,
    PlayStoreNotFound = -2,
    NetworkError = -3,
    PlayServicesNotFound = -4,
    CannotBindToService = -5,
    PlayStoreVersionOutdated = -6,
    PlayServicesVersionOutdated = -7,
    ClientTransientError = -8,
    AppNotOwned = -9,
    SDKVersionOutdated = -10,
    InternalError = -100,
    Unknown = int.MinValue,
}

/// <summary>A failure that the age signals report with a code of their own.</summary>
public sealed class AgeSignalsException(string message, int errorCode) : Exception(message)
{
    public int ErrorCode => errorCode;
}

/// <summary>What the age gates ask of the device and its store.</summary>
public interface IAgePlatform
{
    bool HasAgeSignals { get; }

    /// <summary>Throws when the check can't begin; the task fails when the service reports a failure.</summary>
    Task<AndroidAgeSignalsResultWrapper?> CheckAgeSignals();

    /// <summary>The country of the store account, if there is one.</summary>
    Task<string?> GetStorefrontCountry();
}

/// <summary>Stands in for a phone: it knows neither a store country nor an age until it is told one.</summary>
public sealed class StandInAgePlatform : IAgePlatform
{
    public bool HasAgeSignals { get; set; } = true;

    public Task<AndroidAgeSignalsResultWrapper?> Signals { get; set; } = Task.FromResult<AndroidAgeSignalsResultWrapper?>(new());

    public Task<string?> Country { get; set; } = Task.FromResult<string?>(null);

    public Task<AndroidAgeSignalsResultWrapper?> CheckAgeSignals() => Signals;

    public Task<string?> GetStorefrontCountry() => Country;
}
