using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Decides whether the player may take the camera now.</summary>
public interface IActionsVerifier
{
    bool TryVerifyActionStart();
}

/// <summary>Lets the player move the camera by drags and pinches.</summary>
public interface IManualCameraDirector : IDisposable
{
    /// <summary>Lets go of the camera.</summary>
    void Disable();

    void UnsubscribeFromActions();

    bool IsCameraSizeLargerThan(float comparedSize);
}

public static class ActionUtils
{
    /// <summary>Whether a point of the display belongs to the interface.</summary>
    public static bool IsZoomForbidden(LayerChecker layerChecker, Vector2 position) => Pointer.IsOverInterface() || layerChecker.IsPositionOverUi(position);
}

public sealed class ManualCameraDirector : IManualCameraDirector
{
    private const int HistoryLength = 10;
    private const float LeastInertiaPan = 0.05f;
    private const float LeastInertiaZoom = 0.01f;

    private readonly OrthographicCameraController _camera;
    private readonly ManualControlConfig _config;
    private readonly IInputProvider _inputProvider;
    private readonly IActionsVerifier _actionsVerifier;
    private readonly IScrollAnalyticsTracker _scrollAnalyticsTracker;
    private readonly IZoomAnalyticsTracker _zoomAnalyticsTracker;
    private readonly LayerChecker _forbiddenInputChecker;
    private readonly Queue<DragInfo> _dragHistory = new();
    private readonly Queue<(float Value, float Seconds)> _pinchHistory = new();
    private bool _isDragRegistered;
    private bool _isPinchRegistered;

    // Set while glides are stopped by somebody who keeps the camera.
    private bool _isHeld;
    private Vector2 _pinchPosition;
    private Tween? _dragInertiaTween;
    private Tween? _pinchInertiaTween;

    public ManualCameraDirector(
        OrthographicCameraController camera, ManualControlConfig config, IInputProvider inputProvider, IActionsVerifier actionsVerifier,
        IScrollAnalyticsTracker scrollAnalyticsTracker, IZoomAnalyticsTracker zoomAnalyticsTracker, LayerChecker forbiddenInputChecker)
    {
        (_camera, _config, _inputProvider, _actionsVerifier) = (camera, config, inputProvider, actionsVerifier);
        (_scrollAnalyticsTracker, _zoomAnalyticsTracker, _forbiddenInputChecker) = (scrollAnalyticsTracker, zoomAnalyticsTracker, forbiddenInputChecker);
        if (inputProvider.GetAction<DragAction>() is { } drag)
        {
            drag.Started += OnDragStarted;
            drag.Updated += OnDragUpdated;
            drag.Ended += OnDragEnded;
        }

        if (inputProvider.GetAction<PinchAction>() is { } pinch)
        {
            pinch.Started += OnPinchStarted;
            pinch.Updated += OnPinchUpdated;
            pinch.Ended += OnPinchEnded;
        }
    }

    public void UnsubscribeFromActions()
    {
        if (_inputProvider.GetAction<DragAction>() is { } drag)
        {
            drag.Started -= OnDragStarted;
            drag.Updated -= OnDragUpdated;
            drag.Ended -= OnDragEnded;
        }

        if (_inputProvider.GetAction<PinchAction>() is { } pinch)
        {
            pinch.Started -= OnPinchStarted;
            pinch.Updated -= OnPinchUpdated;
            pinch.Ended -= OnPinchEnded;
        }
    }

    public void Disable() => TryStopInertia(unlockCamera: true);

    public bool IsCameraSizeLargerThan(float comparedSize) => comparedSize < _camera.CameraSize;

    public void Dispose()
    {
    }

    private void OnDragStarted(DragInfo drag)
    {
        if (_forbiddenInputChecker.IsPositionOverUi(drag.StartPosition) || !TryTakeCamera(drag.StartPosition))
            return;
        _isDragRegistered = true;
        _scrollAnalyticsTracker.TrackScrollStarted(_camera);
    }

    private void OnDragUpdated(DragInfo drag)
    {
        if (!_isDragRegistered)
            return;
        PushHistoryItem(_dragHistory, drag);
        _camera.AddPanPixels(-drag.LastUpdateDeltaPosition);
        _scrollAnalyticsTracker.TrackScrollUpdated(_camera);
    }

    private void OnDragEnded(DragInfo drag)
    {
        if (!_isDragRegistered)
            return;
        _isDragRegistered = false;
        _scrollAnalyticsTracker.TrackScrollEnded(_camera);
        StartDragInertia();
    }

    private void OnPinchStarted(PinchInfo pinch)
    {
        if (!TryTakeCamera(pinch.StartPosition))
            return;
        _isPinchRegistered = true;
        _zoomAnalyticsTracker.TrackZoomStarted(_camera);
    }

