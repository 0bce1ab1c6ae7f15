namespace Oravine.Game.Base.PlayerData;

/// <summary>What the lobby's play button leads to.</summary>
public enum LobbyButtonState
{
    Tutorial = 0,
    Normal = 1,

    /// <summary>The rounds beyond the last level.</summary>
    Final = 2,

    /// <summary>The levels are all won; the rounds wait.</summary>
    JoinMaster = 3,
    LevelOnly = 4,

    /// <summary>There are more levels, but not for this version of the game.</summary>
    ForceUpdate = 5,
    ComingSoon = 6,
    FailedToLoadContent = 7,
}

/// <summary>What others ask of the league.</summary>
public interface IQiroMasterProgressService
{
    /// <summary>Whether the leaderboards can be shown.</summary>
    bool IsBlockAvailable { get; }

    /// <summary>The league's round.</summary>
    int GetProgress();

    bool HasJoined();

    bool HasLeagueLeaderboard();

    LobbyButtonState GetLobbyButtonState();

    /// <summary>Under which the league knows the player.</summary>
    string GetQiroMastersId();
}
