namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Keeps the camera on something, normally the character.</summary>
public interface ITargetFollowingCameraDirector : IDisposable
{
    bool Enabled { get; }

    void Enable();

    void Disable();

    void UpdateTarget(ICameraTarget? newTarget, bool forceTargetTracking);

    Task FlyToTargetPosition();

    Task FlyToPosition(Vector2 position);

    void SetUpdateLock(bool isLocked);

    /// <summary>Puts the camera on its target at once.</summary>
    void SetCameraPosition();

    /// <summary>The same with the zoom with which the chapter began.</summary>
    void ResetCameraPosition();
}

public sealed class TargetFollowingCameraDirector : ITargetFollowingCameraDirector
{
    private readonly OrthographicCameraController _camera;
    private readonly CameraTargetFollowingConfig _targetFollowingConfig;
    private ICameraTarget? _target;
    private bool _isLocked;
    private int _flights;
    private Vector2 _followTargetVelocity;

    public TargetFollowingCameraDirector(ICameraTarget? target, OrthographicCameraController camera, CameraTargetFollowingConfig targetFollowingConfig)
    {
        (_target, _camera, _targetFollowingConfig) = (target, camera, targetFollowingConfig);
        SetUpWithTarget(forceTargetTracking: false);
    }

    public bool Enabled { get; private set; }

    private Vector2 Goal => TargetPosition + _targetFollowingConfig.CameraFollowOffset;

    private Vector2 TargetPosition => _target is { } target ? new(target.Position.X, target.Position.Y) : _camera.CameraRect.Center;

    public void Enable()
    {
        if (Enabled)
            return;
        _camera.IsLocked = true;
        Enabled = true;
    }

    public void Disable()
    {
        if (!Enabled)
            return;
        _camera.IsLocked = false;
        Enabled = false;
    }

    public void UpdateTarget(ICameraTarget? newTarget, bool forceTargetTracking)
    {
        if (newTarget == _target)
            return;
        _target?.PositionUpdated -= OnPositionUpdated;
        _target = newTarget;
        SetUpWithTarget(forceTargetTracking);
    }

    public Task FlyToTargetPosition() => _target == null ? Task.CompletedTask : FlyToPosition(TargetPosition);

    public async Task FlyToPosition(Vector2 position)
    {
        if (!Enabled)
            return;
        var flight = ++_flights;
        _isLocked = true;
        await _camera.MoveToTargetAsync(
            position + _targetFollowingConfig.CameraFollowOffset, _camera.CurrentOrthographicSize, _targetFollowingConfig.CameraFlyDuration,
            _targetFollowingConfig.CameraFlyEase);

        // A flight that another one has cut short leaves the rest to that one.
        if (flight == _flights)
            (_isLocked, _followTargetVelocity) = (false, Vector2.Zero);
    }

    public void SetUpdateLock(bool isLocked) => _isLocked = isLocked;

    public void SetCameraPosition()
    {
        if (_target != null)
            _camera.AddPanWorld(GetCameraPanAmount(withSmoothDamp: false));
    }

    public void ResetCameraPosition() => _camera.MoveToTarget(TargetPosition, _camera.InitialCameraOrthographicSize);

    public void Dispose()
    {
        Disable();
        _target?.PositionUpdated -= OnPositionUpdated;
    }

    private void SetUpWithTarget(bool forceTargetTracking)
    {
        if (_target != null && (_targetFollowingConfig.TrackTargetContinuously || forceTargetTracking))
            _target.PositionUpdated += OnPositionUpdated;
    }

    private void OnPositionUpdated(Vector3 oldPosition, Vector3 newPosition)
    {
        if (!_isLocked && Enabled && _target != null)
            _camera.AddPanWorld(GetCameraPanAmount(withSmoothDamp: true));
    }

    private Vector2 GetCameraPanAmount(bool withSmoothDamp)
    {
        var center = _camera.CameraRect.Center;
        return (withSmoothDamp ? SmoothDamp(center, Goal) : Goal) - center;
    }

    /// <summary>A critically damped spring: as fast as it can be without swinging over.</summary>
    private Vector2 SmoothDamp(Vector2 from, Vector2 to)
    {
        var (seconds, time) = (Stage.Clock.Delta, MathF.Max(0.0001f, _targetFollowingConfig.CameraFollowSmoothTime));
        if (seconds <= 0)
            return from;
        var stiffness = 2 / time;
        var decay = MathF.Exp(-stiffness * seconds);
        var offset = from - to;
        var pull = (_followTargetVelocity + stiffness * offset) * seconds;
        _followTargetVelocity = (_followTargetVelocity - stiffness * pull) * decay;
        return to + (offset + pull) * decay;
    }
}
