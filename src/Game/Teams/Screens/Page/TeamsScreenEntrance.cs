namespace Oravine.Game.Teams.Screens.Page;

/// <summary>Leads other features to the lobby's page of the teams.</summary>
public sealed class TeamsScreenEntrance : ITeamsScreen
{
    public void OpenDiscovery(string source) => TeamsScreen.OpenDiscovery(source);

    public void OpenFromLeaderboard(string? teamId, bool join, string source) => TeamsScreen.OpenFromLeaderboard(teamId, join, source);
}
