using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The content of the leaderboard's tabs: the podium, and below it the list of players, of friends or of teams.</summary>
public sealed class QiroMasterLeaderBoardView : Column
{
    public const string WorldSource = "leaderboard_world_tab";

    private static readonly Mould Ground = Moulds.Bar with { Radius = 60 };
    private static readonly Mould LeagueGround = Ground with { Top = Color.Hex("#B4539E"), Bottom = Color.Hex("#6A2A78"), LightColor = Color.Hex("#E79BD0") };

    private readonly QiroMasterLeaderBoardListAdapter _adapter;
    private readonly QiroMasterTopBottomButtons _topBottomButtons;
    private readonly LeaderBoardPlayerFloating _leaderBoardPlayerFloating;
    private readonly LeaderboardPodiumView _podium;
    private readonly FriendsLeaderboardView _friendsLeaderboardView = new() { Active = false };
    private readonly Plate _ground = new(Ground, "Ground") { Inset = default, IgnoreLayout = true };
    private readonly Slot _players = new("Players") { Flexible = new(0, 1), MinSize = new(1125, 0) };
    private IQiroMasterLeaderboardDataSource? _dataSource;
    private LeaderboardToggleType _currentLeaderboardType;

    /// <param name="regions">Stands above the list.</param>
    public QiroMasterLeaderBoardView(LeaderboardPlayerCardController controller, Element regions) : base(0, "Leaderboard")
    {
        _adapter = new(controller);
        _topBottomButtons = new(_adapter);
        _leaderBoardPlayerFloating = new(_adapter, controller);
        _podium = new(controller);
        Teams = new() { Inset = default, Active = false };
        _players.Content =
        [
            _adapter.List, _leaderBoardPlayerFloating.Card, Teams, _topBottomButtons.TopButton.At(Side.TopRight, -310, -22), _topBottomButtons.BottomButton.At(Side.BottomRight, -310, 30),
            _topBottomButtons,
        ];
        // The chosen tab of the lobby's bar stands higher than the others, and would cover the end of the own card.
        var below = new Column(20, "List area") { Flexible = new(0, 1), MinSize = new(1125, 0), Padding = new(0, 0, 28, 44) };
        below.Content = [_ground, regions, _friendsLeaderboardView, _players];
        Content = [_podium, below, new Listener(this)];
    }

    /// <summary>How far the ground reaches below the list: behind the lobby's bar, or to the end of a frame.</summary>
    public float GroundBelow { set => _ground.Inset = new(0, 0, 0, -value); }

    /// <summary>The team tab was chosen, and wants to be filled.</summary>
    public event Action? TeamsSelected;

    /// <summary>The list of teams, which its presenter fills.</summary>
    public LeaderboardTeamListView Teams { get; }

    /// <summary>Where a profile was opened, for reports.</summary>
    public string ProfileAnalyticsSource => _currentLeaderboardType switch
    {
        LeaderboardToggleType.Country => "leaderboard_country_tab",
        LeaderboardToggleType.Friends => "leaderboard_friends_tab",
        _ => WorldSource,
    };

    public void Initialize(IQiroMasterLeaderboardDataSource dataSource)
    {
        (_dataSource, _currentLeaderboardType) = (dataSource, LeaderboardToggleType.Global);
        SetTeamsPresentation(false);
    }

    /// <summary>The look for players who have gone on into the rounds.</summary>
    public void Activate(bool isQiroMasterActivated)
    {
        _ground.Mould = isQiroMasterActivated ? LeagueGround : Ground;
        _adapter.SetEgtTheme(isQiroMasterActivated);
        _leaderBoardPlayerFloating.Card.SetEgtTheme(isQiroMasterActivated);
    }

    /// <param name="source">Why the tab is shown, for reports; none when it is only drawn anew.</param>
    public void RefreshLeaderboardView(LeaderboardToggleType type, string? source)
    {
        if (_dataSource is not { } data)
            return;
        if (type == LeaderboardToggleType.Teams && !data.IsTeamsLeaderboardActive)
            type = LeaderboardToggleType.Global;

        _currentLeaderboardType = type;
        _adapter.NavigateToLocalPlayer = LeaderboardRegionState.IsPlayerRegion(type);
        SetTeamsPresentation(type == LeaderboardToggleType.Teams);
        var impression = new LeaderboardImpressionPayload(type, source);
        if (type == LeaderboardToggleType.Teams)
        {
            HidePodium();
            _leaderBoardPlayerFloating.Initialize(null);
            _friendsLeaderboardView.Active = false;
            TeamsSelected?.Invoke();
        }
        else if (data.IsBlockAvailable)
        {
            impression = ShowPlayers(data, impression);
        }
        else
        {
            HidePodium();
        }

        if (!string.IsNullOrEmpty(source))
            SignalBus.Get<LeaderboardImpressionSignal>().Invoke(impression);
    }

    public void HidePodium() => _podium.Refresh(null, hasInvite: true);

    private LeaderboardImpressionPayload ShowPlayers(IQiroMasterLeaderboardDataSource data, LeaderboardImpressionPayload impression)
    {
        var isFriends = impression.LeaderboardToggleType == LeaderboardToggleType.Friends;
        var players = isFriends ? data.GetFriendsPlayers()
            : impression.LeaderboardToggleType == LeaderboardToggleType.Country ? data.GetCountryPlayers() : data.GetWorldPlayers();
        _podium.Refresh(players, hasInvite: isFriends && data.IsInviteFriendsActive);
        _friendsLeaderboardView.Active = isFriends;
        if (isFriends)
        {
            // The player alone has no friends.
            _friendsLeaderboardView.Activate(players.Count > 1, data.IsInviteFriendsActive, data.IsConnectedToFacebook);
            impression = impression with { Friends = players.Count(player => !player.IsPlayer) };
        }

        // Whoever reads a list that is drawn anew reads on.
        _adapter.SetItems(players, keepPlace: impression.Source == null);
        _topBottomButtons.Initialize();
        var own = players.FirstOrDefault(player => player.IsPlayer);
        _leaderBoardPlayerFloating.Initialize(own);
        return own == null ? impression : impression with { Rank = own.Rank };
    }

    private void SetTeamsPresentation(bool isTeams)
    {
        if (!isTeams)
            Teams.Floating.Clear();
        (_adapter.List.Active, Teams.Active) = (!isTeams, isTeams);
        if (isTeams)
            _topBottomButtons.Initialize();
    }

    // What a card shows of the player and the teams may change while it is seen.
    private sealed class Listener(QiroMasterLeaderBoardView view) : Component
    {
        private readonly Subscriptions _subscriptions = new();

        protected override void OnEnable() => _subscriptions
            .On(SignalBus.Get<FriendsLeaderboardUpdatedSignal>(), OnFriendsUpdated)
            .On<PlayerCosmeticsChangedSignal>(RefreshCards)
            .On(SignalBus.Get<TeamUpdatedSignal>(), _ => RefreshCards());

        protected override void OnDisable() => _subscriptions.Clear();

        private void RefreshCards()
        {
            view._adapter.List.Refresh();
            view._leaderBoardPlayerFloating.Card.Refresh();
        }

        private void OnFriendsUpdated()
        {
            if (view._currentLeaderboardType == LeaderboardToggleType.Friends)
                view.RefreshLeaderboardView(LeaderboardToggleType.Friends, source: null);
        }
    }
}
