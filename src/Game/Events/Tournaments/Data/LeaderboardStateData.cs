using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Data;

/// <summary>The table of one event.</summary>
public sealed class LeaderboardStateData : ILiveOpsData
{
    public string? EventId { get; set; }

    /// <summary>In the backend's order; the player is among them.</summary>
    [JsonProperty("states")]
    public List<LeaderboardUserStateData>? UsersStates { get; set; }

    public long? StartTime { get; set; }

    /// <summary>A newer state has a larger one.</summary>
    public long Version { get; set; }

    /// <summary>Null unless the prizes of the player's round have changed.</summary>
    [JsonProperty("roundConfig")]
    public TournamentRoundRewardsData? RoundRewards { get; set; }

    public LeaderboardUserStateData? Find(string? leaderboardUserId) => UsersStates?.Find(user => user?.LeaderboardUserId == leaderboardUserId);
}

/// <summary>Where one player stands in a round.</summary>
public sealed record LeaderboardUserStateData
{
    public LeaderboardUserStatus Status { get; init; }

    [JsonProperty("hUserId")]
    public string? LeaderboardUserId { get; init; }

    /// <summary>The round to be played; 0 when that is <see cref="Round"/>.</summary>
    public int NextRound { get; init; }

    /// <summary>Name and face; see <see cref="LeaderboardUserProfile"/>.</summary>
    public JObject? UserMetadata { get; init; }

    public long Score { get; init; }

    public int Round { get; init; }

    public int PlayedRounds { get; init; }

    /// <summary>1 for the best, 0 for none.</summary>
    public int Rank { get; init; }

    /// <summary>The round is over for this player.</summary>
    public bool IsFinal { get; init; }

    public bool IsWinner { get; init; }

    public bool IsLoser { get; init; }

    /// <summary>When the wait after a loss ends; 0 without one.</summary>
    [JsonProperty("cooldownExpireTime")]
    public long CooldownExpireTime { get; init; }
}

/// <summary>Name and face of somebody in a table.</summary>
public sealed record LeaderboardUserProfile(
    string? NickName, int ProfilePicture, int FrameIndex, string? AvatarUrl, string? AvatarBadgeId, string? AvatarIconId, string? AvatarFrameId)
{
    public static LeaderboardUserProfile Of(LeaderboardUserStateData user) => user.UserMetadata is not { } metadata
        ? new("", 0, 0, null, null, null, null)
        : new(
            PlayerName.Clean((string?)metadata["nickName"]), (int?)metadata["profilePicture"] ?? 0, (int?)metadata["frameIndex"] ?? 0, (string?)metadata["avatarUrl"],
            (string?)metadata["avatarBadgeId"], (string?)metadata["avatarIconId"], (string?)metadata["avatarFrameId"]);

    public static LeaderboardUserProfile Of(PlayerUIInfoData own) =>
        new(own.NickName, own.IconID, own.AvatarFrameIndex, own.SocialAvatarUrl, own.AvatarBadgeId, own.AvatarIconId, own.AvatarFrameId);
}

/// <summary>The order matters: a later one is further on.</summary>
[JsonConverter(typeof(LeaderboardUserStatusConverter))]
public enum LeaderboardUserStatus
{
    None = 0,
    NotActive = 1,
    PreEnroll = 2,

    /// <summary>Enrolled, and short of the points that lead into the table.</summary>
    BeforeLb = 3,
    NotStarted = 4,
    Started = 5,
    Completed = 6,
}

public sealed class LeaderboardUserStatusConverter : JsonConverter<LeaderboardUserStatus>
{
    private static readonly string?[] WireNames = [null, "not-active", "pre-enroll", "before-lb", "not-started", "started", "completed"];

    public override LeaderboardUserStatus ReadJson(JsonReader reader, Type objectType, LeaderboardUserStatus existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var text = JToken.Load(reader) is { Type: not JTokenType.Null } token ? token.ToString() : null;
        return Array.IndexOf(WireNames, text) is >= 0 and var number ? (LeaderboardUserStatus)number : throw new JsonSerializationException($"Unknown status value: {text}");
    }

    public override void WriteJson(JsonWriter writer, LeaderboardUserStatus value, JsonSerializer serializer) =>
        writer.WriteValue(Enum.IsDefined(value) ? WireNames[(int)value] : throw new JsonSerializationException($"Unknown LeaderboardUserStatus value: {(int)value}"));
}
