/*
 * Draws the streak as nodes joined by sticks and animates one win. ActivateNodes sets the resting
 * picture and PrepareForAnimation the first step as the climb will find it. Both ways of playing
 * share Climb, which fades the bar in, starts a clip and then goes on to the reward or straight to
 * the caller. The clips write the same Fill values as the drawing, so the animator's state matters
 * whenever the bar is redrawn.
 */
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The steps of the calendric streak and the sticks between them.</summary>
public sealed class WinStreakProgressBarView : Element
{
    private const float LineHeight = 142;
    private const float FirstNodeAt = 160;
    private const float NodesApart = 190;
    private const float Margin = 36;
    private const float PauseSeconds = 0.2f;

    private readonly List<WinStreakProgressVisualizerNode> _nodes = [];
    private readonly List<WinStreakProgressVisualizerStick> _sticks = [];
    private readonly WinStreakProgressBarAnimationConfig _animationConfig = new();
    private readonly WinStreakProgressBarRewardView _rewards;
    private readonly BasicWinStreakProgressBarAnimator _animator;
    private IWinStreakService _streak = null!;
    private Sequence? _sequence;

    public WinStreakProgressBarView(WinStreakProgressBarRewardView rewards) : base("Bar")
    {
        (_rewards, Inset) = (rewards, default);
        // Each stick ends 30 before a node and the next starts 30 after it: the first runs from 36
        // to 130, the second from 190 to 320. Stick i thus leads to node i, and one more follows
        // the last node.
        var from = Margin;
        for (var i = 0; i < CalendricWinStreakService.VisibleStepCountOnUI; i++)
        {
            _nodes.Add(new() { Anchor = Side.BottomLeft, Offset = PlaceOf(i) });
            _sticks.Add(new(from, PlaceOf(i).X - 30, LineHeight));
            from = PlaceOf(i).X + 30;
        }

        // The way goes on beyond the last step.
        _sticks.Add(new(from, WinStreakUIModuleSelector.CardSize.X - Margin, LineHeight));
        _animator = new(_sticks, _nodes, _animationConfig);
        Content = [.. _sticks, .. _nodes, _animator.Animator];
    }

    /// <summary>Where a step stands, from the card's lower left corner.</summary>
    public static Vector2 PlaceOf(int index) => new(FirstNodeAt + index * NodesApart, LineHeight);

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    public void ActivateNodes(int currentStreak)
    {
        // This state has no tracks, so no earlier clip writes over the fills set below.
        _animator.Play(BasicWinStreakProgressBarAnimator.EmptyName);
        // Node numbers start at 1, so 0 puts the crown on none of them.
        var record = _streak.IsMaxStreakEnabled() ? _streak.GetMaxWinStreakRecord() : 0;
        foreach (var (index, node) in _nodes.Index())
        {
            // A streak of 5 numbers the nodes from 5 and fills only the first; a streak of 0
            // numbers them from 1 and fills none.
            var number = Math.Max(currentStreak, 1) + index;
            node.Activate(currentStreak >= number, number, isRecord: number == record);
            _sticks[index].Activate(currentStreak >= number);
        }

        // The loop ends one stick earlier, and the way beyond the last node is never filled.
        _sticks[^1].Activate(false);
    }

    /// <summary>
    /// The streak here includes the win, whereas PlayAnimation takes the count before it. A 1 here
    /// goes with a 0 there: the first node starts empty and First_Step fills it. For longer streaks
    /// the first node starts full and Second_Step fills the next.
    /// </summary>
    public void PrepareForAnimation(int streak) =>
        _animator.Play(streak == 1 ? BasicWinStreakProgressBarAnimator.EmptyIdleName : BasicWinStreakProgressBarAnimator.StepOneIdleName);

    /// <param name="currentStreak">The count before the win.</param>
    public void PlayAnimation(Action<bool>? onComplete, int currentStreak, Element canvasGroup) =>
        Climb(currentStreak, canvasGroup, () => _rewards.PlayRewardAnimation(onComplete));

    public void PlayAnimationWithoutReward(Action<bool>? onComplete, int currentStreak, Element canvasGroup) =>
        Climb(currentStreak, canvasGroup, () => onComplete?.Invoke(false));

    public void Stop() => _sequence?.Kill();

    private void Climb(int currentStreak, Element canvasGroup, Action then)
    {
        // With the default times the clip starts at 0.2 + 0.2 = 0.4 seconds and the follow-up
        // comes at 0.4 + 0.4 + 0.4 = 1.2, when the node is full.
        var start = _animationConfig.FadeInDuration + PauseSeconds;
        // An earlier climb must not go on to call its own follow-up.
        Stop();
        _sequence = new Sequence()
            .Insert(0, canvasGroup.FadeTo(1, _animationConfig.FadeInDuration))
            .InsertCallback(start, () => _animator.Play(BasicWinStreakProgressBarAnimator.StepNames[currentStreak == 0 ? 0 : 1]))
            .InsertCallback(start + _animationConfig.StepStartTime + _animationConfig.StepFillTime, then)
            .Unscaled().Of(this);
    }
}

/// <summary>The states of the bar: at rest, or filling the stick and the node of one step.</summary>
public sealed class BasicWinStreakProgressBarAnimator
{
    /// <summary>Leaves the steps as they were drawn.</summary>
    public const string EmptyName = "Empty";

    public const string EmptyIdleName = "Idle_00";
    public const string StepOneIdleName = "Idle_01";

    public BasicWinStreakProgressBarAnimator(
        IReadOnlyList<WinStreakProgressVisualizerStick> sticks, IReadOnlyList<WinStreakProgressVisualizerNode> nodes, WinStreakProgressBarAnimationConfig times)
    {
        Animator.Add(new(EmptyName, 0)).Add(Idle(EmptyIdleName, 0)).Add(Idle(StepOneIdleName, 1));
        var length = times.StepStartTime + times.StepFillTime;
        // The position of a name in StepNames is also the index of the stick and node that its
        // clip fills, so the order of that list matters.
        foreach (var (index, name) in StepNames.Index())
        {
            // The linear tracks give the part of the time that has passed, and the configured
            // curves turn it into a fill. By default the stick is full at 0.4 seconds, just as its
            // node starts; the node swells to 1.2 at 0.64 and settles at 1 at 0.8.
            Animator.Add(new Clip(name, length)
                .Track("", Curve.Linear(0, 0, times.StickFillTime, 1), (_, part) => sticks[index].Fill = times.StickFillAnimCurve.Evaluate(part))
                .Track("", Curve.Linear(times.StepStartTime, 0, length, 1), (_, part) => nodes[index].Fill = times.StepFillAnimCurve.Evaluate(part)));
        }

        // A single key and no length hold one fixed fill. Only the first stick and node are
        // touched; the others stay as drawn.
        Clip Idle(string name, float firstFill) => new Clip(name, 0).Track("", new(new CurveKey(0, firstFill)), (_, fill) => sticks[0].Fill = nodes[0].Fill = fill);
    }

    public static IReadOnlyList<string> StepNames { get; } = ["First_Step", "Second_Step", "Third_Step", "Fourth_Step"];

    public Animator Animator { get; } = new();

    public void Play(string state) => Animator.Play(state);
}
