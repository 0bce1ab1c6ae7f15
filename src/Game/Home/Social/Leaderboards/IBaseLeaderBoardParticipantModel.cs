namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>What a row of any leaderboard shows.</summary>
public interface IBaseLeaderBoardParticipantModel
{
    /// <summary>From 1.</summary>
    int Rank { get; set; }

    int TotalScore { get; set; }

    string? Name { get; set; }

    string? TeamName { get; set; }

    string? TeamId { get; set; }

    string? TeamBadge { get; set; }

    int IconType { get; set; }

    bool IsPlayer { get; set; }

    int FrameIndex { get; set; }

    string? SocialAvatarUrl { get; set; }

    string? AvatarBadgeId { get; set; }

    string? AvatarIconId { get; set; }

    string? AvatarFrameId { get; set; }
}

/// <inheritdoc/>
public abstract class LeaderBoardParticipantModel : IBaseLeaderBoardParticipantModel
{
    /// <summary>0 until the list is sorted.</summary>
    public int Rank { get; set; }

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
}
