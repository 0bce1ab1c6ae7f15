using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Gives each chapter its camera, and says whether the player or the character leads it.</summary>
public abstract class ChapterInputController(
    IInputProvider inputProvider, IScrollAnalyticsTracker scrollAnalyticsTracker, IZoomAnalyticsTracker zoomAnalyticsTracker)
    : IChapterInputController, IActionsVerifier, IListener
{
    private IManualCameraDirector? _manualDirector;
    private CameraTarget? _currentCameraTarget;
    private bool _isExpeditionClosing;
    private bool _lockNavigation;

    public bool IsTargetFollowingEnabled => TargetFollowingDirector is { Enabled: true };

    protected ITargetFollowingCameraDirector? TargetFollowingDirector { get; private set; }

    protected OrthographicCameraController? ChapterCamera { get; private set; }

    protected CameraTarget? CurrentCameraTarget => _currentCameraTarget.Exists() ? _currentCameraTarget : null;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), OnChapterHolderUpdated)
        .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCharacterHolder>>(), OnCharacterHolderUpdated)
        .On(SignalBus.Get<ExpeditionUiLockStateSignal>(), isLocked => _lockNavigation = isLocked)
        .On<ExpeditionBeginCloseSignal>(OnBeginClose)
        .On(SignalBus.Get<ExpeditionGlobalUiLockSignal>(), isLocked => _lockNavigation = isLocked);

    public Task StartCameraFlyBack()
    {
        if (_isExpeditionClosing || TargetFollowingDirector == null)
            return Task.CompletedTask;
        SwitchToTargetFollowingDirector();
        return TargetFollowingDirector.FlyToTargetPosition();
    }

    public void SetCameraFollowingLock(bool isLocked) => TargetFollowingDirector?.SetUpdateLock(isLocked);

    public void SetCameraPosition() => TargetFollowingDirector?.SetCameraPosition();

    public void ResetLCameraLocation() => TargetFollowingDirector?.ResetCameraPosition();

    public bool IsCameraSizeLargerThan(float comparedSize) => _manualDirector?.IsCameraSizeLargerThan(comparedSize) ?? false;

    public void SwitchToTargetFollowingDirector()
    {
        UseTargetFollowingDirector();
        SignalBus.Get<ExpeditionCameraDirectorSwitchedSignal>().Invoke(false);
    }

    /// <summary>The first gesture takes the camera from the character.</summary>
    public bool TryVerifyActionStart()
    {
        if (_lockNavigation)
            return false;
        if (IsTargetFollowingEnabled)
            SwitchToManualDirector();
        return true;
    }

    protected void UseTargetFollowingDirector()
    {
        _manualDirector?.Disable();
        TargetFollowingDirector?.Enable();
    }

    private void SwitchToManualDirector()
    {
        TargetFollowingDirector?.Disable();
        SignalBus.Get<ExpeditionCameraDirectorSwitchedSignal>().Invoke(true);
    }

    private void OnChapterHolderUpdated(ExpeditionChapterHolder holder)
    {
        ClearChapterInput();
        _isExpeditionClosing = false;
        if (!holder.Camera.Exists())
            return;

        ChapterCamera = new(holder.Camera, new(holder.ChapterBounds), new(holder.CameraSizeBounds), holder.CameraSettings);
        _manualDirector = new ManualCameraDirector(
            ChapterCamera, holder.ManualControlConfig, inputProvider, this, scrollAnalyticsTracker, zoomAnalyticsTracker,
            new(ExpeditionLayers.Except(holder.AllowedInputLayers)));
        TargetFollowingDirector = new TargetFollowingCameraDirector(null, ChapterCamera, holder.CameraTargetFollowingConfig);
        Display.Resized += KeepWithinLimits;
        SwitchToTargetFollowingDirector();
    }

    /// <summary>A wider window may show more than there is.</summary>
    private void KeepWithinLimits() => ChapterCamera?.AddPanWorld(Vector2.Zero);

    private void OnCharacterHolderUpdated(ExpeditionCharacterHolder holder)
    {
        if (!holder.CameraTarget.Exists())
            return;
        _currentCameraTarget = holder.CameraTarget;
        TargetFollowingDirector?.UpdateTarget(_currentCameraTarget, forceTargetTracking: false);
    }

    private void OnBeginClose()
    {
        _isExpeditionClosing = true;
        ClearChapterInput();
    }

    private void ClearChapterInput()
    {
        Display.Resized -= KeepWithinLimits;
        _manualDirector?.UnsubscribeFromActions();
        _manualDirector?.Dispose();
        TargetFollowingDirector?.Dispose();
        ChapterCamera?.Kill();
        (_manualDirector, TargetFollowingDirector, ChapterCamera) = (null, null, null);
    }
}

public sealed class NonLinearChapterInputController(
    IInputProvider inputProvider, IScrollAnalyticsTracker scrollAnalyticsTracker, IZoomAnalyticsTracker zoomAnalyticsTracker)
    : ChapterInputController(inputProvider, scrollAnalyticsTracker, zoomAnalyticsTracker), INonLinearChapterInputController
{
    public Task FlyToTarget(IStaticCameraTarget target) => FlyToPosition(new(target.Position.X, target.Position.Y));

    /// <summary>Afterwards the player can have the camera fly back to the character.</summary>
    public Task FlyToPosition(Vector2 position)
    {
        if (TargetFollowingDirector == null)
            return Task.CompletedTask;
        UseTargetFollowingDirector();
        SignalBus.Get<ExpeditionCameraDirectorSwitchedSignal>().Invoke(true);
        return TargetFollowingDirector.FlyToPosition(position);
    }

    public void UpdateCurrentCameraTarget(ICameraTarget? target, bool forceTargetTracking) =>
        TargetFollowingDirector?.UpdateTarget(target, forceTargetTracking);

    public void RestoreDefaultCameraTarget() => TargetFollowingDirector?.UpdateTarget(CurrentCameraTarget, forceTargetTracking: false);
}
