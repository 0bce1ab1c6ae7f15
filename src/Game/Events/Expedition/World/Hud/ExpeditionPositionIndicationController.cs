/*
 * Steers the marker that stands in for the character on screen. Signals bring in the character,
 * the camera and the view holder, and the marker is wired again when the character, the camera or
 * the UI holder changes. From then on a tick compares whether the marker is wanted with whether it
 * is active, and starts the matching animation. The flag _isTransitioning holds the tick back
 * while such an animation runs. InitializeAsync has to come first, because the tick is attached by
 * the character's signal and not by the constructor.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.Tooltips;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Shows where the character is when the camera has left it, or shows too much for it to be seen.</summary>
public sealed class ExpeditionPositionIndicationController(
    IUpdateTicker updateTicker, INonLinearCharacterController characterController, ExpeditionStateModel expeditionStateModel,
    INonLinearChapterInputController nonLinearChapterInputController) : ExpeditionUiController, IExpeditionScopedService
{
    private readonly Subscriptions _eventSubscriptions = new();
    private SceneObject? _characterTargetObject;
    private ExpeditionViewHolder? _mainViewHolder;
    private Camera? _mainCamera;
    private bool _isCharacterTargetOutsideCameraView;
    private bool _isTransitioning;
    private bool _hasCharacterBeenSeenAfterSpawn;

    /// <summary>
    /// Null both without a holder and with a destroyed marker, so one pattern match covers both.
    /// Look it up anew for each use rather than keeping it.
    /// </summary>
    private ExpeditionTooltipTarget? Marker => UiHolder?.CharacterPositionIndicator is { IsDestroyed: false } marker ? marker : null;

    private bool IsZoomedOut => UiHolder is { } holder && nonLinearChapterInputController.IsCameraSizeLargerThan(holder.MinCameraSizeForCharacterIndication);

    public Task InitializeAsync()
    {
        // Makes a repeated initialization harmless: the old handlers go before the new ones are
        // added.
        _eventSubscriptions.Clear();
        _eventSubscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCharacterHolder>>(), OnCharacterHolderUpdated)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder =>
            {
                _mainCamera = holder.Camera;
                TryPrepareCharacterPositionIndicator();
            })
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), holder => _mainViewHolder = holder)
            .On(SignalBus.Get<NonLinearCharacterMoveSignal>(), OnCharacterMove);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _eventSubscriptions.Clear();
        // The ticker is not among the subscriptions cleared above, so it has to be detached by
        // itself.
        updateTicker.Tick -= OnUpdateTick;
        return Task.CompletedTask;
    }

    protected override void HolderWasUpdated() => TryPrepareCharacterPositionIndicator();

    protected override void UpdateLockUiState(bool isLocked)
    {
        var state = expeditionStateModel.CurrentState;
        // A lock takes the marker away during an interaction, or when the character does not count
        // as out of view. FLY_BACK is exempt, and an unlock does nothing here: the tick decides
        // when the marker returns.
        var mayStay = _isCharacterTargetOutsideCameraView && state != ExpeditionState.INTERACTION;
        if (state != ExpeditionState.FLY_BACK && isLocked && !mayStay)
            HideCharacterPositionIndicator(withAnimation: true).Forget("Expedition");
    }

    private void OnCharacterHolderUpdated(ExpeditionCharacterHolder holder)
    {
        // Removing before adding keeps a single handler however often the holder changes. It also
        // attaches the tick again after OnUpdateTick has detached itself.
        updateTicker.Tick -= OnUpdateTick;
        updateTicker.Tick += OnUpdateTick;
        _characterTargetObject = holder.PositionIndicatorTarget ?? holder.Owner;
        TryPrepareCharacterPositionIndicator();
    }

    private void TryPrepareCharacterPositionIndicator()
    {
        // The marker and the view holder are required, while the target and the camera may still
        // be null here. Their signals run this method again when they arrive.
        if (Marker is not { } marker || !_mainViewHolder.Exists())
            return;
        marker.UpdateTarget(_characterTargetObject);
        marker.UpdateMainCanvas(_mainViewHolder.PopupTarget);
        marker.UpdateCamera(_mainCamera);
        marker.UpdatePosition();
    }

    private void OnUpdateTick()
    {
        if (Marker is not { } marker)
            return;
        // Without a target there is nothing to track, so the tick detaches itself until
        // OnCharacterHolderUpdated brings the next one.
        if (!_characterTargetObject.Exists())
        {
            updateTicker.Tick -= OnUpdateTick;
            return;
        }

        // A character that is still to be shown for the first time is not missing.
        var isInView = marker.IsTargetInCameraView();
        // Latches at the first sight of the character. Ticks with in view = false, true, false
        // give outside = false, false, true.
        _hasCharacterBeenSeenAfterSpawn |= isInView;
        _isCharacterTargetOutsideCameraView = !isInView && _hasCharacterBeenSeenAfterSpawn;
        // The flags above are kept up to date even during an animation, because UpdateLockUiState
        // reads them. Just the decision below has to wait.
        if (_isTransitioning)
            return;

        var isWanted = expeditionStateModel.CurrentState != ExpeditionState.INTERACTION && (_isCharacterTargetOutsideCameraView || IsZoomedOut);
        if (isWanted && !marker.IsActive)
            ShowCharacterPositionIndicator(marker).Forget("Expedition");
        else if (!isWanted && marker.IsActive)
            HideCharacterPositionIndicator(withAnimation: true).Forget("Expedition");
    }

    private async Task ShowCharacterPositionIndicator(ExpeditionTooltipTarget marker)
    {
        // Returns before the flag is set, so the tick asks again until the character stands still.
        if (characterController.IsCharacterMoving)
            return;
        _isTransitioning = true;
        try
        {
            marker.Owner.Active = true;
            await marker.ShowTooltipAsync();
        }
        finally
        {
            _isTransitioning = false;
        }
    }

    private async Task HideCharacterPositionIndicator(bool withAnimation)
    {
        if (Marker is not { } marker)
            return;
        _isTransitioning = true;
        try
        {
            if (withAnimation)
                await marker.HideTooltipAsync();
            // The marker may have been destroyed while its animation was awaited, hence the second
            // check.
            if (marker.Exists())
                marker.Owner.Active = false;
        }
        finally
        {
            // Reset even after a failure, or the tick would stop showing and hiding the marker for
            // good.
            _isTransitioning = false;
        }
    }

    private void OnCharacterMove(bool isMoveByTeleport)
    {
        // After a jump the marker goes at once, without its animation. Zoomed out it is still
        // wanted, so it stays.
        if (isMoveByTeleport && !IsZoomedOut)
            HideCharacterPositionIndicator(withAnimation: false).Forget("Expedition");
    }
}
