using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>A player in a leaderboard. A tap opens the profile, or leads to the player's own row.</summary>
public sealed class QiroMasterLeaderBoardPlayerCardView : Button
{
    private const string SocialNetwork = "FB";
    private const float BesideScore = 236;
    private const float BesidePrize = 392;

    private static readonly Mould LeagueCard = Moulds.Card with
    {
        Top = Color.Hex("#FFF4DC"),
        Bottom = Color.Hex("#FFDFB0"),
        LipColor = Color.Hex("#E3A85C"),
        Radius = 42,
        Drop = 0,
        Blur = 0,
    };

    private static readonly Color LeagueName = Color.Hex("#8D2F0F");

    private readonly TableRow _row = new("icons/star");
    private readonly AvatarDisplayer _iconDisplayer;
    private readonly PlayerNameStyle _nameStyle = new();
    private readonly Label _teamName = new(name: "Team") { RichText = false };
    private readonly Picture _facebookIndicator = new("icons/friends", "From a social network") { Anchor = Side.Left, Offset = new(266, -40), Size = new(52), Active = false };
    private readonly Pill _collectable = new("icons/coin", "", height: 60) { Name = "Coins", Size = new(150, 60), Active = false };
    private readonly LeaderboardPlayerCardController _controller;
    private readonly bool _isOwn;
    private IBaseLeaderBoardParticipantModel? _playerData;
    private IBaseLeaderBoardParticipantModel? _displayedPlayer;
    private bool _egtTheme;

    /// <param name="isOwn">The card only ever shows the player of this game, or only others.</param>
    public QiroMasterLeaderBoardPlayerCardView(LeaderboardPlayerCardController controller, bool isOwn) : base("Player")
    {
        (_controller, _isOwn) = (controller, isOwn);
        (Size, PressedScale) = (new(1080, 180), 0.98f);
        var avatar = AvatarDisplayer.Make(122, out _iconDisplayer);
        _row.Avatar.Add(avatar);
        _row.Prize.Add(_collectable);
        (_teamName.Style, _teamName.Color) = (Lettering.OneLine(34) with { Align = TextAlign.Left }, isOwn ? Color.White : Palette.Lilac);
        _row.Add(_teamName);
        _row.Add(_facebookIndicator);
        Content = [_row];
        Clicked += () => _controller.OnPlayerClicked(_playerData, TryScrollToPlayer, GetAbove<QiroMasterLeaderBoardView>()?.ProfileAnalyticsSource ?? QiroMasterLeaderBoardView.WorldSource);
    }

    /// <summary>Brings the player's own row into view; false where the list doesn't.</summary>
    public Func<IBaseLeaderBoardParticipantModel, bool>? TryScrollToPlayer { get; init; }

    /// <summary>On the lobby's page the score is the level that a player stands before.</summary>
    public void Initialize(IBaseLeaderBoardParticipantModel? player)
    {
        (_displayedPlayer, _playerData, Active) = (player, player, player != null);
        if (player == null)
            return;
        _facebookIndicator.Active = player is FriendsLeaderBoardParticipantModel { RelationType: var relations } && relations.Contains(SocialNetwork);
        Show(player, player.TotalScore + 1, BesideScore);
    }

    /// <summary>In the league's own list the card shows coins, and opens nothing.</summary>
    public void InitializeLeague(QiroMasterLeaderBoardParticipantModel player)
    {
        (_displayedPlayer, _playerData, Active) = (player, null, true);
        (_collectable.Active, _collectable.Text) = (player.CoinReward > 0, Localisation.Number(player.CoinReward));
        Show(player, player.TotalScore, BesidePrize);
        _row.Score.Icon.Art = "icons/crown";
    }

    /// <summary>The look for players who have gone on into the rounds.</summary>
    public void SetEgtTheme(bool egt)
    {
        if (_egtTheme == egt)
            return;
        _egtTheme = egt;
        Refresh();
    }

    /// <summary>Shows the same player anew. A card that is hidden stays so.</summary>
    public void Refresh()
    {
        var isShown = Active;
        Initialize(_displayedPlayer);
        Active = isShown;
    }

    private void Show(IBaseLeaderBoardParticipantModel player, int score, float right)
    {
        _controller.UpdateCredentials(player);
        _row.Medals = _egtTheme ? "league/medal" : "icons/medal";
        _row.Score.Icon.Art = _egtTheme ? "icons/crown" : "icons/star";
        _row.Show(player.Rank, LeaderboardPlayerCardController.NameOf(player), Localisation.Number(score), _isOwn);
        if (_egtTheme && !_isOwn)
        {
            _row.Mould = player.Rank <= 3 ? _row.Mould : LeagueCard;
            _row.PlayerName.Color = LeagueName;
        }

        ShowTeam(_controller.ResolveTeamName(player), right);
        _nameStyle.Apply(_row.PlayerName, LeaderboardPlayerCardController.UseGoldenName(player));
        _iconDisplayer.Initialize(
            player.IconType, player.FrameIndex, player.SocialAvatarUrl, player.IsPlayer, player.AvatarBadgeId, player.AvatarIconId, player.AvatarFrameId);
    }

    // Without a team the name stands in the middle.
    private void ShowTeam(string? team, float right)
    {
        _teamName.Active = !string.IsNullOrWhiteSpace(team);
        _teamName.Text = Text.Plain(team);
        _teamName.Inset = new(302, right, 88, 22);
        _row.PlayerName.Inset = new(302, right, _teamName.Active ? 14 : 0, _teamName.Active ? 66 : 12);
    }
}
