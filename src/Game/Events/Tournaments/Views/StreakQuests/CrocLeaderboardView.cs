using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The path over the pond. It replays each step since the last look: who hops on, who falls in, and the leaf that sinks behind them.</summary>
public sealed class CrocLeaderboardView : Component, ILeaderboardView
{
    private const int MostJumpers = 5;
    private const int MostFallers = 3;
    private const float AfterPopupOpensDelay = 0.6f;
    private const float AdditionalDelayForLevelCurtain = 0.3f;
    private const float DelayBetweenPlayers = 0.07f;
    private const float SecondPlayerMovementDelay = 0.25f;
    private const float LeafFallingDelay = 0.5f;
    private const float DelayUntilWinPopup = 1;

    private readonly Slot _path = new("Path") { Anchor = Side.Bottom, Size = Vector2.Zero };
    private readonly RoundPictures _leafPicture = new("Leaf");
    private readonly RoundPictures _figurePicture = new("Figure");
    private readonly Pill _levels = new("icons/star", "") { Name = "Steps" };
    private readonly Pill _players = new("icons/friends", "") { Name = "Players" };
    private readonly CrocPlayerView[] _figures = [.. Enumerable.Range(0, MostJumpers + MostFallers).Select(index => new CrocPlayerView(index))];
    private readonly ConfettiRain _confetti = new();
    private readonly List<CrocStepEntryView> _stepsEntries = [];
    private IPlayerIconService _icons = null!;
    private IConfigDefaultsService _config = null!;
    private TournamentLeaderboardViewData _data = null!;
    private LeaderboardUserStateData _player = null!;
    private List<LeaderboardUserStateData> _others = [];
    private int _shownStep;
    private bool _inMovement;

    public CrocLeaderboardView() => Element = new Slot("Pond")
    {
        Inset = default, Content = [_path, _leafPicture, _figurePicture, _levels.At(Side.TopLeft, 70, -420), _players.At(Side.TopRight, -50, -420), _confetti, this],
    };

    public event Action? OnWinnerScenarioFinish;

    /// <summary>Raised when the player's own figure lies in the water.</summary>
    public event Action? OnFell;

    public Element Element { get; }

    private int Goal => _data.TargetPoint;

    /// <summary>A loser goes one step further, into the water.</summary>
    private int TargetStep => (int)Math.Min(Goal, _player.Score + (_player.IsLoser ? 1 : 0));

    [Inject]
    public void Inject(IPlayerIconService icons, IConfigDefaultsService config) => (_icons, _config) = (icons, config);

    public void HandleLeaderboardEntries(TournamentLeaderboardViewData viewData)
    {
        _data = viewData;
        _shownStep = (int)Math.Min(viewData.TournamentLiveOpModel.LastLeaderboardSeenScore, viewData.PlayerScore);
        Take(viewData.LeaderboardUserStateData, viewData.LeaderboardStateData);
        for (var step = 0; step <= Goal; step++)
        {
            _stepsEntries.Add(new(_leafPicture, step, Goal) { Offset = PlaceOf(step), Active = step >= _shownStep });
            _path.Add(_stepsEntries[^1]);
        }

        foreach (var figure in _figures.Reverse())
        {
            _figurePicture.Dress(figure.Body, figure == _figures[0] ? 2 : 1);
            _path.Add(figure);
        }

        Place(_shownStep, [.. AliveAt(_shownStep).Take(MostJumpers - 1)]);
        (_levels.Text, _players.Text) = ($"{_shownStep}/{Goal}", $"{CountAt(_shownStep)}/{_others.Count + 1}");
        Subscriptions.Of(this).On(SignalBus.Get<TournamentPushReceivedSignal>(), viewData.ViewData.Id, OnPushReceived);
        var hasCurtain = !_config.GetToggle("should_skip_curtain", false) && viewData.Source is not (LiveOpConst.ContinueWinScreen or LiveOpConst.AreYouSure or LiveOpConst.Restart);
        TournamentLayout.Play(ShowMovement(AfterPopupOpensDelay + (hasCurtain ? AdditionalDelayForLevelCurtain : 0), DestroyToken));
    }

    // Step 0 is the bank. The others zigzag upwards, and the goal lies in the middle.
    private Vector2 PlaceOf(int step) => new(step == 0 || step == Goal ? 0 : step % 2 == 0 ? 250 : -250, 330 + 1340f * step / Math.Max(1, Goal));

