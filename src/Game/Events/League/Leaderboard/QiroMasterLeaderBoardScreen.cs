using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Screens.Leaderboard;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The lobby's page of the leaderboards: the world, the country, the friends and the teams.</summary>
public sealed partial class QiroMasterLeaderBoardScreen : Screen, IQiroMasterLeaderboardDataSource
{
    public const string Name = "QiroMasterLeaderBoardScreen";

    private readonly LeaderboardRegionState _regionState = new();
    private Container _services = null!;
    private QiroMasterController _controller = null!;
    private QiroMasterStatSender _stats = null!;
    private IAuthService _authService = null!;
    private ILeaderboardService _leaderboardService = null!;
    private IConfigDefaultsService _configDefaultsService = null!;
    private TeamsConfiguration _teamsConfiguration = null!;
    private IOfflineService _offlineService = null!;
    private TeamsLeaderboardPresenter? _teamsLeaderboard;
    private bool _isMoveCompletedSentOncePerFocus;
    private bool _hasUpdateFailed;

    // The tab on which the page opens, and the one that is seen.
    private LeaderboardToggleType _defaultLeaderboardType;
    private LeaderboardToggleType _leaderboardToggleType;

    public bool IsInviteFriendsActive => _configDefaultsService.GetToggle("invite_friends_general", false);

    public bool IsFriendsLeaderboardActive => _configDefaultsService.GetToggle("friends_leaderboard_tab", false);

    public bool IsTeamsLeaderboardActive => _teamsConfiguration.IsEnabled;

    public bool IsConnectedToFacebook => _authService is { HasState: true, Provider: AuthProviders.Facebook };

    public bool IsBlockAvailable => _controller.IsBlockAvailable;

    [Inject]
    public void Inject(
        Container services, QiroMasterController controller, QiroMasterStatSender stats, IAuthService authService, ILeaderboardService leaderboardService,
        IConfigDefaultsService configDefaultsService, TeamsConfiguration teamsConfiguration, IOfflineService offlineService, IWebSocketEvents socket,
        LeaderboardPlayerCardController cards)
    {
        (_services, _controller, _stats, _authService, _leaderboardService) = (services, controller, stats, authService, leaderboardService);
        (_configDefaultsService, _teamsConfiguration, _offlineService) = (configDefaultsService, teamsConfiguration, offlineService);
        CreateView(cards);
        Subscriptions.Of(this).On(add => socket.OnOpen += add, remove => socket.OnOpen -= remove, LoadWhatFailed).On<OfflineModeSyncSignal>(LoadWhatFailed);
    }

    public IReadOnlyList<IBaseLeaderBoardParticipantModel> GetWorldPlayers() => _controller.LeaderboardState.WorldPlayers;

    public IReadOnlyList<IBaseLeaderBoardParticipantModel> GetCountryPlayers() => _controller.LeaderboardState.CountryPlayers;

