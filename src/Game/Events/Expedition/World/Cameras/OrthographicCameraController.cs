using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>
/// Moves the camera of a chapter; nobody else does. Its view never leaves the hard limits. Into the soft margin it goes
/// ever more slowly, and glides back as soon as nobody holds it.
/// </summary>
public sealed class OrthographicCameraController : IOrthographicCameraController
{
    private const float SamePlaceSquared = 1e-10f;
    private const float SameSize = 0.002f;

    private readonly Camera _camera;
    private readonly RectBoundsResolver _boundsResolver;
    private readonly CameraSizeBoundsResolver _sizeResolver;
    private readonly OrthographicCameraSettings _settings;
    private bool _isLocked;
    private Tween? _autoMovementTween;

    public OrthographicCameraController(
        Camera camera, RectBoundsResolver boundsResolver, CameraSizeBoundsResolver sizeResolver, OrthographicCameraSettings settings)
    {
        (_camera, _boundsResolver, _sizeResolver, _settings) = (camera, boundsResolver, sizeResolver, settings);
        InitialCameraOrthographicSize = CurrentOrthographicSize;
        UpdateStateValuesWith(GetCameraViewportWorldRect);
    }

    public float InitialCameraOrthographicSize { get; }

    public Rect CameraRect { get; private set; }

    public float CameraSize => CameraRect.Height / 2;

    public Vector2 SoftBoundsEscape { get; private set; }

    public float SoftBoundsEscapeNormalizeed { get; private set; }

    public float CameraSizeEscape { get; private set; }

    public float CameraSizeEscapeNormalized { get; private set; }

    /// <summary>0 when the camera is gone.</summary>
    public float CurrentOrthographicSize => _camera.Exists() ? _camera.Height / 2 : 0;

    /// <summary>What the camera shows of the world now.</summary>
    public Rect GetCameraViewportWorldRect
    {
        get
        {
            Vector3 low = default, high = default;
            try
            {
                low = _camera.ViewportToWorld(new(0, 0, _camera.Near));
                high = _camera.ViewportToWorld(new(1, 1, _camera.Near));
            }
            catch (Exception error) when (ExpeditionHandledErrorLogger.IsHandledViewportWorldRectError)
            {
                ExpeditionHandledErrorLogger.TrackViewportWorldRectError(_camera, error);
            }

            return Rect.Between(low.X, low.Y, high.X, high.Y);
        }
    }

    /// <summary>Somebody holds the camera, so it doesn't move by itself.</summary>
    public bool IsLocked
    {
        get => _isLocked;
        set
        {
            if (_isLocked == value || !_camera.Exists())
                return;
            _isLocked = value;
            if (value)
                StopAutoMovement();
            else
                _autoMovementTween = PerformSoftZonePositionRecovery();
        }
    }

    public void AddPanPixels(Vector2 pixelsPan)
    {
        if (_camera.Exists())
            AddPanWorld(pixelsPan / Display.Size * GetCameraViewportWorldRect.Size);
    }

    public void AddPanWorld(Vector2 worldPan)
    {
        var current = GetCameraViewportWorldRect;
        MoveCameraWithSoftBounds(current, current with { X = current.X + worldPan.X, Y = current.Y + worldPan.Y });
    }

    /// <summary>Zooms about a point of the display: out by a positive amount, in by a negative one.</summary>
    public void AddPinchPixels(Vector2 pinchPositionPixels, float pinchValuePixels)
    {
        var current = GetCameraViewportWorldRect;
        var multiplier = (Display.Size.X + pinchValuePixels) / Display.Size.X;
        MoveCameraWithSoftBounds(current, ResizeCameraRect(current, multiplier, pinchPositionPixels / Display.Size));
    }

    public void MoveToTarget(Vector2 targetPosition, float targetOrthographicSize)
    {
        if (!_camera.Exists())
            return;
        _camera.Height = targetOrthographicSize * 2;
        AddPanWorld(targetPosition - GetCameraViewportWorldRect.Center);
    }

