using Oravine.Game.Events.League.Backend;
using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League;

/// <summary>A player as the leaderboards show one.</summary>
public sealed class QiroMasterLeaderBoardParticipantModel : IBaseLeaderBoardParticipantModel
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

    /// <summary>0 until the list is sorted.</summary>
    public int Rank { get; set; }

    public string? Name { get; set; }

    public string? TeamName { get; set; }

    public string? TeamId { get; set; }

    public string? TeamBadge { get; set; }

    public int TotalScore { get; set; }

    public int IconType { get; set; }

    public bool IsPlayer { get; set; }

    public int FrameIndex { get; set; }

    public string? SocialAvatarUrl { get; set; }

    public string? AvatarBadgeId { get; set; }

    public string? AvatarIconId { get; set; }

    public string? AvatarFrameId { get; set; }

    /// <summary>What the league pays for the place.</summary>
    public int CoinReward { get; set; }
}
