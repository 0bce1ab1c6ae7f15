using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Creation;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Keeps the reserved price with the player's coins, so that both are saved in one step.</summary>
public sealed class TeamsCreationWallet : ITeamsCreationWallet
{
    public string? GetPendingTeamName(string userId) => PlayerData.GetPendingTeamCreation(userId);

    public string? GetPendingOperationId(string userId) => PlayerData.GetPendingTeamCreationOperationId(userId);

    public bool TryReserve(string userId, string teamName, int coins) => PlayerData.TryReserveTeamCreation(userId, teamName, coins);

    public void Complete(string userId, bool refund) => PlayerData.CompleteTeamCreation(userId, refund);
}
