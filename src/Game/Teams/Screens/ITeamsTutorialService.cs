namespace Oravine.Game.Teams.Screens;

/// <summary>Knows whether teams are open to the player, and leads the player there for the first time.</summary>
public interface ITeamsTutorialService
{
    /// <summary>The finger on the teams' tab has come or gone.</summary>
    event Action<bool>? GuidanceChanged;

    /// <summary>The feature is switched on.</summary>
    bool IsEnabled { get; }

    bool IsGuidanceActive { get; }

    /// <summary>How far the player is on the way to teams, for reports.</summary>
    string AccessState { get; }

    int UnlockLevel { get; }

    /// <summary>The progress at which the win screen announces teams; none when it need not.</summary>
    int? WinScreenUnlockProgress { get; }

    /// <summary>The player may open the teams' page.</summary>
    bool IsUnlocked { get; }

    /// <summary>The player has come far enough, but may still have to win a level.</summary>
    bool IsLevelUnlocked { get; }

    string LockedMessage { get; }

    /// <summary>The lobby's tab of the teams is there.</summary>
    void RegisterBadge();

    void UnregisterBadge();

    /// <summary>The tab was tapped. True when it may open the page.</summary>
    bool TryOpenFromBadge();
}

/// <summary>The ways into the teams' page from other features. Each names its source for reports.</summary>
public interface ITeamsScreen
{
    void OpenDiscovery(string source);

    /// <param name="teamId">None for the player's own team.</param>
    void OpenFromLeaderboard(string? teamId, bool join, string source);
}
