/*
 * Turns touches or wheel steps into the events of one pinch. Each Tick follows the wheel while any
 * of its distance is left, and otherwise the fingers. Both go from Idle to Initialized in one
 * frame, and to Started in a later one, once TryUpdatePinch finds the time and distance limits
 * passed; TryEndPinch leads back to Idle. A single PinchInfo serves the whole pinch and is changed
 * in place, so a listener that needs older values must copy them.
 */
namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>A pinch; its action keeps it current. Values count how far the fingers have parted since the start.</summary>
public sealed class PinchInfo(float value, Vector2 position, float time) : IActionTimeInfo
{
    public float StartValue { get; } = value;

    public Vector2 StartPosition { get; } = position;

    public float StartTime { get; } = time;

    public float PreviousValue { get; private set; } = value;

    public Vector2 PreviousPosition { get; private set; } = position;

    public float LastUpdateDeltaTime { get; private set; }

    public float CurrentValue { get; private set; } = value;

    /// <summary>The middle of the fingers.</summary>
    public Vector2 CurrentPosition { get; private set; } = position;

    public float CurrentUpdateTime { get; private set; } = time;

    public float LastUpdateDeltaValue => CurrentValue - PreviousValue;

    public Vector2 LastUpdateDeltaPosition => CurrentPosition - PreviousPosition;

    /// <summary>
    /// The current values become the previous ones before they are overwritten. With value 5 at
    /// 1.0s, an update to 8 at 1.5s leaves a delta of 3 over 0.5s.
    /// </summary>
    public void UpdateData(float newValue, Vector2 newPosition, float now)
    {
        (PreviousValue, PreviousPosition, LastUpdateDeltaTime) = (CurrentValue, CurrentPosition, now - CurrentUpdateTime);
        (CurrentValue, CurrentPosition, CurrentUpdateTime) = (newValue, newPosition, now);
    }

    public string GetStateDescription() =>
        $"CurrentState: {CurrentValue}, {CurrentPosition}, {CurrentUpdateTime}s.\t "
        + $"Previous state delta: {LastUpdateDeltaValue}, {LastUpdateDeltaPosition}, {LastUpdateDeltaTime}s.\t "
        + $"Start: {StartValue}, {StartPosition}, {StartTime}s.";
}

/// <summary>Two fingers or more that part or close. The mouse wheel counts as such a pair: forwards they part.</summary>
public sealed class PinchAction(IPinchSettings settings) : IInputAction, IUpdatableAction<PinchInfo>
{
    private const int MIN_TOUCHES_AMOUNT = 2;

    /// <summary>A step of the wheel comes all at once. It is spread over some frames, each of which takes this part of the rest.</summary>
    private const float WheelShare = 0.3f;

    private IPinchSettings _settings = settings;
    private GestureState _state = GestureState.Idle;
    private double _pinchInitializeTime;
    /// <summary>
    /// Sum of the changes since the pinch was initialized, used only for the distance limit.
    /// Parting and closing cancel each other out in it.
    /// </summary>
    private float _overallPinchValue;
    private Vector2 _lastRecordedPinchPosition;
    private PinchInfo? _startedActionInfo;
    /// <summary>
    /// What the wheel has yet to hand out, in pixels and signed by direction. Tick stays with the
    /// wheel until this is exactly zero.
    /// </summary>
    private float _wheelDistance;

    public event Action<PinchInfo>? Started;

    public event Action<PinchInfo>? Updated;

    public event Action<PinchInfo>? Ended;

    public bool Enabled
    {
        get;
        set
        {
            // Ends a running pinch first, so that its listeners still receive Ended.
            if (!value)
                TryEndPinch();
            field = value;
        }
    } = true;

    public void UpdateSettings(IPinchSettings newSettings) => _settings = newSettings;

    public double GetTimeSinceInitialize() => Stage.Clock.UnscaledTime - _pinchInitializeTime;

    public void Tick()
    {
        _wheelDistance += Pointer.WheelSteps * _settings.PixelsDeltaPerWheelScroll;
        if (_wheelDistance != 0)
            HandleWheel();
        else
            HandleTouches(Pointer.Touches);
    }

