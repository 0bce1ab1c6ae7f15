namespace Oravine.Game.Teams.Service.Creation;

/// <summary>Creates a team, and takes its price once.</summary>
public interface ITeamsCreationService
{
    /// <summary>Gives the new team, or the one that an earlier try has created after all.</summary>
    Task<TeamOperationResult<TeamData>> CreateAsync(
        string name, string badge, string? description, TeamType type, int minimumLevel, CancellationToken cancellationToken = default);

    /// <summary>Settles the coins of a creation whose outcome was unknown, by the team that the player turns out to have.</summary>
    void ReconcileMembership(TeamData? team);
}

/// <summary>Holds back the price of one team until it is known whether the team was created.</summary>
public interface ITeamsCreationWallet
{
    string? GetPendingTeamName(string userId);

    string? GetPendingOperationId(string userId);

    /// <summary>False without the coins, and while another creation is open.</summary>
    bool TryReserve(string userId, string teamName, int coins);

    void Complete(string userId, bool refund);
}
