using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Form;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private Page _formReturnPage;

    // What an unanswered try has set aside comes back before the next one pays.
    private bool CanAffordCreation =>
        PlayerData.CoinExcludingQueue + PlayerData.GetPendingTeamCreationCoins(user.UserId ?? "") >= configuration.CreationCostCoins;

    public void CreateTeam()
    {
        if (!TransferOverlayAction(static screen => screen.CreateTeam()) && IsUnlocked && _membershipLoaded && !teamsService.IsInTeam && !_busy)
            OpenForm(editing: false);
    }

    public void Edit()
    {
        if (IsOwnTeam && teamsService.IsLeader && !_busy && !TransferOverlayAction(static screen => screen.Edit()))
            OpenForm(editing: true);
    }

    private void OpenForm(bool editing, bool chooseLogo = false)
    {
        if (!_selected)
            return;
        if (_page != Page.Form)
            _formReturnPage = _page;
        _pendingNavigation = null;
        _form.Open(editing, () => _displayedTeam, Save, CancelForm, OnReady, chooseLogo);

        void OnReady()
        {
            _page = Page.Form;
            SetStatus(default);
            Render();
        }
    }

    private void Save()
    {
        if (!_saveButtonAvailability || _busy || !_selected || _form.View == null
            || !_form.TryReadSubmission(CanAffordCreation, PlayerLevel, out var submission))
            return;
        if (_form.Editing ? !IsOwnTeam || !teamsService.IsLeader : teamsService.IsInTeam)
            return;
        _form.View.FormError = "";
        var teamId = _displayedTeam?.TeamId;
        RunRequest(token => _form.Editing ? SaveChangesAsync(teamId!, submission, token) : CreateAsync(submission, token)).Forget();
    }

    private async Task SaveChangesAsync(string teamId, TeamsFormSubmission submission, CancellationToken token)
    {
        var result = await teamsService.EditTeamInfoAsync(
            teamId, submission.Description, submission.Type, submission.MinimumScore, token, submission.Badge);
        if (!UseResult(result, token))
            return;
        _form.Close();
        (_displayedTeam, _page) = (teamsService.CurrentTeam, _formReturnPage);
        Render();
        SetStatus(new(TeamsFloatingTextId.TeamUpdated));
    }

    private async Task CreateAsync(TeamsFormSubmission submission, CancellationToken token)
    {
        var result = await creationService.CreateAsync(
            submission.Name, submission.Badge, submission.Description, submission.Type, submission.MinimumScore, token);
        if (!UseResult(result, token))
            return;
        ShowOwnTeam(result.Data);
        await RefreshMembershipAsync(token);
    }

    private void TrackFormRejection(TeamError error) => TeamsAnalytics.TrackRejectedAction(
        _form.Editing ? "edit" : "create", _form.Editing ? _displayedTeam?.TeamId : null, Role, error);

    private void CancelForm()
    {
        if (_busy)
            return;
        _form.Close();
        _page = _formReturnPage;
        Render();
    }
}
