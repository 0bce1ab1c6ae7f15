namespace Oravine.Game.Interface.Widgets;

/// <summary>A map: one finger moves it, two fingers or the wheel make it larger and smaller around their place.</summary>
public sealed class PinchableScrollRect : ScrollArea
{
    private const float WheelStep = 1.2f;
    private const float Rests = 0.001f;

    private float _currentZoom = 1;
    private float _startPinchDist;
    private float _startPinchZoom;
    private bool _isTouchedByTwo;
    private bool _blockPan;
    private bool _isMeasured;

    public PinchableScrollRect(string name = "Map") : base(name: name) => (IsHorizontal, IsVertical, CentresSmallContent) = (true, true, true);

    public event Action? OnZoomChanged;

    /// <summary>Never less than what fills the window.</summary>
    public float MinZoom { get; set; }

    public float MaxZoom { get; set; } = 0.8f;

    /// <summary>The part of the way to a new zoom that is made in a second.</summary>
    public float ZoomLerpSpeed { get; set; } = 10;

    /// <summary>Whether the zoom is still changing.</summary>
    public bool IsPinching { get; private set; }

    /// <param name="lerp">Whether the map goes there smoothly.</param>
    public void SetScale(float scale, bool lerp)
    {
        _currentZoom = scale;
        if (!lerp && Scrolled is { } map)
            map.Scale = new(scale);
    }

    public void MaxZoomOut(bool lerp) => SetScale(MinZoom, lerp);

    public override void OnDrag(PointerEvent e)
    {
        if (!_blockPan)
            base.OnDrag(e);
    }

    public override void OnWheel(PointerEvent e)
    {
        if (!Enabled || Scrolled is not { } map)
            return;
        TurnAround(map, e.WorldPosition);
        _currentZoom = Limit(_currentZoom * MathF.Pow(WheelStep, e.Steps));
    }

    protected override void Advance(float seconds)
    {
        if (Scrolled is not { } map)
            return;
        if (!_isMeasured && map.Rect is { Width: > 0, Height: > 0 } land)
        {
            _isMeasured = true;
            MinZoom = MathF.Max(MinZoom, MathF.Max(Rect.Width / land.Width, Rect.Height / land.Height));
        }

        if (Enabled)
            FollowFingers(map);
        if (!_blockPan)
            base.Advance(seconds);
        ApproachZoom(map, seconds);
    }

    private void FollowFingers(Element map)
    {
        Span<Vector2> fingers = stackalloc Vector2[2];
        var count = 0;
        foreach (var touch in Pointer.Touches)
        {
            if (touch.Phase == TouchPhase.Ended)
                continue;
            if (count < 2)
                fingers[count] = touch.Position - Display.Size / 2;
            count++;
        }

        // The finger that is lifted last must not tear the map away.
        _blockPan &= count > 0;
        if (count != 2)
        {
            _isTouchedByTwo = false;
            return;
        }

        var distance = Vector2.Distance(fingers[0], fingers[1]);
        if (!_isTouchedByTwo)
        {
            var middle = (fingers[0] + fingers[1]) / 2;
            if (!Contains(middle) || distance <= 0)
                return;
            (_isTouchedByTwo, _blockPan, _startPinchDist, _startPinchZoom) = (true, true, distance, _currentZoom);
            StopMovement();
            TurnAround(map, middle);
        }

        _currentZoom = Limit(_startPinchZoom * distance / _startPinchDist);
    }

    private void ApproachZoom(Element map, float seconds)
    {
        var zoom = map.Scale.X;
        var wasPinching = IsPinching;
        IsPinching = MathF.Abs(zoom - _currentZoom) > Rests;
        if (!IsPinching && !wasPinching)
            return;
        if (IsPinching)
        {
            map.Scale = new(zoom + (_currentZoom - zoom) * Math.Clamp(ZoomLerpSpeed * seconds, 0, 1));
            MoveTo(map.Offset + Back(map));
        }

        OnZoomChanged?.Invoke();
    }

    // Too small a map for the window may have a lower limit above the upper one; then the upper one holds.
    private float Limit(float zoom) => MathF.Min(MathF.Max(zoom, MinZoom), MaxZoom);

    private static void TurnAround(Element map, Vector2 place)
    {
        var (local, rect) = (map.ToLocal(new(place, map.WorldPosition.Z)), map.Rect);
        if (rect.Width > 0 && rect.Height > 0)
            map.MovePivot(new((local.X - rect.X) / rect.Width, (local.Y - rect.Y) / rect.Height));
    }
}
