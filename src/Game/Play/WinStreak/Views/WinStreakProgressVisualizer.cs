/*
 * Shows the default streak as a card with a flame, three numbered steps and a stick leading to
 * each, and animates the newest win. One of the Prepare methods has to run first: it works out
 * which three numbers to show, keeps them in _startingNode and _currentNode, and draws the steps
 * before the newest win as reached. PlayAnimation then uses those two fields to find the stick and
 * step to fill, and its callback tells whether a reward was due. Both stages read the injected
 * IWinStreakService, so injection comes before either.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The default streak: the group of three steps in which the player stands, with the reward on the third.</summary>
public sealed class WinStreakProgressVisualizer : Plate, IWinStreakProgressVisualizer
{
    private const float LineHeight = 98;
    private const float FlameAt = 104;
    private const float StepsApart = 218;

    private readonly WinStreakProgressVisualizerStep[] _steps = [new(), new(), new WinStreakProgressVisualizerStepWithGift()];
    private readonly List<WinStreakProgressVisualizerStick> _sticks = [];
    private readonly GiftDataViewerFactory _giftDataViewerFactory = new();
    private readonly WinStreakProgressBarAnimationConfig _times = new();
    private readonly MaxWinStreakRecordView _maxWinStreakRecordView;
    private IWinStreakService _streak = null!;
    private Sequence? _sequence;
    /// <summary>
    /// Held in a field because both the sequence's last callback and OnCompletedAfterChestOpen
    /// report through it; null when nobody waits for the end.
    /// </summary>
    private Action<bool>? _onComplete;
    private int _startingNode;
    private int _currentNode;

    public WinStreakProgressVisualizer() : base(Moulds.OutlinedCard, "Three steps")
    {
        Size = WinStreakUIModuleSelector.CardSize;
        var title = new Label(Text.Of("WINS_IN_A_ROW"), "Title")
        {
            Dock = Side.TopLeft, Size = new(480, 76), Style = Lettering.Heavy(60) with { Align = TextAlign.Left }, Color = Palette.WarmCaption,
        };
        _maxWinStreakRecordView = new(title);
        foreach (var (index, step) in _steps.Index())
        {
            // The steps land at 322, 540 and 758. The first stick runs from 134 to 292, so it
            // stops 30 short of each centre and its end lies within the step's radius of 52.
            var at = FlameAt + (index + 1) * StepsApart;
            (step.Anchor, step.Offset) = (Side.BottomLeft, new(at, LineHeight));
            _sticks.Add(new(at - StepsApart + 30, at - 30, LineHeight));
        }

        var flame = new Picture("icons/flame") { Anchor = Side.BottomLeft, Offset = new(FlameAt, LineHeight + 14), Size = new(150), Shadow = 6 };
        Content = [title, _maxWinStreakRecordView, .. _sticks, flame, .. _steps];
    }

    /// <summary>Whether this view marks the record where the configuration allows it.</summary>
    public bool IsMaxStreakActive { get; init; } = true;

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    /// <param name="willBeAnimated">The step of the count itself is still drawn empty.</param>
    public void Prepare(int currentWinStreak, bool willBeAnimated, float initialAlpha)
    {
        _giftDataViewerFactory.Enable();
        _maxWinStreakRecordView.SetShown(ShouldMaxStreakShow() && _streak.GetMaxWinStreakRecord() > 0);
        // A period may end right after a win; its count of 0 shows the first group.
        _currentNode = Math.Max(1, currentWinStreak);
        (Alpha, _startingNode) = (initialAlpha, _currentNode - (_currentNode - 1) % _steps.Length);
        // With a count of 5, _startingNode is 5 - 4 % 3 = 4, so the steps read 4, 5 and 6. If the
        // win is still to be animated, reached is 4: step 4 is golden and step 5 stays empty for
        // PlayAnimation. A count of 3 starts at 1, so a multiple of three closes its own group.
        var reached = currentWinStreak - (willBeAnimated ? 1 : 0);
        foreach (var (index, step) in _steps.Index())
        {
            var number = _startingNode + index;
            step.Activate(reached >= number, number, ShouldMaxStreakShow(), _giftDataViewerFactory);
            _sticks[index].Activate(reached >= number);
        }
    }

    public bool ShouldMaxStreakShow() => IsMaxStreakActive && _streak.IsMaxStreakEnabled();

    public void PrepareForWinScreen(IWinScreen winScreen)
    {
        Active = _streak.IsActive();
        if (Active)
            Prepare(_streak.GetCurrentWinStreakCount(), willBeAnimated: true, initialAlpha: 0);
    }

    /// <summary>
    /// Asks for the next win's group but leaves that win unfilled, so 3 wins show steps 4 to 6, all
    /// empty.
    /// </summary>
    public void PrepareForDisplay(int currentWinStreak) => Prepare(currentWinStreak + 1, willBeAnimated: true, initialAlpha: 1);

    public void PrepareAndPlay(int currentWinStreak)
    {
        Prepare(currentWinStreak, willBeAnimated: true, initialAlpha: 0);
        PlayAnimation(null, 0);
    }

    public void PlayAnimation(Action<bool>? onWinStreakSequenceDone, float chestOpenDelay)
    {
        // The callback is still answered, with false, so a caller that waits for it can go on.
        if (!_streak.IsActive())
        {
            onWinStreakSequenceDone?.Invoke(false);
            return;
        }

        // Lies between 0 and 2 and is right only for the count last given to Prepare.
        var index = _currentNode - _startingNode;
        var isRewarded = _streak.CanGetRewardIn(_currentNode);
        var stepStart = _times.FadeInDuration + _times.StepStartTime;
        _onComplete = onWinStreakSequenceDone;
        _sequence?.Kill();
        // The card fades in, then the stick fills, then the step, and the last callback comes once
        // the step's fill time has passed. Each callback is placed from the start of the sequence,
        // so a longer StickFillTime does not push the step back.
        _sequence = new Sequence()
            .Insert(0, this.FadeTo(1, _times.FadeInDuration))
            .InsertCallback(_times.FadeInDuration, () => _sticks[index].PlayClaimAnimation(_times.StickFillTime, _times.StickFillAnimCurve))
            .InsertCallback(stepStart, () => _steps[index].PlayClaimAnimation(_times.StepFillTime, _times.StepFillAnimCurve))
            .InsertCallback(stepStart + _times.StepFillTime, isRewarded ? PlayChestAnimation : () => _onComplete?.Invoke(false))
            .Unscaled().Of(this);
    }

    public void OnCompletedAfterChestOpen() => _onComplete?.Invoke(true);

    public void Deactivate() => _sequence?.Kill();

    public void SetActive(bool isActive) => Active = isActive;

    protected override void OnDestroyed() => _giftDataViewerFactory.Disable();

    private void PlayChestAnimation()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        OnCompletedAfterChestOpen();
    }
}
