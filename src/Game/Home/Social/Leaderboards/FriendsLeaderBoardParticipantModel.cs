using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>A friend on the friends' board, or the player.</summary>
public sealed class FriendsLeaderBoardParticipantModel : IBaseLeaderBoardParticipantModel
{
    /// <inheritdoc cref="FriendUserData.RelationType"/>
    public List<string> RelationType { get; init; } = [];

    /// <summary>None for the player.</summary>
    public string? HashedUserId { get; init; }

    public int Rank { get; set; }

    /// <summary>The number of levels that were won.</summary>
    public int TotalScore { get; set; }

    public string? Name { get; set; }

    public string? TeamName { get; set; }

    public string? TeamId { get; set; }

    public string? TeamBadge { get; set; }

    public int IconType { get; set; }

    public bool IsPlayer { get; set; }

    public int FrameIndex { get; set; }

    public string? SocialAvatarUrl { get; set; }

    public string? AvatarBadgeId { get; set; }

    public string? AvatarIconId { get; set; }

    public string? AvatarFrameId { get; set; }

    public static FriendsLeaderBoardParticipantModel Of(FriendDataModel friend)
    {
        var profile = friend.FriendUserData!.UserPayload!;
        return new()
        {
            RelationType = friend.FriendUserData.RelationType ?? [],
            HashedUserId = friend.HashedUserId,
            SocialAvatarUrl = profile.SocialAvatarUrl,
            AvatarBadgeId = profile.AvatarBadgeId,
            AvatarIconId = profile.AvatarIconId,
            AvatarFrameId = profile.AvatarFrameId,
            TotalScore = profile.TotalScore,
            Name = profile.NickName,
            TeamName = profile.TeamName,
            IconType = profile.UserInternalAvatar,
            IsPlayer = friend.IsPlayer,
            FrameIndex = profile.FrameIndex,
        };
    }

    /// <summary>Without a team, the name that came with the profile goes too.</summary>
    /// <returns>Whether anything is different now.</returns>
    public bool ApplyTeam(FriendTeamDetails? team)
    {
        var old = (TeamId, TeamName, TeamBadge);
        (TeamId, TeamName, TeamBadge) = (team?.TeamId, team?.TeamName, team?.TeamBadge);
        return old != (TeamId, TeamName, TeamBadge);
    }
}