    public IReadOnlyList<IBaseLeaderBoardParticipantModel> GetFriendsPlayers() =>
        _leaderboardService.GetLeaderboardPlayers(FriendsLeaderboardService.LeaderboardName) ?? [];

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _teamsLeaderboard ??= CreateTeamsLeaderboard();
        _view.Initialize(this);
        _toggles.SetActive(LeaderboardToggleType.Friends, IsFriendsLeaderboardActive);
        _defaultLeaderboardType = _toggles.CombinePlayerRegions ? _regionState.PlayerRegion : LeaderboardToggleType.Global;
        _toggles.ActivateToggle(_defaultLeaderboardType);
        RefreshRegionButtons(_defaultLeaderboardType);
        RefreshLeaderboardData();
        UpdateLeaderboard();
    }

    public override void OnPageSelected(string impressionSource)
    {
        RefreshLeaderboardData();
        UpdateLeaderboard();
        _leaderboardToggleType = _defaultLeaderboardType;
        _toggles.ActivateToggle(_defaultLeaderboardType);
        _view.RefreshLeaderboardView(_defaultLeaderboardType, "navigation_bar");
        RefreshRegionButtons(_defaultLeaderboardType);
        _stats.SendQiroMasterGeneralLeaderBoardShownStat(_controller.LeaderboardState.TryGetPlayerInWorld(out var own) ? own.Rank : -1);
        QiroMasterGeneralStats.OnPlayerEnteredLeaderBoard();
        SignalBus.Get<OnQiroMasterLeaderBoardOpenSignal>().Invoke();
    }

    public override void OnPageMoveCompleted()
    {
        if (_isMoveCompletedSentOncePerFocus)
            return;
        _isMoveCompletedSentOncePerFocus = true;
        SignalBus.Get<EnterLeaderboardSignal>().Invoke();
    }

    public override void OnPageDeselected()
    {
        _teamsLeaderboard?.Cancel();
        _isMoveCompletedSentOncePerFocus = false;
        SignalBus.Get<OnQiroMasterLeaderBoardClosedSignal>().Invoke();
    }

    public void OnToggleChanged(LeaderboardToggleType type)
    {
        if (type == LeaderboardToggleType.Global && _toggles.CombinePlayerRegions)
            type = _regionState.PlayerRegion;
        if (type == LeaderboardToggleType.Teams && !IsTeamsLeaderboardActive)
        {
            _toggles.ActivateToggle(_leaderboardToggleType);
            UIContainer.Instance!.WarningNotificationManager.WarnMessageWithOutTranslation(LocalizationUtil.GetTranslationOrDefault("teams_coming_soon", "Coming soon"));
            return;
        }

        RefreshRegionButtons(type);
        if (LeaderboardRegionState.IsPlayerRegion(type) && _toggles.CombinePlayerRegions)
            _defaultLeaderboardType = type;
        if (type == _leaderboardToggleType)
            return;

        var wasTeams = _leaderboardToggleType == LeaderboardToggleType.Teams;
        _leaderboardToggleType = type;
        if (type != LeaderboardToggleType.Teams)
            _teamsLeaderboard?.Cancel();
        if (type == LeaderboardToggleType.Friends)
            RefreshFriends();
        // A list of teams that failed says nothing of the others, and theirs nothing of it.
        if (wasTeams)
            UpdateLeaderboard();
        else if (type == LeaderboardToggleType.Teams)
            ShowState(LeaderboardState.Shown);
        _view.RefreshLeaderboardView(type, "user_click");
    }

    public void SelectRegion(bool country)
    {
        if (_leaderboardToggleType == LeaderboardToggleType.Teams)
        {
            if (IsTeamsLeaderboardActive)
                SelectTeamsRegion(country);
        }
        else if (LeaderboardRegionState.IsPlayerRegion(_leaderboardToggleType) && _toggles.CombinePlayerRegions)
        {
            _regionState.SelectPlayerRegion(country);
            _toggles.ActivateToggle(_regionState.PlayerRegion);
            OnToggleChanged(_regionState.PlayerRegion);
        }
    }

    public void OnLeaderBoardInfoButtonDown() => new QiroMasterOpenInfoScreenCommand(_leaderboardToggleType).Execute();

    protected override void OnDestroy()
    {
        _teamsLeaderboard?.Dispose();
        base.OnDestroy();
    }

    private TeamsLeaderboardPresenter CreateTeamsLeaderboard()
    {
        var info = new TeamsLeaderboardInfoPresentationService(
            _services.Resolve<ITeamsTutorialService>(), _services.Resolve<ITeamsService>(), _services.Resolve<IPopupService>(), _teamsTooltip);
        _view.TeamsSelected += OnTeamsSelected;
        return new(
            _view.Teams, _services.Resolve<ITeamsLeaderboardService>(), _services.Resolve<ITeamsService>(), () => ShowState(LeaderboardState.FailedToLoad), info);
    }

    private void OnTeamsSelected()
    {
        if (IsTeamsLeaderboardActive)
            SelectTeamsRegion(_regionState.TeamCountry);
    }

    private void SelectTeamsRegion(bool isCountry)
    {
        _regionState.SelectTeamRegion(isCountry);
        _regions.SelectRegion(isCountry);
        ShowState(LeaderboardState.Shown);
        _teamsLeaderboard?.SelectRegion(isCountry);
    }

    private void RefreshRegionButtons(LeaderboardToggleType type)
    {
        _regions.Active = type == LeaderboardToggleType.Teams || type != LeaderboardToggleType.Friends && _toggles.CombinePlayerRegions;
        if (_regions.Active)
            _regions.SelectRegion(type == LeaderboardToggleType.Teams ? _regionState.TeamCountry : type == LeaderboardToggleType.Country);
    }

    private void RefreshLeaderboardData()
    {
        RefreshFriends();
        if (_offlineService.IsOffline && _controller.HasWorldPlayers)
            _controller.RefreshLeaderboardInOfflineMode();
        else
            LoadPlayers();
    }

    private void LoadPlayers() => _services.Create<UpdateLeaderBoardsCommand>((Action<bool>)OnLeaderboardsUpdated).Execute();

    // The line is back. The offline mode outlasts the socket's return, and nothing can be had before it ends.
    private void LoadWhatFailed()
    {
        if (_offlineService.IsOffline || !IsPageSelected || !_failedState.Active)
            return;
        if (_leaderboardToggleType == LeaderboardToggleType.Teams)
            SelectTeamsRegion(_regionState.TeamCountry);
        else
            LoadPlayers();
    }

    // Drawn anew, but no second impression.
    private void OnLeaderboardsUpdated(bool isSuccessful)
    {
        _hasUpdateFailed = !isSuccessful;
        if (!this.Exists() || !IsPageSelected || _leaderboardToggleType == LeaderboardToggleType.Teams)
            return;
        UpdateLeaderboard();
        _view.RefreshLeaderboardView(_leaderboardToggleType, source: null);
    }

    private void RefreshFriends()
    {
        if (!_offlineService.IsOffline && IsFriendsLeaderboardActive)
            SignalBus.Get<RequestFriendsRefreshSignal>().Invoke();
    }

    private void UpdateLeaderboard()
    {
        SetEgtTheme(_controller.HasJoined());
        ShowState(
            _controller is { IsBlockAvailable: true, HasWorldPlayers: true } ? LeaderboardState.Shown
            : _controller.IsBlockAvailable && !_hasUpdateFailed ? LeaderboardState.Empty : LeaderboardState.FailedToLoad);
    }
}
