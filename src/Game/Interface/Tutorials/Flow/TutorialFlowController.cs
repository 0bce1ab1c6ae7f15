using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>Shows the tutorials of one feature if they are due: in their turn, or at once.</summary>
public class TutorialFlowController<T>(
    T flowService, TutorialAssetMapService assetMap, IActionSequencerService sequencer, ILogger logger, IGameStateManager gameState,
    IOfflineService offline, IAssetManager assets) where T : class, ITutorialFlowService
{
    private const int OverTheAirPriority = 10000;

    public SequenceKind SequenceKind => gameState.GameState == GameState.LOBBY ? SequenceKind.Lobby : SequenceKind.Level;

    /// <summary>Queues a built-in canvas.</summary>
    public bool TryTriggerTutorialAction(string tutorialId, int priority)
    {
        if (!CheckTutorialAvailability(tutorialId) || !TryGetTutorialCanvasRef(out var canvasRef, tutorialId))
            return false;
        AddTutorialActionToSequence(new TutorialAssetHandlerStatic(), tutorialId, canvasRef, priority);
        return true;
    }

    /// <summary>Queues a downloaded canvas. It has no id, so it is neither checked nor saved.</summary>
    public bool TryTriggerTutorialAction(IAsset? asset)
    {
        if (asset == null)
            return false;
        AddTutorialActionToSequence(new TutorialAssetHandlerOTA(assets, asset), tutorialId: null, canvasRef: null, OverTheAirPriority);
        return true;
    }

    /// <summary>Shows a built-in canvas at once.</summary>
    /// <param name="canvasId">The canvas, if it goes by another id than the tutorial.</param>
    /// <param name="onEnded">After a true answer it is called once, however this showing ends.</param>
    public bool TryTriggerTutorial(string tutorialId, string? canvasId = null, Action<TutorialEnd>? onEnded = null)
    {
        if (!CheckTutorialAvailability(tutorialId) || !TryGetTutorialCanvasRef(out var canvasRef, canvasId ?? tutorialId))
            return false;
        AddTutorialWrapperAndShow(new TutorialAssetHandlerStatic(), tutorialId, canvasRef, onEnded);
        return true;
    }

    /// <summary>Shows a downloaded canvas at once.</summary>
    /// <param name="onEnded">After a true answer it is called once, however this showing ends.</param>
    public bool TryTriggerTutorial(IAsset? asset, string tutorialId, Action<TutorialEnd>? onEnded = null)
    {
        if (asset == null || !CheckTutorialAvailability(tutorialId))
            return false;
        AddTutorialWrapperAndShow(new TutorialAssetHandlerOTA(assets, asset), tutorialId, canvasRef: null, onEnded);
        return true;
    }

    private bool CheckTutorialAvailability(string tutorialId) =>
        (flowService.IsSupportedInOfflineMode || !offline.IsOffline) && !string.IsNullOrEmpty(tutorialId) && flowService.IsTutorialActive(tutorialId);

    private bool TryGetTutorialCanvasRef([NotNullWhen(true)] out string? canvasRef, string id)
    {
        canvasRef = assetMap.GetTutorialCanvasRef(id);
        if (canvasRef == null)
            logger.Error($"Tutorial Prefab can't found with this ID: {id}", "Tutorial");
        return canvasRef != null;
    }

    private void AddTutorialActionToSequence(ITutorialAssetHandler handler, string? tutorialId, string? canvasRef, int priority) =>
        sequencer.AddAction(SequenceKind, new TutorialTriggerAction(priority, tutorialId, canvasRef, flowService, handler));

    private void AddTutorialWrapperAndShow(ITutorialAssetHandler handler, string tutorialId, string? canvasRef, Action<TutorialEnd>? onEnded)
    {
        var wrapper = new TutorialWrapper(flowService, canvasRef, tutorialId, handler);
        wrapper.Ended += onEnded;
        wrapper.ShowTutorialView().Forget("Tutorial");
    }
}