    private void HandleWheel()
    {
        if (_state == GestureState.Idle)
        {
            InitializePinch(Pointer.Position);
            return;
        }

        // What makes a pinch of it counts for nothing, so it must not come off the way.
        if (_state == GestureState.Initialized)
        {
            // One pixel beyond the limit, in the wheel's direction: with a limit of 10 and -70 to
            // go, this passes -11. If MinPinchTime has not gone by yet, the same happens again
            // next frame.
            TryUpdatePinch(MathF.CopySign(_settings.MinPinchValuePixels + 1, _wheelDistance), Pointer.Position);
            return;
        }

        // From 70 the first frame takes 21 and leaves 49, the next takes 14.7 and leaves 34.3.
        // Below 1 the whole rest goes at once, because shares alone would keep the distance from
        // reaching zero soon; after that Tick turns to the fingers, and without any the pinch
        // ends.
        var part = MathF.Abs(_wheelDistance) < 1 ? _wheelDistance : _wheelDistance * WheelShare;
        _wheelDistance -= part;
        TryUpdatePinch(part, Pointer.Position);
    }

    private void HandleTouches(IReadOnlyList<Touch> touches)
    {
        if (touches.Count < MIN_TOUCHES_AMOUNT || touches.AllTouchesNotAlive())
        {
            TryEndPinch();
            return;
        }

        if (_state == GestureState.Idle)
        {
            InitializePinch(touches.CenterPosition());
            return;
        }

        // The middle is carried along by the mean movement instead of being measured anew, so it
        // does not jump when a finger joins or leaves.
        var (value, movement) = CalculateUpdateDelta(_lastRecordedPinchPosition, touches);
        _lastRecordedPinchPosition += movement;
        TryUpdatePinch(value, _lastRecordedPinchPosition);
    }

    /// <summary>How much farther the moving fingers are from the middle than before.</summary>
    private static (float Value, Vector2 Movement) CalculateUpdateDelta(Vector2 anchor, IReadOnlyList<Touch> touches)
    {
        var movement = touches.MeanMovement();
        var moved = anchor + movement;
        var sum = 0f;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (touch.Phase == TouchPhase.Moved)
                sum += Vector2.Distance(moved, touch.Position) - Vector2.Distance(anchor, touch.Position - touch.Delta);
        }

        // Scales the sum to a pair of fingers. If fingers at 0 and 100 move to -10 and 110, the
        // middle stays at 50, each distance grows from 50 to 60, and the result is 20, just what
        // their gap has gained. The caller ensures at least two touches, so the count is not zero.
        return (2f / touches.Count * sum, movement);
    }

    private void InitializePinch(Vector2 position)
    {
        _lastRecordedPinchPosition = position;
        (_overallPinchValue, _pinchInitializeTime, _state) = (0, Stage.Clock.UnscaledTime, GestureState.Initialized);
    }

    private void TryUpdatePinch(float value, Vector2 position)
    {
        _overallPinchValue += value;
        var now = (float)Stage.Clock.UnscaledTime;
        if (_startedActionInfo != null)
        {
            _startedActionInfo.UpdateData(_startedActionInfo.CurrentValue + value, position, now);
            Updated?.Invoke(_startedActionInfo);
        }
        else if (GetTimeSinceInitialize() > _settings.MinPinchTime && MathF.Abs(_overallPinchValue) > _settings.MinPinchValuePixels)
        {
            (_startedActionInfo, _state) = (new(0, position, now), GestureState.Started);
            // The pinch starts at value 0; the change that crossed the limit is not included in
            // it.
            Started?.Invoke(_startedActionInfo);
        }
    }

    private void TryEndPinch()
    {
        // The state is cleared before Ended is raised, so a listener that disables the action
        // finds no pinch left and does not cause a second Ended. Any wheel distance still left is
        // dropped too.
        var last = _startedActionInfo;
        (_startedActionInfo, _state, _wheelDistance) = (null, GestureState.Idle, 0);
        if (last != null)
            Ended?.Invoke(last);
    }
}
