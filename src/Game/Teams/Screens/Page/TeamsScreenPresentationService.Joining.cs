using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    public void Join()
    {
        if (_loadingTeamDetails)
            return;
        if (teamsService.IsInTeam)
        {
            if (CanJoinDisplayedTeam())
                ConfirmSwitchTeam();
            return;
        }

        if (TransferOverlayAction(JoinAction))
            return;
        if (_displayedTeam?.TeamType == TeamType.Closed)
        {
            RequestToJoin();
            return;
        }

        if (!CanJoinDisplayedTeam())
            return;
        var teamId = _displayedTeam!.TeamId;
        RunRequest(async token =>
        {
            var result = await teamsService.JoinTeamAsync(teamId, token);
            if (!UseResult(result, token))
                return;
            ShowOwnTeam(result.Data);
            await RefreshMembershipAsync(token);
        }).Forget();
    }

    public void RequestToJoin()
    {
        if (!_selected || _busy || _loadingTeamDetails)
            return;
        var isPending = _displayedTeam is { JoinRequestPending: true };
        if ((!teamsService.IsInTeam || isPending) && TransferOverlayAction(static screen => screen.RequestToJoin()))
            return;
        if (isPending)
        {
            var pendingId = _displayedTeam!.TeamId;
            RunRequest(token => ReturnToListAfterJoinRequestAsync(pendingId, token)).Forget();
            return;
        }

        if (!CanJoinDisplayedTeam())
            return;
        if (teamsService.IsInTeam)
        {
            ConfirmSwitchTeam();
            return;
        }

        var teamId = _displayedTeam!.TeamId;
        RunRequest(async token =>
        {
            var result = await teamsService.RequestJoinTeamAsync(teamId, token);
            token.ThrowIfCancellationRequested();
            if (result.Error != TeamError.AlreadyRequested && !UseResult(result, token))
                return;

            // A team that was opened meanwhile has taken the player at once.
            if (teamsService.CurrentTeam?.TeamId == teamId)
                ShowOwnTeam(teamsService.CurrentTeam);
            else
                await ReturnToListAfterJoinRequestAsync(teamId, token);
        }).Forget();
    }

    public void Leave()
    {
        if (!IsOwnTeam || _busy || TransferOverlayAction(static screen => screen.Leave()))
            return;
        var (teamId, operationId) = (_displayedTeam!.TeamId, Guid.NewGuid().ToString());
        _popups.ShowConfirmation(TeamsAYSState.Leave, () => RunRequest(LeaveAsync).Forget(), "leave", teamId, operationId);

        async Task LeaveAsync(CancellationToken token)
        {
            var result = await teamsService.LeaveTeamAsync(teamId, token, operationId);
            if (!UseResult(result, token))
                return;
            (_membershipLoaded, _displayedTeam, _page) = (true, null, Page.Discover);
            Render();
            SetStatus(new(TeamsFloatingTextId.TeamLeft));
            await LoadDiscoveryAsync(token);
        }
    }

    /// <summary>Tells the player why not.</summary>
    private bool CanJoinDisplayedTeam()
    {
        if (!_selected || _busy || !_membershipLoaded || _displayedTeam is not { } team)
            return false;
        if (team.MembersCount >= team.MaxMembers)
            return Refuse(TeamError.TeamFull, new(TeamsFloatingTextId.JoinTeamFull));
        return PlayerLevel >= team.TeamMinimumScore
            || Refuse(TeamError.InsufficientLevel, new(TeamsFloatingTextId.JoinRequiredLevel, team.TeamMinimumScore));

        bool Refuse(TeamError error, TeamsFloatingMessage message)
        {
            var action = teamsService.IsInTeam ? "switch" : team.TeamType == TeamType.Closed ? "request_join" : "join";
            TeamsAnalytics.TrackRejectedAction(action, team.TeamId, Role, error);
            SetStatus(message);
            return false;
        }
    }

    private void ConfirmSwitchTeam()
    {
        if (IsOwnTeam || _popups.HasConfirmation || teamsService.CurrentTeam is not { } current || _displayedTeam is not { } target)
            return;
        var operationId = Guid.NewGuid().ToString();
        _popups.ShowConfirmation(
            null, "Are you sure you want to change your team?", () => RunRequest(SwitchAsync).Forget(), "switch", target.TeamId, operationId,
            configure: question => question.Owner.Get<TeamsSwitchTeamPopupView>()!.Show(
                BadgeSprite(current.TeamBadge), BadgeSprite(target.TeamBadge), current.TeamName, target.TeamName,
                TeamsText.Get(target.TeamType == TeamType.Closed ? "You'll leave now. Joining requires approval." : "This will be your new team")));

        async Task SwitchAsync(CancellationToken token)
        {
            // The question may have promised what no longer holds: a team that was closed meanwhile takes nobody at once.
            if (!await LoadTeamAsync(target.TeamId, token))
                return;
            if (_displayedTeam!.TeamType != target.TeamType)
            {
                ConfirmSwitchTeam();
                return;
            }

            var result = await teamsService.SwitchTeamAsync(target.TeamId, token, operationId);
            if (!UseResult(result, token))
                return;
            await RefreshMembershipAsync(token);
            if (teamsService.CurrentTeam?.TeamId == target.TeamId)
            {
                ShowOwnTeam(teamsService.CurrentTeam);
                return;
            }

            target.JoinRequestPending = true;
            (_displayedTeam, _page) = (target, Page.Members);
            Render();
            ShowPendingRequest();
        }
    }

    private async Task ReturnToListAfterJoinRequestAsync(string teamId, CancellationToken token)
    {
        SetJoinRequestPending(teamId, pending: true);
        StopSearchPolling();
        _searchMode = false;
        view.DiscoveryView.SearchInput.Text = "";
        view.DiscoveryView.SearchInput.Unfocus();
        ShowEmptyList();
        ShowPendingRequest();
        await LoadDiscoveryAsync(token);

        // The backend's list may not say so yet.
        SetJoinRequestPending(teamId, pending: true);
        Render();
    }

    private void ShowPendingRequest() => SetStatus(new(TeamsFloatingTextId.JoinPending));

    private void SetJoinRequestPending(string teamId, bool pending)
    {
        foreach (var team in _teams.Where(team => team.TeamId == teamId))
            team.JoinRequestPending = pending;
        if (_displayedTeam?.TeamId == teamId)
            _displayedTeam.JoinRequestPending = pending;
    }

    private void OnJoinRequestDenied(string teamId)
    {
        SetJoinRequestPending(teamId, pending: false);
        if (_selected)
            Render();
    }
}
