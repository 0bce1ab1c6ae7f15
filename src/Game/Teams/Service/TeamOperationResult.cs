namespace Oravine.Game.Teams.Service;

/// <summary>Why a team operation failed. The backend's error codes are these names.</summary>
public enum TeamError
{
    None = 0,
    Unknown = 1,
    Offline = 2,
    Timeout = 3,
    InvalidResponse = 4,
    InvalidName = 5,
    InvalidScoreInterval = 6,
    InvalidQuery = 7,
    ProfanityDetected = 8,
    InvalidRequest = 9,
    InvalidInput = 10,
    InvalidOffsetRange = 11,
    AlreadyInTeam = 12,
    UserBlocked = 13,
    UserNotFound = 14,
    TeamNotFound = 15,
    TeamFull = 16,
    TeamClosed = 17,
    InsufficientLevel = 18,
    NotInTeam = 19,
    NotLeader = 20,
    CannotKickSelf = 21,
    UserNotInTeam = 22,
    RequestNotFound = 23,
    AlreadyRequested = 24,
    TooManyRequests = 25,
    InvalidTeamType = 26,
    TeamMaxRequestsExceeded = 27,
    InternalServerError = 28,
    InsufficientCoins = 29,
    CreationPending = 30,
    UnsupportedLanguage = 31,
    ProfanityUnavailable = 32,
}

/// <summary>How a team operation ended: with its data, or with an error and a message for the player.</summary>
public sealed record TeamOperationResult<T>
{
    public bool Success { get; set; }

    public T? Data { get; set; }

    public TeamError Error { get; set; }

    /// <summary>May be missing or empty for a failure too; the screen then shows a text of its own.</summary>
    public string? ErrorMessage { get; set; }

    public static TeamOperationResult<T> Succeeded(T? data) => new() { Success = true, Data = data };

    public static TeamOperationResult<T> Failed(TeamError error, string? message) => new() { Error = error, ErrorMessage = message };

    /// <summary>The same failure, as the result of an operation with other data.</summary>
    public TeamOperationResult<TOther> AsFailure<TOther>() => TeamOperationResult<TOther>.Failed(Error, ErrorMessage);
}
