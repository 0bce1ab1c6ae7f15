/*
 * Shows the ranking of the player's league and, once the league is over, a panel with the player's
 * place and reward above it. Inject builds the recycling list and must run before Activate, whose
 * Refresh reads the controller's state, chooses between timer and result panel, reports the view
 * and fills the list. The rows read from a copy of the participants held by the pop-up. A game
 * action for the lobby chain completes at once, while its static method opens the pop-up and lets
 * a caller wait for its end.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.League.Popups;

/// <summary>The players of the player's own league; after its end, the place and what it pays.</summary>
public sealed class QiroMasterLeagueLeaderboardPopup : FastAndFullScreenPopUp
{
    public const string Name = "QiroMasterLeagueLeaderboardPopup";

    /// <summary>
    /// Distance from the top to the list, and also to the result panel, which takes this place when
    /// the league is over.
    /// </summary>
    private const float ListTop = 880;
    /// <summary>
    /// Height kept free for the result panel. The panel itself is 24 lower, which leaves a gap
    /// above the list.
    /// </summary>
    private const float ResultHeight = 250;

    private readonly Label _rankText = new(name: "Rank") { Size = new(180, 130), Style = Lettering.Edged(110) };
    private readonly Pill _rewardText = new("icons/coin", "", height: 100) { Name = "Reward" };
    private readonly Picture _medal = new(null, "Medal") { Size = new(190) };
    private readonly Plate _claimState;
    private readonly AvatarDisplayer _avatarDisplayer;
    private readonly Slot _listArea = new("Participants") { Inset = new(0, 0, ListTop, 0) };
    /// <summary>
    /// The list's callbacks look up rows here by index, so its content and the count given to Show
    /// must match.
    /// </summary>
    private readonly List<QiroMasterLeaderBoardParticipantModel> _items = [];
    private readonly Pill _timer = QiroMasterTimer.Make(isEventTimer: false, out _);
    private RecyclingList _list = null!;
    private QiroMasterController _controller = null!;
    private QiroMasterStatSender _stats = null!;
    private IUserInfo _user = null!;

    private QiroMasterLeagueLeaderboardPopup()
    {
        var avatar = AvatarDisplayer.Make(170, out _avatarDisplayer);
        _claimState = new(Moulds.GoldFrame, "Result")
        {
            Size = new(1030, ResultHeight - 24),
            Content = [new Plate(Moulds.VioletRays) { Inset = new(16, 16, 16, 32) }, new Row(44) { Offset = new(0, 8), Content = [_medal, _rankText, avatar, _rewardText] }],
        };
    }

    public override string GetName() => Name;

    [Inject]
    public void Inject(QiroMasterController controller, QiroMasterStatSender stats, IUserInfo user, LeaderboardPlayerCardController cards)
    {
        (_controller, _stats, _user) = (controller, stats, user);
        // Built here and not in the constructor, because each row needs the injected card
        // controller. KindOf returns whether a row is the player's own, and the factory gets that
        // value back as its kind, so own and other rows are created differently.
        _list = new RecyclingList(
            kind => new QiroMasterLeaderBoardPlayerCardView(cards, isOwn: (bool)kind),
            (row, index) => ((QiroMasterLeaderBoardPlayerCardView)row).InitializeLeague(_items[index]))
        {
            Inset = default, RowLength = 200, Spacing = 0, Margin = 16, KindOf = index => _items[index].IsPlayer,
        };
        _listArea.Add(_list);
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        Refresh();
    }

    public void OnInfoButtonDown() => UIContainer.Instance!.ScreenManager.OpenScreen(QiroMasterLeaderboardInfoPopUp.Name, new());

    private void Refresh()
    {
        // The player may be missing from a list that is empty or old.
        var (state, player) = (_controller.State, _controller.State.GetPlayerParticipantModel());
        // Both conditions are needed: without the player's entry there is no place to show, so a
        // finished league then keeps the timer and the plain list.
        var isFinished = state.LeagueFinished() && player != null;
        (_claimState.Active, _timer.Active) = (isFinished, !isFinished);
        // Moves the list down to make room for the result: its top is at 880 while the league runs
        // and at 880 + 250 = 1130 with the panel.
        _listArea.Inset = new(0, 0, ListTop + (isFinished ? ResultHeight : 0), 0);
        if (isFinished)
        {
            DisplayClaim(player!);
            _stats.SendQiroMasterEndScreenOpenStat(player!.Rank);
            LiveEventAnalyticsService.Instance.SendQiroMasterEndScreenOpenStat();
        }
        else
        {
            // Rank 0 stands for a player who is not in the list, as real ranks start at 1.
            _stats.SendQiroMasterLeagueScreenShownStat(player?.Rank ?? 0);
            LiveEventAnalyticsService.Instance.SendQiroMasterLeagueScreenShownStat();
        }

        // The pop-up can be activated again, so the old rows go first; otherwise the participants
        // would appear twice. Show comes last, when the rows it asks for are in place.
        _items.Clear();
        _items.AddRange(state.Participants);
        _list.Show(_items.Count);
    }

    private void DisplayClaim(QiroMasterLeaderBoardParticipantModel player)
    {
        _rankText.Text = $"{player.Rank}";
        // The controller finds the reward through the user id, and an id without a rank yields an
        // empty gift. Amounts below 1 hide the pill. Places 1 to 3 show a medal in place of the
        // number: rank 2 shows league/medal-2, rank 4 only the text "4".
        var reward = _controller.GetReward(_user.UserId).amount;
        (_rewardText.Text, _rewardText.Active) = ($"{reward}", reward >= 1);
        (_medal.Art, _medal.Active) = ($"league/medal-{player.Rank}", player.Rank is >= 1 and <= 3);
        // A medal names the place, too.
        _rankText.Active = !_medal.Active;
        _avatarDisplayer.Initialize(
            player.IconType, player.FrameIndex, player.SocialAvatarUrl, player.IsPlayer, player.AvatarBadgeId, player.AvatarIconId, player.AvatarFrameId);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroMasterLeagueLeaderboardPopup();
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Valley(), new Dim(),
                new PlayArea
                {
                    new Plate(Moulds.Bar with { Radius = 0 }) { Inset = default }, new SceneryHeader("headers/league", 840),
                    new Headline(Text.Of("LEAGUE_NAME")).At(Side.Top, 0, -76), popUp._timer.At(Side.Top, 14, -256), popUp._claimState.At(Side.Top, 0, -ListTop), popUp._listArea,
                    new SmallButton(default, popUp.OnInfoButtonDown, Tone.Blue, "icons/about") { Name = "About the league", Size = new(96) }.At(Side.TopLeft, 36, -68),
                    new CloseButton(popUp.OnCloseButtonDown).At(Side.TopRight, -36, -68),
                },
                popUp,
            ],
        };
    }
}

/// <summary>The league's turn when a session starts. It shows nothing by itself at present; who wants the list calls <see cref="DisplayPopupAsync"/>.</summary>
public sealed class QiroMasterLeagueGameAction(int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        // The base may already have ended the action; the check keeps it from being completed a
        // second time.
        if (!IsOver)
            Complete();
    }

    /// <summary>Ends when the list is closed.</summary>
    public static Task<bool> DisplayPopupAsync()
    {
        var closed = new TaskCompletionSource<bool>();
        // The screen's completion callback ends the task, with true as the result. TrySetResult
        // also bears a repeated call, where SetResult would throw.
        UIContainer.Instance!.ScreenManager.OpenScreen(QiroMasterLeagueLeaderboardPopup.Name, new ScreenArguments(() => closed.TrySetResult(true)));
        return closed.Task;
    }
}

/// <summary>
/// Gives the league its place in the lobby chain. The action takes over the priority; who made the
/// request makes no difference to it.
/// </summary>
internal sealed class QiroMasterLeagueStep : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.League;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new QiroMasterLeagueGameAction(priority);
}
