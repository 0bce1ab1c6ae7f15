using Oravine.Game.Base.Common;
using Oravine.Game.Teams.Screens.Leaderboard;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Fills the leaderboard's tab of the teams.</summary>
public sealed class TeamsLeaderboardPresenter : IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LeaderboardTeamListView _view;
    private readonly ITeamsLeaderboardService _service;
    private readonly ITeamsService _teams;
    private readonly Action _showFailure;
    private readonly ITeamsLeaderboardInfoPresentationService _info;
    private CancellationTokenSource? _request;
    private string? _observedTeamId;
    private bool _isCountry;

    /// <param name="showFailure">Called when the list can't be had.</param>
    public TeamsLeaderboardPresenter(
        LeaderboardTeamListView view, ITeamsLeaderboardService service, ITeamsService teams, Action showFailure, ITeamsLeaderboardInfoPresentationService info)
    {
        (_view, _service, _teams, _showFailure, _info) = (view, service, teams, showFailure, info);
        _observedTeamId = teams.CurrentTeam?.TeamId;
        _subscriptions.On(SignalBus.Get<TeamUpdatedSignal>(), OnTeamUpdated);
    }

    public void Dispose()
    {
        _subscriptions.Clear();
        Cancel();
    }

    public void SelectRegion(bool isCountry)
    {
        _isCountry = isCountry;
        if (_service.TryGetCached(isCountry, out var entries))
            Render(entries);
        else
            Render([]);
        Refresh();
    }

    public void Refresh()
    {
        Cancel(clearFloating: false);
        _observedTeamId = _teams.CurrentTeam?.TeamId;
        _request = new();
        LoadAsync(_request.Token).Forget();
    }

    public void Cancel(bool clearFloating = true)
    {
        if (clearFloating)
        {
            _view.Floating.Clear();
            _info.Close();
        }

        _request?.Cancel();
        _request?.Dispose();
        _request = null;
    }

    private static int? CountFriends(ITeamsService teams, TeamData team) =>
        team.Members is { Count: > 0 } members ? members.Count(member => teams.IsFriend(member.UserId)) : null;

    private async Task LoadAsync(CancellationToken token)
    {
        try
        {
            var result = await (_isCountry ? _service.GetCountryAsync(token) : _service.GetGlobalAsync(token));
            token.ThrowIfCancellationRequested();
            if (!result.Success)
            {
                TeamsAnalytics.Track("teams_leaderboard_results", ("result", 0), ("error_code", $"{result.Error}"));
                _showFailure();
                return;
            }

            if (!_teams.HasLoadedMembership)
                await _teams.GetMyTeamAsync(token);
            token.ThrowIfCancellationRequested();
            Render(result.Data ?? []);
            TeamsAnalytics.Track("teams_leaderboard_results", ("result", 1));
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
    }

    private void Render(List<TeamLeaderboardEntry> entries)
    {
        var team = _teams.CurrentTeam;
        var own = team == null ? -1 : entries.FindIndex(entry => entry.TeamId == team.TeamId);
        _view.Floating.Clear();
        _view.Show(entries.Count, (row, index) => BindRow(row, entries[index], index == own, onSelected: null));
        if (team == null || entries.Count == 0)
            return;

        var entry = own >= 0 ? entries[own]
            : new(team.TeamId, team.TeamName ?? "", team.TeamBadge, Rank: 0, team.MembersCount, team.MaxMembers, FriendCount: null, team.TeamScore);
        BindRow(_view.Card, entry, isOwnTeam: true, onSelected: own >= 0 ? () => _view.ScrollToTeamRow(own) : null);
        _view.Floating.Follow(own);
    }

    private void BindRow(LeaderboardTeamCardView row, TeamLeaderboardEntry entry, bool isOwnTeam, Action? onSelected)
    {
        var friends = entry.FriendCount ?? (isOwnTeam && _teams.CurrentTeam is { } team ? CountFriends(_teams, team) : null);
        row.Bind(
            entry.Rank, entry.Name, entry.MembersCount, entry.MaxMembers, entry.Score, _teams.Badges.GetSprite(entry.TeamBadge), onSelected ?? OpenInfo,
            isOwnTeam, friends);

        void OpenInfo()
        {
            TeamsAnalytics.Track("teams_leaderboard_team_clicked", ("rank", entry.Rank));
            _info.Open(entry, row);
        }
    }

    private void OnTeamUpdated(TeamData? team)
    {
        if (team?.TeamId == _observedTeamId)
            return;
        _observedTeamId = team?.TeamId;
        if (_request != null)
            Refresh();
    }
}
