using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Fog;

namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Says what the player has tapped in the world, as long as the controls are shown.</summary>
public sealed class PlayerActionController(
    IInputProvider inputProvider, IExpeditionInfoModel expeditionInfoModel, IExpeditionEventModel expeditionEventModel, IExpeditionLogger expeditionLogger)
    : IExpeditionScopedService
{
    private const int DefaultRaycastSize = 10;

    // The world lies flat, so a tap is a line straight through it.
    private const float BeforeTheWorld = -10_000;

    private readonly Subscriptions _subscriptions = new();
    private Camera? _chapterCamera;
    private TapAction? _tapAction;
    private LayerChecker? _layerChecker;
    private IReadOnlyList<string> _allowedLayers = [];
    private bool _isTapAllowed;

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), OnChapterHolderUpdated)
            .On<ExpeditionBeginCloseSignal>(StopListening)
            .On(SignalBus.Get<ExpeditionHudStateChangedSignal>(), OnHudStateChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        StopListening();
        return Task.CompletedTask;
    }

    private void OnChapterHolderUpdated(ExpeditionChapterHolder holder)
    {
        (_chapterCamera, _allowedLayers) = (holder.Camera, holder.AllowedInputLayers);
        _layerChecker = new(ExpeditionLayers.Except(_allowedLayers));
    }

    private void OnHudStateChanged(bool isShown)
    {
        StopListening();
        _tapAction = isShown ? inputProvider.GetAction<TapAction>() : null;
        if (_tapAction == null)
            return;
        _tapAction.Initialized += OnTapInitialized;
        _tapAction.Performed += OnTapPerformed;
    }

    private void StopListening()
    {
        if (_tapAction == null)
            return;
        _tapAction.Initialized -= OnTapInitialized;
        _tapAction.Performed -= OnTapPerformed;
        _tapAction = null;
    }

    private void OnTapInitialized(Vector2 position) => _isTapAllowed = _layerChecker?.IsPositionOverUi(position) == false;

    private void OnTapPerformed(Vector2 position)
    {
        if (!_isTapAllowed || Pointer.IsOverInterface() || !_chapterCamera.Exists())
            SignalBus.Get<ExpeditionUiActionSignal>().Invoke();
        else if (FindWorldPoint(_chapterCamera, position) is { } point)
            Tap(point);
    }

    private static Vector3? FindWorldPoint(Camera camera, Vector2 position)
    {
        try
        {
            return camera.ScreenToWorld(new(position, 0));
        }
        catch (Exception error) when (ExpeditionHandledErrorLogger.IsHandledOnTouchError)
        {
            ExpeditionHandledErrorLogger.TrackOnTouchError(camera, position.X, position.Y, error);
            return null;
        }
    }

    /// <summary>The first item that can be done now counts, else the last one that was hit.</summary>
    private void Tap(Vector3 point)
    {
        ExpeditionItemStateHolder? selected = null;
        var isFogClicked = false;
        foreach (var hit in FindHits(new(point.X, point.Y)))
        {
            if (hit.Get<ExpeditionItemStateHolder>() is not { } holder)
            {
                isFogClicked |= hit.Get<ExpeditionFogClickHolder>() != null;
                continue;
            }

            selected = holder;
            if (expeditionInfoModel.IsAvailableInteraction(holder.InteractionId))
                break;
        }

        SignalBus.Get<ExpeditionPlayerActionSignal>().Invoke(new(selected, Navigation: false, point, isFogClicked, ShouldCloseTooltip: false));
    }

    private List<SceneObject> FindHits(Vector2 point)
    {
        // A number that can't be read counts as 0, and nothing could be tapped.
        var limit = Math.Max(1, expeditionEventModel.GetIntFromEventOptions(ExpeditionToggles.EventClientOptions.INPUT_RAYCAST_SIZE_DEPTH, DefaultRaycastSize));
        var ray = new Ray(new(point, BeforeTheWorld), Vector3.UnitZ);
        List<SceneObject> hits = [.. _allowedLayers.SelectMany(layer => Picking.RaycastAll(ray, layer, limit)).OrderBy(hit => hit.Distance).Select(hit => hit.Target).Take(limit)];
        if (hits.Count == limit)
        {
            expeditionLogger.LogError(
                $"The player input raycast array is full. Current limit is {limit}. "
                + "Please increase the array limit in the Expedition event client option: input_raycast_size");
        }

        return hits;
    }
}
