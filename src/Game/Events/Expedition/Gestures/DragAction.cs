namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>A drag at one moment.</summary>
public readonly record struct DragInfo(
    Vector2 StartPosition, float StartTime, Vector2 PreviousPosition, float LastUpdateDeltaTime, Vector2 CurrentPosition, float CurrentUpdateTime) : IActionTimeInfo
{
    public DragInfo(Vector2 position, float time) : this(position, time, position, 0, position, time)
    {
    }

    public Vector2 LastUpdateDeltaPosition => CurrentPosition - PreviousPosition;

    public DragInfo UpdateData(Vector2 position, float time) => this with
    {
        PreviousPosition = CurrentPosition,
        LastUpdateDeltaTime = time - CurrentUpdateTime,
        CurrentPosition = position,
        CurrentUpdateTime = time,
    };

    public string GetStateDescription() =>
        $"CurrentState: {CurrentPosition}, {CurrentUpdateTime}s.\t Previous state delta: {LastUpdateDeltaPosition}, {LastUpdateDeltaTime}s.\t Start: {StartPosition}, {StartTime}s.";
}

/// <summary>One finger or more, moving together.</summary>
public sealed class DragAction(IDragSettings settings) : IInputAction, IUpdatableAction<DragInfo>
{
    private IDragSettings _settings = settings;
    private GestureState _state = GestureState.Idle;
    private Vector2 _lastRecordedDragPosition;
    private Vector2 _initialDragPosition;
    private double _dragInitializeTime;
    private DragInfo _startedDragInfo;

    public event Action<DragInfo>? Started;

    /// <summary>Raised with every frame, also when the fingers rest.</summary>
    public event Action<DragInfo>? Updated;

    public event Action<DragInfo>? Ended;

    public bool Enabled
    {
        get;
        set
        {
            if (!value)
                TryEndDrag();
            field = value;
        }
    } = true;

    public void UpdateSettings(IDragSettings newSettings) => _settings = newSettings;

    public double GetTimeSinceInitialize() => Stage.Clock.UnscaledTime - _dragInitializeTime;

    public void Tick()
    {
        var touches = Pointer.Touches;
        if (touches.AllTouchesNotAlive())
        {
            TryEndDrag();
            return;
        }

        if (_state == GestureState.Idle)
        {
            InitializeDrag(touches.CenterPosition());
            return;
        }

        _lastRecordedDragPosition += touches.MeanMovement();
        TryUpdateDrag(_lastRecordedDragPosition);
    }

    private void InitializeDrag(Vector2 position)
    {
        _lastRecordedDragPosition = _initialDragPosition = position;
        (_dragInitializeTime, _state) = (Stage.Clock.UnscaledTime, GestureState.Initialized);
    }

    private void TryUpdateDrag(Vector2 position)
    {
        var now = (float)Stage.Clock.UnscaledTime;
        if (_state == GestureState.Started)
        {
            _startedDragInfo = _startedDragInfo.UpdateData(position, now);
            Updated?.Invoke(_startedDragInfo);
            return;
        }

        var distance = _settings.MinDragDistancePixels;
        if (GetTimeSinceInitialize() <= _settings.MinDragTime || Vector2.DistanceSquared(_initialDragPosition, position) < distance * distance)
            return;
        (_startedDragInfo, _state) = (new(position, now), GestureState.Started);
        Started?.Invoke(_startedDragInfo);
    }

    private void TryEndDrag()
    {
        var (wasStarted, last) = (_state == GestureState.Started, _startedDragInfo);
        (_startedDragInfo, _state) = (default, GestureState.Idle);
        if (wasStarted)
            Ended?.Invoke(last);
    }
}
