namespace Oravine.Game.Home.Profile;

/// <summary>What a player wears, by id.</summary>
public sealed record ProfileCosmetics(string? IconId, string? FrameId, string? BadgeId);

/// <summary>What is known of another player where the profile is asked for.</summary>
/// <param name="SocialAvatarUrl">The picture from the social network; without it the icon counts.</param>
/// <param name="Progress">The levels and rounds that the player has won, if known.</param>
/// <param name="EgtTrophies">In the league's running tournament, if known.</param>
public sealed record ProfileDisplayInfo(
    string? Name, string? SocialAvatarUrl = null, int IconId = 0, int FrameIndex = 0, int? Progress = null, ProfileTeamInfo? Team = null,
    ProfileCosmetics? Cosmetics = null, long? EgtTrophies = null);

/// <summary>Shows the profiles of players.</summary>
public interface IProfileDisplayService
{
    bool IsEnabled { get; }

    /// <summary>A profile is open, or about to be.</summary>
    bool IsOpen { get; }

    /// <summary>Opens a player's profile, unless one is open already.</summary>
    /// <param name="userId">The player's hashed id; without one nothing opens.</param>
    /// <param name="info">For another player.</param>
    /// <param name="onContinue">Called before the profile leads on to something else.</param>
    void OpenProfilePopup(string? userId, ProfileDisplayInfo? info = null, Action? onContinue = null);
}