    private void OnPinchUpdated(PinchInfo pinch)
    {
        if (!_isPinchRegistered)
            return;
        PushHistoryItem(_pinchHistory, (pinch.LastUpdateDeltaValue, pinch.LastUpdateDeltaTime));
        _pinchPosition = pinch.CurrentPosition;
        _camera.AddPinchPixels(_pinchPosition, -pinch.LastUpdateDeltaValue);
        _zoomAnalyticsTracker.TrackZoomUpdated(_camera);
    }

    private void OnPinchEnded(PinchInfo pinch)
    {
        if (!_isPinchRegistered)
            return;
        _isPinchRegistered = false;
        _zoomAnalyticsTracker.TrackZoomEnded(_camera);
        StartPinchInertia();
    }

    private bool TryTakeCamera(Vector2 position)
    {
        if (ActionUtils.IsZoomForbidden(_forbiddenInputChecker, position) || !_actionsVerifier.TryVerifyActionStart())
            return false;
        TryStopInertia(unlockCamera: false);
        _camera.IsLocked = true;
        SignalBus.Get<ExpeditionPlayerActionSignal>().Invoke(new(null, Navigation: true, default, FogClicked: false, ShouldCloseTooltip: false));
        return true;
    }

    /// <summary>The view glides on with the mean speed of the last moments, in the last direction.</summary>
    private void StartDragInertia()
    {
        if (_dragHistory.Count == 0)
        {
            TryUnlockCamera();
            return;
        }

        var speed = Mean(_dragHistory, drag => (drag.LastUpdateDeltaPosition.Length(), drag.LastUpdateDeltaTime));
        var last = _dragHistory.Last().LastUpdateDeltaPosition;
        var velocity = last.Length() > 1e-5f ? Vector2.Normalize(last) * speed : Vector2.Zero;
        _dragHistory.Clear();
        _dragInertiaTween = Glide(_config.ScrollInertiaTime, _config.ScrollInertiaEase, left =>
        {
            var before = _camera.CameraRect;
            _camera.AddPanPixels(-velocity * (Stage.Clock.Delta * left));
            if (Vector2.DistanceSquared(new(before.X, before.Y), new(_camera.CameraRect.X, _camera.CameraRect.Y)) < LeastInertiaPan * LeastInertiaPan)
                _dragInertiaTween?.Kill();
        });
    }

    private void StartPinchInertia()
    {
        if (_pinchHistory.Count == 0)
        {
            TryUnlockCamera();
            return;
        }

        var speed = Mean(_pinchHistory, pinch => (MathF.Abs(pinch.Value), pinch.Seconds));
        if (_pinchHistory.Last().Value < 0)
            speed = -speed;
        _pinchHistory.Clear();
        _pinchInertiaTween = Glide(_config.ZoomInertiaTime, _config.ZoomInertiaEase, left =>
        {
            var before = _camera.CameraSize;
            _camera.AddPinchPixels(_pinchPosition, -speed * Stage.Clock.Delta * left);
            if (MathF.Abs(before - _camera.CameraSize) < LeastInertiaZoom)
                _pinchInertiaTween?.Kill();
        });
    }

    private Tween Glide(float seconds, Ease ease, Action<float> move) =>
        Tween.To(0f, 1f, seconds, value => move(1 - Math.Clamp(value, 0, 1))).Ease(ease).OnKill(TryUnlockCamera);

    /// <summary>Moments without any time between them say nothing about the speed.</summary>
    private static float Mean<T>(Queue<T> history, Func<T, (float Way, float Seconds)> read)
    {
        var (sum, count) = (0f, 0);
        foreach (var (way, seconds) in history.Select(read))
        {
            if (seconds > 0)
                (sum, count) = (sum + way / seconds, count + 1);
        }

        return count == 0 ? 0 : sum / count;
    }

    private static void PushHistoryItem<T>(Queue<T> history, T item)
    {
        while (history.Count >= HistoryLength)
            history.Dequeue();
        history.Enqueue(item);
    }

    private void TryStopInertia(bool unlockCamera)
    {
        // Forgotten first: a glide that ends by itself lets go of the camera.
        Tween?[] stopped = [_dragInertiaTween, _pinchInertiaTween];
        (_dragInertiaTween, _pinchInertiaTween) = (null, null);
        (_isDragRegistered, _isPinchRegistered) = unlockCamera ? (false, false) : (_isDragRegistered, _isPinchRegistered);
        _isHeld = true;
        foreach (var tween in stopped)
            tween?.Kill();
        _isHeld = false;
        if (unlockCamera)
            _camera.IsLocked = false;
    }

    private void TryUnlockCamera()
    {
        if (!_isHeld && !_isDragRegistered && !_isPinchRegistered && _dragInertiaTween is not { IsActive: true } && _pinchInertiaTween is not { IsActive: true })
            _camera.IsLocked = false;
    }
}