    /// <summary>None when the camera is there already.</summary>
    public Tween? MoveToTarget(Vector2 targetPosition, float targetOrthographicSize, float duration, Ease ease)
    {
        StopAutoMovement();
        var current = GetCameraViewportWorldRect;
        var (center, size) = (current.Center, current.Height / 2);
        if (Vector2.DistanceSquared(center, targetPosition) < SamePlaceSquared && MathF.Abs(targetOrthographicSize - size) < SameSize)
            return null;

        var last = center;
        return Tween.To(0f, 1f, duration, value =>
        {
            if (!_camera.Exists())
                return;
            var part = Math.Clamp(value, 0, 1);
            _camera.Height = 2 * float.Lerp(size, targetOrthographicSize, part);
            var place = Vector2.Lerp(center, targetPosition, part);
            AddPanWorld(place - last);
            last = place;
        }).Ease(ease).Of(_camera);
    }

    /// <summary>Ends when the camera has arrived, or something else moves it.</summary>
    public Task MoveToTargetAsync(Vector2 targetPosition, float targetOrthographicSize, float duration, Ease ease)
    {
        _autoMovementTween = MoveToTarget(targetPosition, targetOrthographicSize, duration, ease);
        return _autoMovementTween?.Finished() ?? Task.CompletedTask;
    }

    public void StopAutoMovement()
    {
        var stopped = _autoMovementTween;
        _autoMovementTween = null;
        stopped?.Kill();
    }

    public void Kill() => StopAutoMovement();

    /// <summary>Shows a part of the world, whatever the limits say.</summary>
    public void SetCameraRect(Rect rect)
    {
        _camera.Height = rect.Height;
        _camera.Owner.WorldPosition = new(rect.Center, _camera.Owner.WorldPosition.Z);
    }

    private Tween? PerformSoftZonePositionRecovery()
    {
        var bounded = _boundsResolver.ResolveRectBySoftBounds(GetCameraViewportWorldRect);
        var size = _sizeResolver.ResolveSizeBySoftBounds(bounded.BoundedRect.Height / 2);
        var duration = float.Lerp(_settings.MinRecoveryTime, _settings.MaxRecoveryTime, bounded.BoundsEscapeNormalized);
        return MoveToTarget(bounded.BoundedRect.Center, size, duration, _settings.RecoveryEase);
    }

    private void MoveCameraWithSoftBounds(Rect initialRect, Rect targetRect)
    {
        SetCameraRect(EaseBoundsEscape(initialRect, _boundsResolver.ResolveRectByHardBounds(targetRect)));
        UpdateStateValuesWith(GetCameraViewportWorldRect);
    }

    /// <summary>Lets the view out of the soft limits only a part of the way.</summary>
    private Rect EaseBoundsEscape(Rect initialRect, Rect targetRect)
    {
        var from = _boundsResolver.ResolveRectBySoftBounds(initialRect).BoundsEscapeNormalized;
        var (bounded, to, escape) = _boundsResolver.ResolveRectBySoftBounds(targetRect);
        if (from >= to)
            return targetRect;
        var eased = escape * (Resist(from, to) / to);

        // The bounded view is smaller where the soft limits can't hold all of it.
        return Rect.Around(bounded.Center + eased, targetRect.Size);
    }

    private Rect ResizeCameraRect(Rect current, float multiplier, Vector2 pivot)
    {
        var wanted = _sizeResolver.ResolveSizeByHardBounds(current.Height * multiplier / 2);
        var height = 2 * EaseCameraSizeEscape(current.Height / 2, wanted);
        var size = new Vector2(current.Width * height / current.Height, height);
        var corner = new Vector2(current.X, current.Y) + pivot * (current.Size - size);
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    private float EaseCameraSizeEscape(float initialCameraSize, float targetCameraSize)
    {
        var from = _sizeResolver.GetNormalizedSizeEscape(initialCameraSize, out _);
        var to = _sizeResolver.GetNormalizedSizeEscape(targetCameraSize, out var escape);
        return from < to ? targetCameraSize - escape + escape * Resist(from, to) / to : targetCameraSize;
    }

    private float Resist(float from, float to) => Math.Clamp(from + (to - from) * (1 - _settings.SoftZoneEase.Evaluate(from)), 0, 1);

    private void UpdateStateValuesWith(Rect rect)
    {
        CameraRect = rect;
        (_, SoftBoundsEscapeNormalizeed, SoftBoundsEscape) = _boundsResolver.ResolveRectBySoftBounds(rect);
        CameraSizeEscapeNormalized = _sizeResolver.GetNormalizedSizeEscape(CurrentOrthographicSize, out var sizeEscape);
        CameraSizeEscape = sizeEscape;
    }
}
