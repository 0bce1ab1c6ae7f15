namespace Oravine.Game.Home.Profile;

/// <summary>How the player appears to others.</summary>
public interface IPlayerCredentialsService
{
    /// <summary>The address of the player's own picture.</summary>
    string? PlayerAvatarUrl { get; }
}
