using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    /// <summary>Leads from the own team's chat to its members, and back.</summary>
    public void Members()
    {
        if (TransferOverlayAction(static screen => screen.Members()) || !CanUseConnection())
            return;
        _page = _page == Page.Members ? Page.Chat : Page.Members;
        ResetListPosition();
        Render();
    }

    private static string PlayerName(UserInfo? player) => string.IsNullOrWhiteSpace(player?.NickName) ? "Player" : player.NickName;

    private void ShowMemberTooltip(TeamMemberData member, Element anchor)
    {
        if (!_selected || _busy || _page != Page.Members || teamsService.IsCurrentUser(member.UserId))
            return;
        view.MemberTooltip.Show(
            anchor,
            CanKick(member) ? () => Kick(member) : null,
            profileDisplay.IsEnabled ? () => ViewProfile(member) : null,
            _memberActions.CanOpenSupport ? _memberActions.OpenSupport : null,
            _memberActions.CanAddFriend(member.UserId) ? () => AddFriend(member.UserId!) : null,
            viewTeam: null);
    }

    private void Kick(TeamMemberData member)
    {
        if (!IsOwnTeam || !teamsService.IsLeader || _busy || teamsService.IsCurrentUser(member.UserId))
            return;
        var (teamId, operationId) = (_displayedTeam!.TeamId, Guid.NewGuid().ToString());
        _popups.ShowConfirmation(
            TeamsAYSState.Kick,
            () => RunMemberAction(token => teamsService.KickMemberAsync(teamId, member.UserId ?? "", token, operationId), TeamsFloatingTextId.MemberRemoved),
            TeamsAnalytics.RemoveMember, teamId, operationId, PlayerName(member.UserInfo), member.UserInfo?.FrameIndex ?? 0);
    }

    private void Approve(JoinRequestData request) => Answer(request, teamsService.ApproveJoinRequestAsync, TeamsFloatingTextId.RequestApproved);

    private void Deny(JoinRequestData request) => Answer(request, teamsService.DenyJoinRequestAsync, TeamsFloatingTextId.RequestDeclined);

    private void Answer(JoinRequestData request, Func<string, string, CancellationToken, Task<TeamOperationResult<bool>>> send, TeamsFloatingTextId message)
    {
        if (!IsOwnTeam || !teamsService.IsLeader || _busy)
            return;
        var teamId = _displayedTeam!.TeamId;
        RunMemberAction(token => send(teamId, request.RequestId ?? "", token), message);
    }

    private void RunMemberAction(Func<CancellationToken, Task<TeamOperationResult<bool>>> action, TeamsFloatingTextId message) => RunRequest(
        async token =>
        {
            var result = await action(token);
            if (UseResult(result, token) && await RefreshMembershipAsync(token))
                SetStatus(new(message));
            else if (result.Error == TeamError.RequestNotFound)
                await RefreshMembershipAsync(token);
        },
        showMenu: true).Forget();

    private void ReportChatMessage(string messageId) =>
        _popups.ShowConfirmation(TeamsAYSState.Report, () => view.ChatView.Report(messageId));

    private void AddFriend(string userId) => RunRequest(async token =>
    {
        if (UseResult(await _memberActions.AddFriendAsync(userId, token, LeaderOrMember), token))
            RenderRows();
    }).Forget();

    private string LeaderOrMember => teamsService.IsLeader ? "leader" : "member";

    private void ViewProfile(TeamMemberData member) => ViewChatProfile(member.UserId, member.UserInfo, "team_info");

    private void ViewChatProfile(string? userId, UserInfo? player) => ViewChatProfile(userId, player, "teams_chat");

    private void ViewChatProfile(string? userId, UserInfo? player, string source)
    {
        if (!_selected || !profileDisplay.IsEnabled || string.IsNullOrEmpty(userId) || profileDisplay.IsOpen)
            return;
        TeamsAnalytics.Track(
            "teams_action_clicked", ("action", "view_profile"), ("source", source), ("state", source == "team_info" ? LeaderOrMember : null));
        _profileOpenedFromInfo = ShouldHideMenuForInfo;
        profileDisplay.OpenProfilePopup(
            teamsService.IsCurrentUser(userId) ? user.UserIdHash : userId, player == null ? null : ToProfile(player), _profileOpenedFromInfo ? OnProfileContinued : null);
    }

    private ProfileDisplayInfo ToProfile(UserInfo player) => new(
        player.NickName, player.SocialAvatarUrl, player.AvatarId, player.FrameIndex, Math.Max(0, player.Level - 1),
        _displayedTeam is { } team ? new(team.TeamId, team.TeamName, team.TeamBadge) : null,
        new(player.AvatarIconId, player.AvatarFrameId, player.AvatarBadgeId));

    private void OnProfileContinued()
    {
        if (!_selected || _closeOverlay != null || !_profileOpenedFromInfo)
            return;
        _showMenuForProfileContinuation = true;
        UpdateMenuVisibility();
    }
}
