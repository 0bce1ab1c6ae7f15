using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Teams.Screens.Leaderboard;

/// <summary>Leads from a team in a leaderboard to what is known of it.</summary>
public interface ITeamsLeaderboardInfoPresentationService
{
    /// <param name="anchor">The row that was tapped.</param>
    void Open(TeamLeaderboardEntry? entry, Element? anchor);

    void Close();
}

/// <inheritdoc/>
/// <param name="tooltip">Asks beside the row first; none leads to the team at once.</param>
public sealed class TeamsLeaderboardInfoPresentationService(
    ITeamsTutorialService tutorial, ITeamsService teams, WarningNotificationManager warnings, TeamsMemberTooltipView? tooltip)
    : ITeamsLeaderboardInfoPresentationService
{
    public void Open(TeamLeaderboardEntry? entry, Element? anchor)
    {
        if (entry == null || !tutorial.IsEnabled)
            return;
        if (entry.TeamId == teams.CurrentTeam?.TeamId)
        {
            tooltip?.Close();
            return;
        }

        if (!teams.IsConnected)
            teams.RecoverConnection();
        if (!tutorial.IsUnlocked)
            warnings.WarnTeamsMessage(tutorial.IsLevelUnlocked ? new(TeamsFloatingTextId.UnlockWinRequired) : new(TeamsFloatingTextId.UnlockLevel, tutorial.UnlockLevel));
        else if (tooltip == null || anchor == null)
            View(entry);
        else
            tooltip.Show(anchor, kick: null, viewProfile: null, support: null, addFriend: null, viewTeam: () => View(entry));
    }

    public void Close() => tooltip?.Close();

    private static void View(TeamLeaderboardEntry entry) => TeamsScreenPresentationService.OpenFromLeaderboard(entry);
}
