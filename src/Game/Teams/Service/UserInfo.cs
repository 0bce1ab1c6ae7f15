namespace Oravine.Game.Teams.Service;

/// <summary>What other players see of a player.</summary>
public sealed class UserInfo
{
    public string NickName { get; set; } = "Player";

    public int Level { get; set; }

    /// <summary>The score beyond the last level; none for players who have not come so far.</summary>
    public int? EndContentScore { get; set; }

    public int AvatarId { get; set; }

    public int FrameIndex { get; set; }

    public string? AvatarIconId { get; set; }

    public string? AvatarFrameId { get; set; }

    public string? AvatarBadgeId { get; set; }

    public string? SocialAvatarUrl { get; set; }
}
