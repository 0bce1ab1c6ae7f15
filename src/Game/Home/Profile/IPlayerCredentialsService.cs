namespace Oravine.Game.Home.Profile;

/// <summary>How the player appears to others.</summary>
public interface IPlayerCredentialsService
{
    /// <summary>The address of the player's own picture.</summary>
    string? PlayerAvatarUrl { get; }

    /// <summary>Whether the player's own name is written in gold.</summary>
    bool UseGoldenName { get; }
}
