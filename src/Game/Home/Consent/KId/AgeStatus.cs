using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Home.Consent.KId;

/// <summary>What is known of a player's age.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum AgeStatus
{
    [EnumMember(Value = "NOT_SET")] NotSet = 0,
    [EnumMember(Value = "UNKNOWN")] Unknown = 1,
    [EnumMember(Value = "MINOR")] Minor = 2,
    [EnumMember(Value = "AGE_NOT_RESTRICTED")] AgeNotRestricted = 3,
}

/// <summary>The statuses as the backend and the reports spell them.</summary>
public static class AgeStatusTexts
{
    public static AgeStatus ParseAgeStatus(string? value) => Array.Find(Enum.GetValues<AgeStatus>(), status => status.ToText() == value);

    public static string ToText(this AgeStatus status) => status switch
    {
        AgeStatus.NotSet => "NOT_SET",
        AgeStatus.Unknown => "UNKNOWN",
        AgeStatus.Minor => "MINOR",
        AgeStatus.AgeNotRestricted => "AGE_NOT_RESTRICTED",
        _ => $"{(int)status}",
    };
}

/// <summary>The backend's decision after the player has been to the verification page.</summary>
public sealed class KIdVerificationStatusMessage
{
    [JsonProperty("status")]
    public AgeStatus AgeStatus { get; init; }

    [JsonProperty("ageCategory")]
    public string? KIdStatus { get; init; }

    [JsonProperty("method")]
    public string? KIdMethod { get; init; }
}

/// <summary>Tells the backend what the platform has said.</summary>
public sealed record SetAgeStatusRequest([property: JsonProperty("status")] string Status);

/// <summary>The address of this player's verification page.</summary>
public sealed class AgeStatusResponse
{
    [JsonProperty("url")]
    public string? Url { get; init; }
}
