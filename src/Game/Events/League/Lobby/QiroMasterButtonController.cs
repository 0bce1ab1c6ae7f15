/*
 * Picks the face of the league's lobby button and plays the crown animation for rounds just won.
 * OnEnable subscribes to three signals and refreshes the button at once, so the controller must
 * have been injected by then; OnDisable undoes the subscriptions. Each refresh asks the controller
 * for the lobby state and turns it into one call on the view. Clicks come back from the view
 * through its RankClicked event and open either the league pop-up or the leaderboard page.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Events.League.Lobby;

/// <summary>Has the lobby show what the league holds for the player: the way in, or the own place and a crown for the rounds just won.</summary>
public sealed class QiroMasterButtonController : Component
{
    /// <summary>
    /// Filled in OnEnable and cleared in OnDisable, so that enabling the component again doesn't
    /// make a signal call its handler twice.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();
    private QiroMasterController _controller = null!;
    private QiroMasterPlayerProgress _progress = null!;
    private Container _services = null!;

    public QiroMasterButtonController() => ButtonView.RankClicked += ShowLeaderboard;

    public QiroMasterLobbyButtonView ButtonView { get; } = new();

    public QiroMasterLobbyCrownAnimationView AnimationView { get; } = new();

    [Inject]
    public void Inject(QiroMasterController controller, QiroMasterPlayerProgress progress, Container services) =>
        (_controller, _progress, _services) = (controller, progress, services);

    /// <summary>
    /// States other than JoinMaster and Final hide the button and leave its content as it was. In
    /// Final, rank 4 with 3600 seconds left shows both; without a rank the view shows a dash.
    /// </summary>
    public void UpdateQiroMasterButton()
    {
        var state = _controller.GetLobbyButtonState();
        ButtonView.Active = state is LobbyButtonState.JoinMaster or LobbyButtonState.Final;
        if (!ButtonView.Active)
            return;
        if (state == LobbyButtonState.JoinMaster)
            ButtonView.DisplayJoin();
        else if (TryGetRank(out var rank, out var secondsLeft))
            ButtonView.DisplayProgress(rank, secondsLeft);
        else
            ButtonView.DisplayUnavailable();
    }

    public void PayCrownCollectAnimation(Action? nextAction) => AnimationView.Play(nextAction);

    protected override void OnEnable()
    {
        _subscriptions
            .On<QiroMasterPlayerProgressUpdatedSignal>(UpdateQiroMasterButton)
            .On<EnterEGTSignal>(UpdateQiroMasterButton)
            .On<LobbyReturnActionsEndSignal>(OnReturned);
        UpdateQiroMasterButton();
    }

    protected override void OnDisable()
    {
        _subscriptions.Clear();
        AnimationView.Deactivate();
    }

    private void OnReturned()
    {
        UpdateQiroMasterButton();
        if (_progress.GetCrownQue() == 0)
            return;
        // Emptied before the animation starts, so that a second return signal finds 0 and doesn't
        // celebrate the same crowns again.
        _progress.ResetCrownQue();
        PayCrownCollectAnimation(null);

        // The lists that came with the win don't know it yet.
        _services.Create<UpdateLeaderBoardsCommand>().Execute();
    }

    // Without a league of a few players, the place among all counts.
    private bool TryGetRank(out int rank, out int secondsLeft)
    {
        var state = _controller.State;
        if (_controller.TryGetMyPlayerRank(out rank))
        {
            secondsLeft = (int)state.LeagueSecondsLeft;
            return true;
        }

        secondsLeft = (int)state.SecondsLeft;
        // A player missing from the world list gets rank 0, which makes the method return false;
        // real places start at 1.
        rank = _controller.LeaderboardState.TryGetPlayerInWorld(out var own) ? own.Rank : 0;
        return rank > 0;
    }

    /// <summary>
    /// A league list takes precedence. Only without one does the click lead to the leaderboard
    /// page, whose number is looked up by name.
    /// </summary>
    private void ShowLeaderboard()
    {
        if (_controller.HasLeagueLeaderboard())
        {
            QiroMasterLeagueGameAction.DisplayPopupAsync().Forget();
            return;
        }

        var menu = UIContainer.Instance!.MenuManager;
        menu.OpenPageSlowly(menu.GetPageNumberByName(QiroMasterLeaderBoardScreen.Name));
    }
}
