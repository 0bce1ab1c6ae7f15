namespace Oravine.Game.Teams.Screens;

/// <summary>Knows whether teams are open to the player.</summary>
public interface ITeamsTutorialService
{
    bool IsLevelUnlocked { get; }

    /// <summary>The player may open the teams' page.</summary>
    bool IsUnlocked { get; }

    string LockedMessage { get; }

    int UnlockLevel { get; }

    /// <summary>The progress at which the win screen announces teams; none when it need not.</summary>
    int? WinScreenUnlockProgress { get; }
}

/// <summary>The ways into the teams' page from other features. Each names its source for reports.</summary>
public interface ITeamsScreen
{
    void OpenDiscovery(string source);

    /// <param name="teamId">None for the player's own team.</param>
    void OpenFromLeaderboard(string? teamId, bool join, string source);
}
