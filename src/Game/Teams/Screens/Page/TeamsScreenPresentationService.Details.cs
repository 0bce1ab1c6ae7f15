using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    internal static string TeamTypeLabel(TeamType type) => TeamsText.Get(type == TeamType.Closed ? "Request to join" : "Open");

    private void RenderTeam(TeamData team)
    {
        var details = view.DetailsView;
        details.ShowState(IsOwnTeam, teamsService.IsLeader);
        var badge = BadgeSprite(team.TeamBadge);
        view.MyTeamView.Show(team.TeamName, badge);
        details.ShowIdentity(team.TeamName, badge);
        details.ShowMembers(team.MembersCount, team.MaxMembers);
        details.ShowScoreAndRequiredLevel(team.TeamScore, team.TeamMinimumScore);
        details.ShowActivity(team.Activity);
        details.ShowTeamType(team.TeamType != TeamType.Open);
        details.ShowJoinRequest(team.JoinRequestPending);
        UpdateLoaders();
        details.ShowDescription(
            _loadingTeamDetails ? ""
            : string.IsNullOrWhiteSpace(team.TeamDescription) ? TeamsText.Get("This team is ready for new adventures.")
            : team.TeamDescription);
    }

    private void RenderMemberRow(TeamsMemberRowView row, TeamMemberData member)
    {
        var isSelf = teamsService.IsCurrentUser(member.UserId);
        var isFriend = teamsService.IsFriend(member.UserId) || _memberActions.IsFriend(member.UserId);
        row.Show(member, isSelf, () => ShowMemberTooltip(member, row.TooltipAnchor), CanKick(member), isFriend);
    }

    private bool CanKick(TeamMemberData member) =>
        IsOwnTeam && teamsService.IsLeader && !teamsService.IsCurrentUser(member.UserId) && member.Role != TeamMemberRole.Leader;

    // The backend may not know yet what the player has just changed.
    private void UpdateOwnProfile(TeamData? team)
    {
        foreach (var member in team?.Members ?? [])
        {
            if (teamsService.IsCurrentUser(member.UserId))
                member.UserInfo = TeamsPlayerDisplayInfo.FromLocal(member.UserInfo, credentials);
        }
    }

    private Sprite? BadgeSprite(string? badge) => Badges.GetSprite(badge);

    private string BadgeLabel(string? badge) => Badges.IndexOf(badge) is >= 0 and var index ? $"{index + 1:00}" : "T";
}
