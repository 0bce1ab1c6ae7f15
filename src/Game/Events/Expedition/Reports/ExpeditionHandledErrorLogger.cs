using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles.RemoteConfigToggles;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Reports faults that the expedition gets over. Each kind has a switch of its own, and all are off by default.</summary>
public interface IExpeditionHandledErrorLogger
{
    bool IsHandledOutOfCurrencyError { get; }

    void TrackInteractionSelectionError(InteractionInfo? info, string nextInteractionId, string source, IInteractionItemSpawnHolder? spawnHolder);

    void TrackOutOfCurrencyError(string eventName, Exception error);

    void TryTrackFogRemovingError(string passedInteractionId, InteractionInfo interactionInfo, string? currentChapterAssetKey);

    void TryTrackActionManagerRunnerLogError(string ruleName, bool isEvaluationStart);
}

public sealed class ExpeditionHandledErrorLogger : IExpeditionHandledErrorLogger
{
    private static IExpeditionLogger? _logger;

    private readonly bool _isSelectionErrorHandled;
    private readonly bool _isFogRemovingErrorHandled;
    private readonly bool _isActionManagerRunnerErrorHandled;

    public ExpeditionHandledErrorLogger(IExpeditionLogger logger, IConfigDefaultsService configDefaults)
    {
        _logger = logger;
        IsHandledOutOfCurrencyError = IsOn(HANDLE_OUT_OF_CURRENCY_ERROR_ACTIVE);
        _isSelectionErrorHandled = IsOn(HANDLE_INTERACTION_SELECTION_ERROR_ACTIVE);
        _isFogRemovingErrorHandled = IsOn(HANDLE_FOG_REMOVING_ERROR_ACTIVE);
        _isActionManagerRunnerErrorHandled = IsOn(HANDLE_ACTION_MANAGER_RUNNER_ERROR_ACTIVE);
        IsHandledViewportWorldRectError = IsOn(HANDLE_VIEWPORT_WORLD_RECT_ERROR_ACTIVE);
        IsHandledPositionOverUiError = IsOn(HANDLE_POSITION_OVER_UI_ERROR_ACTIVE);
        IsHandledOnTouchError = IsOn(HANDLE_ON_TOUCH_ERROR_ACTIVE);

        bool IsOn(string key) => configDefaults.GetClientDefault(key, false);
    }

    public static bool IsHandledViewportWorldRectError { get; set; }

    public static bool IsHandledPositionOverUiError { get; set; }

    public static bool IsHandledOnTouchError { get; set; }

    public bool IsHandledOutOfCurrencyError { get; set; }

    /// <summary>For code that nobody injects.</summary>
    public static void TrackErrorMessage(string message) => _logger?.LogError($"Handled_Error: {message}");

    public static void TrackViewportWorldRectError(Camera camera, Exception error) => TrackErrorMessage(
        $"nearClipPlane: {camera.Near}, orthographicSize: {camera.Height / 2}, depth: {camera.Depth}, error: {error.Message}");

    public static void TrackOnTouchError(Camera camera, float x, float y, Exception error) => TrackErrorMessage(
        $"position: {x}:{y}, orthographicSize: {camera.Height / 2}, depth: {camera.Depth}, error: {error.Message}");

    /// <param name="hits">What was found under the point, and the index at which reading it failed.</param>
    public static void TrackPositionOverUiError(
        IReadOnlyList<SceneObject?> hits, IReadOnlyList<string> targetLayers, int raycastIndex, float x, float y, Exception error)
    {
        var detail = raycastIndex >= hits.Count ? $"index out of {hits.Count}"
            : hits[raycastIndex] is { } hit ? $"raycastResults name: {hit.Name}, layer: {hit.Sight}"
            : "gameObject of raycastResults is null";
        TrackErrorMessage(
            $"LayerMask: {string.Join('|', targetLayers)}, raycastIndex: {raycastIndex}, screenPoint: {x}:{y}, {detail}, error: {error.Message}");
    }

    public void TrackInteractionSelectionError(InteractionInfo? info, string nextInteractionId, string source, IInteractionItemSpawnHolder? spawnHolder)
    {
        if (!_isSelectionErrorHandled)
            return;

        var reason = (info, spawnHolder) switch
        {
            (null, _) => "There is no interaction info.",
            (_, null) => "There is no interaction spawn holder.",
            (_, { IsHiddenByFog: true }) => "Spawn is under the fog.",
            _ => "",
        };
        TrackErrorMessage($"{nextInteractionId} can't be selected by {source} flow - bcs prefab is not instantiated. {reason}");
    }

    public void TrackOutOfCurrencyError(string eventName, Exception error) =>
        TrackErrorMessage($"Cannot show Out Of Currency by rule : {eventName}. Error: {error.Message}.");

    public void TryTrackFogRemovingError(string passedInteractionId, InteractionInfo interactionInfo, string? currentChapterAssetKey)
    {
        if (!_isFogRemovingErrorHandled)
            return;

        var id = interactionInfo.IdInfo.InteractionId;
        TrackErrorMessage(
            $"{id} interaction will be instantiated, bcs this interaction now is available, but spawn is still under the fog after interaction "
            + $"{passedInteractionId}. As result player will see only tooltip of {id}. Need to check the fog settings in the chapter asset - "
            + $"{currentChapterAssetKey}. Probably {passedInteractionId} should remove fog which covers {id}.");
    }

    public void TryTrackActionManagerRunnerLogError(string ruleName, bool isEvaluationStart)
    {
        if (_isActionManagerRunnerErrorHandled)
            TrackErrorMessage($"ActionManager rule: {ruleName}, isEvaluationStart: {isEvaluationStart}");
    }
}
