using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Hands;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Shows the lessons of a tutorial over the board: a light on what each speaks of, and a sheet that explains it.</summary>
internal sealed class LessonView : Component, ILateUpdate
{
    private const float Gap = 64;

    // The button of a card hangs over its lower edge.
    private const float CardFoot = 84;
    private const float LightMargin = 14;
    private const float SecondsToDarken = 0.2f;

    // Long enough for a shooter on its way back to land in the holder.
    private const float SecondsToSettle = 0.6f;

    // The board is held by then, and all that was on its way has arrived.
    private const float SecondsToRest = 2;

    // Players who tap on quickly may hit the dark beside a card, or the next shooter, before having seen that there is something to read.
    private const float SecondsToNotice = 1.2f;
    private const float SecondsToRead = 2.5f;

    // Two lines, and no more than fits between the second row of the queue and the booster bar.
    private const float BubbleHeight = 200;

    // What goes with the next shooter stands on the holder, which is empty before the first one has been sent.
    private const float BubbleHeightOnHolder = 170;

    // A bubble leaves room for the hand between itself and what it speaks of.
    private const float HandRoom = 170;

    private readonly TutorialHand _hand = new();
    private readonly Subscriptions _boosters = new();
    private TutorialTargets _targets = null!;
    private TaskCompletionSource _read = new();
    private TaskCompletionSource _gone = new();
    private Lesson? _lesson;
    private Element? _sheet;
    private float _seconds;
    private bool _isPausing;
    private bool _isLingering;
    private bool _hasSeenTarget;
    private Vector2 _followedIn;

    public LessonView()
    {
        Light.Clicked += OnTappedBeside;
        _boosters.On(SignalBus.Get<VedevIvuveBoosterActivatedSignal>(), _ => OnTapped());
    }

    public Spotlight Light { get; } = new();

    public Element Hand => _hand;

    [Inject]
    public void Construct(TutorialTargets targets) => _targets = targets;

    public void Show(Lesson lesson)
    {
        (_lesson, _read, _gone, _seconds, _isLingering, _hasSeenTarget) = (lesson, new(), new(), 0, false, false);
        _sheet?.Destroy();
        _sheet = lesson.Until == LessonEnd.Read
            ? new LessonCard(lesson, OnTapped)
            : new TutorialBubble(Text.Of(lesson.Text)) { Size = new(860, lesson.Until == LessonEnd.PlayedOn ? BubbleHeightOnHolder : BubbleHeight) };
        Owner.Add(_sheet);
        // Players who use the booster at once have read enough.
        Light.IsOpen = lesson.Until != LessonEnd.Read || Enum.TryParse<BoosterType>(lesson.Target, out _);
        Light.CatchesTaps = lesson.Until != LessonEnd.PlayedOn;
        Light.ShowNext();
        Tweens.Kill(Light);
        // While a lesson waits for a move the board goes on, and stays lit.
        Tween.To(Light.Darkness, lesson.Until == LessonEnd.Read ? Palette.Dim.A : 0, SecondsToDarken, darkness => Light.Darkness = darkness).Unscaled().Of(Light);
        Pause(false);
        _hand.Active = lesson.Until == LessonEnd.Placed;
        _hand.SiblingIndex = Owner.Children.Count - 1;
        Follow();
        _sheet.PopIn();
    }

    /// <summary>Ends with the player's tap.</summary>
    public Task WhenRead() => _read.Task;

    /// <summary>Ends when what the player may play on with has gone by itself: a firework is never placed.</summary>
    public Task WhenGone() => _gone.Task;

    /// <summary>What goes with the next shooter stays until it could be read, and doesn't hold the player up.</summary>
    public Task WhenSeen()
    {
        if (_lesson!.Until != LessonEnd.PlayedOn || _seconds >= SecondsToRead)
            return Task.CompletedTask;
        _isLingering = true;
        return _read.Task;
    }

    /// <summary>Shooters move up and the window changes its size; the light stays on them.</summary>
    public void LateUpdate()
    {
        if (_lesson == null)
            return;
        _seconds += Stage.Clock.UnscaledDelta;
        if (_isLingering && _seconds >= SecondsToRead)
            OnTapped();
        Pause(_lesson.Until == LessonEnd.Read && _seconds > SecondsToSettle);
        if (!_isPausing || _seconds < SecondsToRest || _followedIn != Display.Size)
            Follow();
        _hasSeenTarget |= Light.Place != null;
        if (_hasSeenTarget && Light.Place == null && _lesson.Until == LessonEnd.PlayedOn)
            _gone.TrySetResult();
    }

    protected override void OnDestroy()
    {
        _boosters.Clear();
        Pause(false);
    }

    private void OnTapped() => _read.TrySetResult();

    private void OnTappedBeside()
    {
        if (_seconds >= MathF.Max(SecondsToNotice, _lesson!.SecondsToRead))
            OnTapped();
    }

    private void Follow()
    {
        _followedIn = Display.Size;
        var place = _targets.Find(_lesson!.Target)?.Grow(LightMargin);
        var other = _targets.Find(_lesson.OtherTarget)?.Grow(LightMargin);
        (Light.Place, Light.OtherPlace, Light.Slant) = (place, other, _targets.FindSlant(_lesson.Target));
        var (top, bottom) = (Display.Size.Y / 2, -Display.Size.Y / 2);
        var height = _sheet!.Size.Y;
        var foot = _sheet is LessonCard ? CardFoot : 0;
        _sheet.Offset = place switch
        {
            // A shooter may have landed where the bubble stands.
            _ when _isLingering => _sheet.Offset,
            _ when _lesson.Until == LessonEnd.PlayedOn => new(0, _targets.Find("Holder")?.Center.Y ?? 0),
            null => Vector2.Zero,
            // Above the front row it would cover the holder and the counter.
            { } light when _sheet is TutorialBubble => new(0, MathF.Max(light.Bottom - HandRoom - height / 2, _targets.Floor + height / 2)),
            { } light when other?.Top < light.Bottom || (other == null && top - light.Top > light.Bottom - bottom) =>
                new(0, MathF.Min(light.Top + Gap + foot + height / 2, top - height / 2 - 3 * Gap)),
            { } light => new(0, MathF.Max(light.Bottom - 2 * Gap - height / 2, bottom + height / 2 + foot + Gap)),
        };
        // From the holder it would point at whoever stands in front; there the light alone shows what is meant.
        var isBehindOthers = _lesson.Until == LessonEnd.PlayedOn && place?.Top < _targets.Find("Shooter")?.Center.Y;
        (_sheet as TutorialBubble)?.PointAt(isBehindOthers ? null : place);
        if (place is { } lit)
            _hand.Offset = lit.Center;
    }

    private void Pause(bool isPausing)
    {
        if (_isPausing == isPausing)
            return;
        _isPausing = isPausing;
        if (isPausing)
            SignalBus.Get<VedevIvuvePauseMovementSignal>().Invoke();
        else
            SignalBus.Get<VedevIvuveResumeMovementSignal>().Invoke();
    }
}
