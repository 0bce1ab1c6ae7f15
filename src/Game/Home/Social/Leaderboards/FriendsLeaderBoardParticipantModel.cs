using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>A friend on the friends' board, or the player.</summary>
public sealed class FriendsLeaderBoardParticipantModel : LeaderBoardParticipantModel
{
    /// <inheritdoc cref="FriendUserData.RelationType"/>
    public List<string> RelationType { get; init; } = [];

    /// <summary>None for the player.</summary>
    public string? HashedUserId { get; init; }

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
