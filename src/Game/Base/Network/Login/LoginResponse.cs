using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.Login;

/// <summary>The backend's answer to every kind of login.</summary>
public sealed class LoginResponse
{
    public LoginResponseProfileInformation? ProfileData { get; init; }

    public string? UserId { get; init; }

    public string? UserIdHash { get; init; }

    /// <summary>Allows all further requests of the player.</summary>
    public string? Token { get; init; }

    public LoginForceSoftUpdate? ForceSoftUpdate { get; init; }

    [JsonProperty("country")]
    public string? TwoLetterIsoCountryCode { get; init; }

    public LoginProgressInfo? UserData { get; init; }

    /// <summary>The player has asked for the account to be deleted. Nothing else but the id counts then.</summary>
    public bool DeletionInProgress { get; init; }

    public LoginAgeVerification? AgeVerification { get; init; }

    [JsonIgnore]
    public bool IsComplete => !string.IsNullOrEmpty(UserId)
        && (DeletionInProgress || (!string.IsNullOrEmpty(Token) && ProfileData != null && UserData != null));
}

public sealed class LoginResponseProfileInformation
{
    public string? ProfileGroup { get; init; }

    public string? ProfileId { get; init; }

    public long ChangeTimestamp { get; init; }

    public string? ChangePurpose { get; init; }

    public string? Reason { get; init; }
}

public enum ClientVersionUpdateMode
{
    None = 0,

    /// <summary>The player may go on without.</summary>
    Soft = 1,
    Force = 2,
}

/// <summary>Whether there is a newer program, and where.</summary>
public sealed record LoginForceSoftUpdate
{
    public ClientVersionUpdateMode Type { get; init; }

    public string? Url { get; init; }
}

public sealed class LoginAgeVerification
{
    /// <summary>"MINOR", "AGE_NOT_RESTRICTED" or "UNKNOWN"; everything else counts as not set.</summary>
    public string? Status { get; init; }

    /// <summary>Where the player can prove the age.</summary>
    public string? Url { get; init; }
}

/// <summary>What the backend has saved of the player, in the older store and in the replicated state.</summary>
public sealed record LoginProgressInfo
{
    public long Progress { get; init; }

    /// <summary>Fetch the older save even when this device isn't behind.</summary>
    public bool ForceFetch { get; init; }

    public long NewSystemProgress { get; init; }

    public bool NewSystemForceFetch { get; init; }

    /// <summary>The areas of the replicated state to fetch.</summary>
    public Dictionary<string, bool>? NewSystemForceFetchPerNs { get; init; }

    /// <summary>Whose data this device holds until the state is fetched.</summary>
    [JsonIgnore]
    public DeviceStateOwner DeviceState { get; init; }

    public string? SocialAvatarUrl { get; init; }

    public string? SocialUserName { get; init; }
}

public enum DeviceStateOwner
{
    Player,

    /// <summary>A guest who has signed in to the player's account. What the guest has more of goes over to it.</summary>
    Guest,

    /// <summary>Somebody with an account of their own, where all of it stays.</summary>
    OtherAccount,
}
