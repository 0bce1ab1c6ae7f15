using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Shows the canvases of one bingo tutorial in turn. A canvas that closes before its step is done ends them all.</summary>
public sealed class BingoMergeTutorialAction(BingoMergeTutorialRequest request, IAssetManager assets, ILogger logger)
    : GameAction(request.IsLobby ? request.Priority : MiniGamePriority)
{
    private const int MiniGamePriority = 10000;

    private readonly Subscriptions _subscriptions = new();
    private readonly CancellationTokenSource _cancellation = new();
    private TutorialAssetHandlerOTA? _handler;
    private LobbyTutorialCanvas? _canvas;
    private TaskCompletionSource _closed = new();
    private int _step;
    private bool _started, _completed, _finished;

    public string EventId => request.EventId;

    public bool IsLobby => request.IsLobby;

    public override bool ShouldBlockFlow => true;

    private IReadOnlyList<string> StepIds => IsLobby ? BingoMergeTutorialRequest.LobbyStepIds : BingoMergeTutorialRequest.StepIds;

    private IReadOnlyList<string> AssetKeys => IsLobby ? BingoMergeTutorialRequest.LobbyAssetKeys : BingoMergeTutorialRequest.AssetKeys;

    public override void Run()
    {
        if (_finished || IsRunning)
            return;
        base.Run();
        ShowScreens(_cancellation.Token).Forget();
    }

    public override void Cancel()
    {
        Finish();
        _cancellation.Cancel();
    }

    private async Task ShowScreens(CancellationToken token)
    {
        try
        {
            Listen();
            SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(false);
            var canvases = request.Assets.GetTutorialAsset([.. AssetKeys]);
            if (canvases == null || !AssetKeys.All(canvases.ContainsKey))
                throw new InvalidOperationException("Bingo FTUE assets are missing");
            for (_step = 0; _step < StepIds.Count; _step++)
                await ShowStep(canvases[AssetKeys[_step]], token);
        }
        catch (OperationCanceledException)
        {
            // The game or the player has ended it.
        }
        catch (Exception e)
        {
            logger.Error($"Bingo FTUE failed: {e}", "chain_event");
        }

        Finish();
    }

    private async Task ShowStep(IAsset asset, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        (_started, _completed, _closed, _handler) = (false, false, new(), new(assets, asset));
        _canvas = await _handler.InstantiatePrefab(canvasRef: null, token);
        token.ThrowIfCancellationRequested();
        if (!_canvas.Exists())
            throw new InvalidOperationException("Bingo FTUE canvas could not be loaded");
        _canvas.OnTutorialFinishedEvent += OnCanvasClosed;
        _canvas.ShowTutorialCanvas();
        await _closed.Task.WaitAsync(token);

        // The badge's click may come just after the canvas has closed.
        if (IsLobby && !_completed)
            await Wait.NextFrame(token);
        if (!_completed)
            throw new OperationCanceledException("Bingo FTUE closed before the step completed");
        ReleaseCanvas();
        await Wait.NextFrame(token);
    }

    private void Listen()
    {
        _subscriptions
            .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), OnStarted)
            .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnCompleted)
            .On(SignalBus.Get<TutorialExceptionSignal>(), OnException);
        if (IsLobby)
            _subscriptions.On(SignalBus.Get<MiniGameBadgeClickedSignal>(), EventId, OnBadgeClicked);
    }

    private void OnStarted(string stepId, string description, string source)
    {
        if (_finished || _started || stepId != StepIds.ElementAtOrDefault(_step))
            return;
        _started = true;
        if (!IsLobby && _step == 0)
            SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(EventId);
        ReportTutorialStep("special_event_tutorial_step_impression");
    }

    private void OnCompleted(string stepId, string description, string source)
    {
        if (!IsLobby && _started && stepId == StepIds.ElementAtOrDefault(_step))
            CompleteStep();
    }

    private void OnBadgeClicked()
    {
        if (_canvas != null)
            CompleteStep();
    }

    private void OnCanvasClosed() => _closed.TrySetResult();

    private void OnException(string message) => Cancel();

    private void CompleteStep()
    {
        if (_finished || _completed)
            return;
        _completed = true;
        ReportTutorialStep("special_event_tutorial_step_clicked");
    }

    private void ReportTutorialStep(string eventName) => SignalBus.Get<BingoMergeTutorialStepSignal>().Invoke(EventId, (eventName, IsLobby ? 1 : _step + 2));

    private void Finish()
    {
        if (_finished)
            return;
        _finished = true;
        _subscriptions.Clear();
        ReleaseCanvas();

        // An action that only waited has not switched swiping off, and must not switch it on for the one that has.
        if (IsRunning)
            SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>().Invoke(true);
        Call(request.Finished, "finishing");
        if (IsRunning)
            Complete();
        else
            base.Cancel();
    }

    private void ReleaseCanvas()
    {
        if (_canvas != null)
        {
            _canvas.OnTutorialFinishedEvent -= OnCanvasClosed;
            _canvas.RevertHighlights();
        }

        _handler?.Release();
        (_canvas, _handler) = (null, null);
    }
}
