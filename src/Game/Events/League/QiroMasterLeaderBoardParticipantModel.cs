using Oravine.Game.Events.League.Backend;
using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League;

/// <summary>A player as the leaderboards show one.</summary>
public sealed class QiroMasterLeaderBoardParticipantModel : LeaderBoardParticipantModel
{
    public QiroMasterLeaderBoardParticipantModel(string name, int totalScore, bool isPlayer, int iconType, int frameIndex) =>
        (Name, TotalScore, IsPlayer, IconType, FrameIndex) = (name, totalScore, isPlayer, iconType, frameIndex);

    public QiroMasterLeaderBoardParticipantModel(QiroMastersPlayerData player, bool isPlayer)
    {
        (HashUserId, Name, IsPlayer, TotalScore) = (player.HashUserId, player.Nickname, isPlayer, player.TotalScore);
        (TeamName, TeamId, TeamBadge) = (player.Team?.TeamName ?? player.TeamName, player.Team?.TeamId, player.Team?.TeamBadge);
        (IconType, FrameIndex, SocialAvatarUrl) = (player.IconType, player.FrameIndex, player.AvatarUrl);
        (AvatarBadgeId, AvatarIconId, AvatarFrameId) = (player.AvatarBadgeId, player.AvatarIconId, player.AvatarFrameId);
    }

    /// <summary>The player's hashed id; none for one who is made up on this device.</summary>
    public string? HashUserId { get; }

    /// <summary>What the league pays for the place.</summary>
    public int CoinReward { get; set; }
}
