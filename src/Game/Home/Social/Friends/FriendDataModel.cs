using Newtonsoft.Json;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>A friend of the player.</summary>
public sealed class FriendDataModel
{
    /// <summary>The entry is the player's own.</summary>
    public bool IsPlayer { get; set; }

    [JsonProperty("userId")] public string HashedUserId { get; set; } = "";

    [JsonProperty("data")] public FriendUserData? FriendUserData { get; set; }
}

public sealed class FriendUserData
{
    [JsonProperty("user")] public FriendUserDataPayload? UserPayload { get; set; }

    /// <summary>How the two are friends: "FB" through the social network, "INNER" inside the game.</summary>
    [JsonProperty("friendshipProviders")] public List<string>? RelationType { get; set; }
}

/// <summary>A friend's public profile.</summary>
public sealed class FriendUserDataPayload
{
    public int TotalScore { get; set; }

    public int FrameIndex { get; set; }

    /// <summary>Typed by a stranger, and cleaned here for all who show it.</summary>
    public string? NickName { get; set => field = PlayerName.Clean(value); }

    public string? TeamName { get; set; }

    public string? QiroMastersId { get; set; }

    [JsonProperty("profilePicture")] public string? SocialAvatarUrl { get; set; }

    public string? AvatarBadgeId { get; set; }

    public string? AvatarIconId { get; set; }

    public string? AvatarFrameId { get; set; }

    [JsonProperty("internalAvatar")] public int UserInternalAvatar { get; set; }
}