    private IEnumerable<LeaderboardUserStateData> AliveAt(int step) => _others.Where(user => user.Score >= step);

    private int CountAt(int step) => AliveAt(step).Count() + (_player.Score >= step ? 1 : 0);

    private void Take(LeaderboardUserStateData player, LeaderboardStateData state)
    {
        (_player, _others) = (player, [.. state.UsersStates!.Where(user => user.LeaderboardUserId != player.LeaderboardUserId).OrderByDescending(user => user.Score)]);
        _data.TournamentLiveOpModel.UpdateLeaderboardLastSeenScore(player.Score);
        if (player.IsLoser)
            _data.TournamentLiveOpModel.MarkFallingStepSeen(true);
    }

    private void OnPushReceived(TournamentPushReceivedPayload push)
    {
        // A step that comes while the page closes is shown at the next look.
        if (push.LeaderboardStateData.UsersStates is not { Count: >= 2 } || GetAbove<PopupViewBase>() is { IsOnItsWayOut: true })
            return;
        Take(push.LeaderboardUserStateData, push.LeaderboardStateData);
        if (!_inMovement)
            TournamentLayout.Play(ShowMovement(0, DestroyToken));
    }

    /// <summary>The first figure is the player's.</summary>
    private void Place(int step, List<LeaderboardUserStateData> others)
    {
        _figures[0].Avatar.ShowOwn();
        foreach (var (index, figure) in _figures.Index())
        {
            figure.Active = index <= others.Count;
            figure.ImmediateMove(_stepsEntries[step].TargetOf(index));
            if (index > 0 && figure.Active)
                figure.Avatar.Show(_icons, LeaderboardUserProfile.Of(others[index - 1]));
        }
    }

    private async Task ShowMovement(float delay, CancellationToken token)
    {
        _inMovement = true;
        await Wait.Seconds(delay, token);
        while (_shownStep < TargetStep)
            await ShowStep(++_shownStep, token);
        _inMovement = false;
        if (_player.IsLoser)
            OnFell?.Invoke();
        if (_player.Score < Goal)
            return;
        await Wait.Seconds(DelayUntilWinPopup, token);
        OnWinnerScenarioFinish?.Invoke();
    }

    private void Land(CrocPlayerView figure, int step)
    {
        if (figure == _figures[0])
            _stepsEntries[step].Shake();
        if (step == Goal)
            figure.Cheer();
    }

    private async Task ShowStep(int step, CancellationToken token)
    {
        var (climbers, isAlive) = (AliveAt(step).Take(MostJumpers - 1).ToList(), _player.Score >= step);
        var fallers = _others.Where(user => user.Score == step - 1).Take(MostFallers).ToList();
        Place(step - 1, [.. climbers, .. fallers]);
        Tween.To(CountAt(step - 1), CountAt(step), 0.8f, count => _players.Text = $"{count}/{_others.Count + 1}").Of(_players);
        if (isAlive)
        {
            _levels.Text = $"{step}/{Goal}";
            SoundManager.Instance?.PlaySoundFx(SoundFxType.SpringActivation);
            _figures[0].JumpAnimation(_stepsEntries[step].TargetOf(0)).OnComplete(() => Land(_figures[0], step));
            await Wait.Seconds(SecondPlayerMovementDelay, token);
            if (step == Goal)
            {
                _confetti.Play();
                SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
            }
        }

        for (var index = 1; index <= climbers.Count; index++)
        {
            await Wait.Seconds(DelayBetweenPlayers, token);
            var figure = _figures[index];
            figure.JumpAnimation(_stepsEntries[step].TargetOf(index)).OnComplete(() => Land(figure, step));
        }

        await Wait.Seconds(SecondPlayerMovementDelay, token);
        foreach (var figure in _figures.Skip(1 + climbers.Count).Take(fallers.Count).Concat(_figures.Take(isAlive ? 0 : 1)))
        {
            await Wait.Seconds(DelayBetweenPlayers * 2, token);
            figure.Fall(Vector2.Lerp(PlaceOf(step - 1), PlaceOf(step), 0.5f) - new Vector2(0, 60));
        }

        if (!isAlive)
            SoundManager.Instance?.PlaySoundFx(SoundFxType.Fail);
        await Wait.Seconds(LeafFallingDelay, token);
        if (step > 1)
            _stepsEntries[step - 1].Fall();
        await Wait.Seconds(CrocPlayerView.Duration, token);
    }
}
