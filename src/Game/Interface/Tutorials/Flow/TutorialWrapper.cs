using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>How one showing of a canvas has ended.</summary>
public enum TutorialEnd
{
    /// <summary>The player has done all its steps.</summary>
    Completed,

    Aborted,

    /// <summary>The canvas could not be made, or went before its last step.</summary>
    Failed,
}

/// <summary>One showing of a canvas: makes it, saves the tutorial when the canvas asks for it, and tells of the end.</summary>
public sealed class TutorialWrapper(ITutorialFlowService tutorialService, string? canvasRef, string? tutorialId, ITutorialAssetHandler assetHandler)
{
    private readonly CancellationTokenSource _cancellation = new();
    private LobbyTutorialCanvas? _canvas;

    /// <summary>Raised once, in every case. Canvases may share an id, so whoever waits for this one listens here.</summary>
    public event Action<TutorialEnd>? Ended;

    public async Task ShowTutorialView()
    {
        if (!string.IsNullOrEmpty(tutorialId))
            SignalBus.Get<AbortTutorialSignal>().Subscribe(tutorialId, AbortTutorial);
        try
        {
            var canvas = await assetHandler.InstantiatePrefab(canvasRef, _cancellation.Token);
            if (canvas is { IsDestroyed: false, IsCovered: true })
            {
                canvas.HideTutorialCanvas();
                await Wait.Until(() => _cancellation.IsCancellationRequested || canvas.IsDestroyed || !canvas.IsCovered);
            }

            if (_cancellation.IsCancellationRequested)
                assetHandler.Release();
            else if (canvas.Exists())
                Show(canvas);
        }
        finally
        {
            if (_canvas == null)
                End(TutorialEnd.Failed, isAnnounced: false);
        }
    }

    public void SaveTutorial()
    {
        if (!string.IsNullOrEmpty(tutorialId))
            tutorialService.SaveTutorialAsShown(tutorialId);
    }

    public void AbortTutorial() => End(TutorialEnd.Aborted, isAnnounced: false);

    public void CompleteTutorial() => End(_canvas is { AreStepsCompleted: true } ? TutorialEnd.Completed : TutorialEnd.Failed, isAnnounced: true);

    private void Show(LobbyTutorialCanvas canvas)
    {
        canvas.ShowTutorialCanvas();
        _canvas = canvas;
        canvas.OnTutorialFinishedEvent += CompleteTutorial;
        canvas.OnTutorialSaveEvent += SaveTutorial;
        SignalBus.Get<LobbyTutorialDisplayedSignal>().Invoke(tutorialId!);
    }

    private void End(TutorialEnd end, bool isAnnounced)
    {
        if (_cancellation.IsCancellationRequested)
            return;
        _cancellation.Cancel();
        if (_canvas != null)
        {
            _canvas.OnTutorialFinishedEvent -= CompleteTutorial;
            _canvas.OnTutorialSaveEvent -= SaveTutorial;
        }

        SignalBus.Get<AbortTutorialSignal>().Unsubscribe(tutorialId, AbortTutorial);
        assetHandler.Release();
        try
        {
            if (isAnnounced)
                SignalBus.Get<LobbyTutorialCompletedSignal>().Invoke(tutorialId!);
        }
        finally
        {
            // At the end of the game the canvas goes with the interface, and nothing that waits for it must begin.
            if (UIContainer.Instance.Exists())
                Ended?.Invoke(end);
        }
    }
}
