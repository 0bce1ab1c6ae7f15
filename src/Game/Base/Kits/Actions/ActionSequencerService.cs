using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>The queues of all kinds and layers. They exist once the player's profile has been fetched.</summary>
public sealed partial class ActionSequencerService(
    ILogger logger, IConfigDefaultsService configDefaultsService, IActionsLayerProvider actionsLayerProvider, Lazy<IOpenWindows> windows)
    : IActionSequencerService, ILateTickable, IService
{
    private static readonly SequenceKind[] AllKinds = Enum.GetValues<SequenceKind>()[1..];
    private static readonly Layer[] AllLayers = Enum.GetValues<Layer>();

    // By kind, then by layer.
    private readonly Dictionary<SequenceKind, ActionSequence[]> _sequencesByKind = [];
    private readonly HashSet<object> _pauseRegisteredObjects = new(ReferenceEqualityComparer.Instance);
    private bool _isWaitingForPreviousSequenceToStopRunning;

    public SequenceKind ActiveSequenceKind { get; private set; }

    public bool IsLayeringEnabled => configDefaultsService.GetToggle("action_sequencer_layering", false);

    private ActionSequence[] ActiveLayers => LayersOf(ActiveSequenceKind);

    public Task InitializeAsync()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Subscribe(Initialize);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Unsubscribe(Initialize);
        Stop();
        return Task.CompletedTask;
    }

    public void LateTick()
    {
        if (_pauseRegisteredObjects.Count > 0 || _isWaitingForPreviousSequenceToStopRunning)
            return;

        foreach (var sequence in ActiveLayers)
        {
            if (sequence is { HasAnyActions: true, RunningAction: null })
                sequence.Run();
        }
    }

    public void ChangeSequenceKind(SequenceKind sequenceKind)
    {
        foreach (var sequence in ActiveLayers)
        {
            sequence.Pause();
            _isWaitingForPreviousSequenceToStopRunning |= sequence.RunningAction != null;
        }

        ActiveSequenceKind = sequenceKind;
        foreach (var sequence in ActiveLayers)
            sequence.Unpause();
        SignalBus.Get<SequenceKindChangedSignal>().Invoke(sequenceKind);
    }

    public void AddAction(SequenceKind sequenceKind, IAction action)
    {
        if (_sequencesByKind.Count == 0)
        {
            logger.Warning($"The action {action} came before the profile was fetched and will not be run.");
            return;
        }

        action.IsAskedFor |= Button.Answering != null;
        var layer = IsLayeringEnabled ? action.Layer : Layer.BaseLayer;
        foreach (var kind in AllKinds)
        {
            if (Array.Exists(LayersOf(kind), sequence => sequence.Contains(action)))
                logger.Warning($"Attempted to add an action that is already added previously. This is not allowed and this action {action} will not be added to the sequence again.");
            else if (sequenceKind.HasFlag(kind))
                LayersOf(kind)[(int)layer].AddAction(action);
        }
    }

    public bool IsActiveActionsInSequence(SequenceKind sequenceKind) =>
        Array.Exists(LayersOf(sequenceKind), static sequence => sequence.ShouldBlockFlow);

    public void CancelActionsInSequence(SequenceKind sequenceKind)
    {
        foreach (var sequence in LayersOf(sequenceKind))
            sequence.Cancel(static action => !action.OutlastsLevel);
    }

    public void Pause(object obj)
    {
        _pauseRegisteredObjects.Add(obj);
        foreach (var sequence in ActiveLayers)
            sequence.Pause();
    }

    public void Resume(object obj)
    {
        _pauseRegisteredObjects.Remove(obj);
        if (_pauseRegisteredObjects.Count > 0)
            return;

        foreach (var sequence in ActiveLayers)
            sequence.Unpause();
    }

    public void Stop()
    {
        foreach (var sequence in _sequencesByKind.Values.SelectMany(static layers => layers))
            sequence.Stop();
    }

    public bool HasActionsInActiveSequence() => Array.Exists(ActiveLayers, static sequence => sequence.HasAnyActions);

    public Layer GetLayer(ActionCluster cluster) => actionsLayerProvider.GetLayer(cluster);

    private ActionSequence[] LayersOf(SequenceKind kind) => _sequencesByKind.GetValueOrDefault(kind, []);

    // Another login begins anew: what was queued before it is dropped, and what runs is the last of its queue.
    private void Initialize()
    {
        foreach (var sequence in ActiveLayers)
            sequence.Pause();
        foreach (var kind in AllKinds)
            _sequencesByKind[kind] = Array.ConvertAll(AllLayers, _ => MakeSequence(kind));

        ActiveSequenceKind = SequenceKind.Loading;
        foreach (var sequence in ActiveLayers)
            sequence.Unpause();
    }

    // What a click asks for joins the queue before anything else begins, goes first, and opens above the window with the button.
    // All else comes when the player has closed what they opened.
    private IAction? ChooseAtHome(List<IAction> waiting)
    {
        if (Button.Answering != null)
            return null;
        return waiting.Find(static action => action.IsAskedFor)
            ?? (Array.Exists(LayersOf(SequenceKind.Lobby), static layer => layer.IsAskedToGoOn) || windows.Value.IsWindowOpen ? null : waiting[0]);
    }

    private ActionSequence MakeSequence(SequenceKind kind)
    {
        var sequence = new PrioritisedActionSequence { Choose = kind == SequenceKind.Lobby ? ChooseAtHome : null };
        sequence.SingleActionCompleted += action => OnFinished(action, "completed");
        sequence.SingleActionCancelled += action => OnFinished(action, "cancelled");
        sequence.Pause();
        return sequence;
    }

    // An action that waits in several kinds runs once.
    private void OnFinished(IAction action, string result)
    {
        _snapshot.LastFinishedAction = action.GetType().Name;
        _snapshot.LastFinishedActionResult = result;
        _lastActionFinishedTimeUtc = Stage.Clock.UtcNow;
        foreach (var layers in _sequencesByKind.Values)
        {
            foreach (var sequence in layers)
                sequence.Remove(action);
        }

        _isWaitingForPreviousSequenceToStopRunning = false;
    }
}
