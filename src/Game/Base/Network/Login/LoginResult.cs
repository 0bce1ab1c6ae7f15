namespace Oravine.Game.Base.Network.Login;

/// <summary>What a login means for its caller. A login that failed gives none.</summary>
public sealed record LoginResult
{
    /// <summary>The account is being deleted: so must be what is on this device. All else is empty then.</summary>
    public bool DeleteUserData { get; init; }

    public LoginForceSoftUpdate ClientVersionUpdateData { get; init; } = new();

    public string? UserId { get; init; }

    public LoginProgressInfo? ProgressInfo { get; init; }

    public string? KIdAgeStatus { get; init; }

    public string? KIdUrl { get; init; }
}

/// <summary>The group of players that the backend has put this one into; it decides about the configuration.</summary>
public sealed record ProfileInformation(string? Id, string? Group, long Version, string? ChangeReason, string? ChangePurpose);
