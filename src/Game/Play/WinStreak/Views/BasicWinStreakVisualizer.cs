/*
 * Draws the streak as a card, either at rest through PrepareForDisplay or as a sequence on the win
 * screen. For the sequence PrepareForWinScreen must come first: it notes whether the streak is
 * active, the count and the reward, and lays out the bar as it stood before the win. PlayAnimation
 * then works from these notes without asking the service again, and reports through its callback.
 * The info button on the card opens the pop-up that explains the streak.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The calendric streak: a bar of four steps from the last win on, with their rewards above and the event's timer.</summary>
public sealed class BasicWinStreakVisualizer : Plate, IWinStreakProgressVisualizer
{
    /// <summary>
    /// Handed to RewardView in the constructor; PlayAnimation fills in this same object before the
    /// bar starts.
    /// </summary>
    private readonly WinStreakRewardAnimationParams _rewardAnimationParams = new();
    private readonly WinStreakProgressBarView _progressBarView;
    private readonly MaxWinStreakRecordView _calendricMaxWinStreakRecordView = new(null);
    private readonly CalendricWinStreakTimer _calendricWinStreakTimer = new() { Anchor = Side.BottomRight, Offset = new(-142, 48), Scale = new(0.85f) };
    private readonly BasicWinStreakInfoButton _infoButton = new();
    private IWinStreakService _winStreakService = null!;
    private IGameStateManager _game = null!;
    private bool _isWinStreakActive;
    private int _currentWinStreak;
    private WinStreakQuestReward? _winStreakQuestReward;

    public BasicWinStreakVisualizer() : base(Moulds.OutlinedCard, "Streak bar")
    {
        Size = WinStreakUIModuleSelector.CardSize + new Vector2(0, 20);
        // Created before the bar, which takes it in its constructor.
        RewardView = new(_rewardAnimationParams);
        _progressBarView = new(RewardView);
        _calendricMaxWinStreakRecordView.At(Side.BottomLeft, 44, 20);
        Content = [_progressBarView, RewardView, _calendricMaxWinStreakRecordView, _calendricWinStreakTimer, _infoButton.Button.At(Side.TopRight, 24, 36)];
    }

    public WinStreakProgressBarRewardView RewardView { get; }

    /// <summary>Whether this view names the record where the event allows it.</summary>
    public bool IsMaxWinStreakActive { get; init; } = true;

    /// <summary>Off where the view stands in the pop-up to which that button leads.</summary>
    public bool HasInfoButton { get; set; } = true;

    [Inject]
    public void Inject(IWinStreakService streak, IGameStateManager game) => (_winStreakService, _game) = (streak, game);

    public void PrepareForWinScreen(IWinScreen winScreen)
    {
        Active = _isWinStreakActive = _winStreakService.IsActive();
        if (!Active)
            return;
        _currentWinStreak = _winStreakService.GetCurrentWinStreakCount();
        // Null when this count earns nothing, which makes PlayAnimation choose the sequence
        // without a reward.
        _winStreakService.TryGetCurrentReward(out _winStreakQuestReward);
        // One win less, so that the animation has the step to the new count still to show.
        PrepareForDisplay(_currentWinStreak - 1);
        _progressBarView.PrepareForAnimation(_currentWinStreak);
        // Has to follow PrepareForDisplay, which sets the alpha to 1.
        Alpha = 0;
    }

    public void PrepareForDisplay(int currentWinStreak)
    {
        if (_winStreakService.GetTimerKind() == WinStreakTimerKind.Calendric)
            _calendricWinStreakTimer.Activate();
        else
            _calendricWinStreakTimer.Deactivate();
        _infoButton.Button.Active = HasInfoButton && _game.GameState != GameState.NORMALSEQUENCE;
        // The view, the event and the player each have a say: a record of 0 stays hidden even
        // where both others allow it.
        _calendricMaxWinStreakRecordView.SetShown(
            IsMaxWinStreakActive && _winStreakService.IsMaxStreakEnabled() && _winStreakService.GetMaxWinStreakRecord() > 0);
        RewardView.ActivateRewardSteps(currentWinStreak);
        _progressBarView.ActivateNodes(currentWinStreak);
        Alpha = 1;
    }

    public void PlayAnimation(Action<bool>? onWinStreakSequenceDone, float chestOpenDelay)
    {
        if (!_isWinStreakActive)
        {
            // The callback runs even with nothing to play, so a caller that waits for it can go
            // on.
            onWinStreakSequenceDone?.Invoke(false);
            return;
        }

        // The place of the new win on a bar that still shows the state before it. At win 1 the
        // visible steps are 1 to 4 and the win is the first; at win 5 they are 4 to 7 and the win
        // is the second.
        _rewardAnimationParams.Step = _currentWinStreak == 1 ? 1 : 2;
        if (_winStreakQuestReward == null)
        {
            _progressBarView.PlayAnimationWithoutReward(onWinStreakSequenceDone, _currentWinStreak - 1, this);
            return;
        }

        // Set before the bar starts, since the reward view holds these parameters and isn't handed
        // the reward in the call.
        _rewardAnimationParams.Reward = _winStreakQuestReward;
        _progressBarView.PlayAnimation(onWinStreakSequenceDone, _currentWinStreak - 1, this);
    }

    public void Deactivate() => SetActive(false);

    public void SetActive(bool isActive)
    {
        // Hiding also stops the bar and the reward view, while showing starts nothing: the Prepare
        // methods lay out the content.
        if (!isActive)
        {
            _progressBarView.Stop();
            RewardView.Deactivate();
        }

        Active = isActive;
    }
}

/// <summary>Leads from a view of the streak to the pop-up that explains it.</summary>
public sealed class BasicWinStreakInfoButton : Component
{
    private WinStreakStats _stats = null!;

    /// <summary>
    /// Attaches the component to the button it creates, so a view has only Button to place.
    /// </summary>
    public BasicWinStreakInfoButton() => (Button = SmallButton.WithIcon("icons/about", OnClick, Tone.Blue)).Add(this);

    public SmallButton Button { get; }

    [Inject]
    public void Inject(WinStreakStats stats) => _stats = stats;

    public void OnClick()
    {
        // Needs a UIContainer to exist by the time of the click.
        UIContainer.Instance!.ScreenManager.OpenScreen(WinStreakInfoPopUp.Name);
        _stats.OnLobbyButtonDown();
        LiveEventAnalyticsService.Instance.SendFortunePathInfoClickStat();
    }
}
