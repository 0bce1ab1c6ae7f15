/*
 * Keeps a button in step with the queue of the merge engine while items fly in and out. Engine
 * events drive it: entry events move _pendingEntries up and down, release events fill and empty
 * _pendingReleases, and RefreshView shows, updates or hides the button as far as those two allow.
 * A tap only sends a signal; the change of the queue comes back through the events. Initialize
 * resets this state and subscribes, and Deinitialize unsubscribes from the same engine and cancels
 * the running scenarios.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Assets;

namespace Oravine.Game.Events.MergeGames.Views.Producers;

/// <summary>The button with the items that have found no room on the board. A tap brings the next one back.</summary>
/// <remarks>It counts what is still in the air, so that it neither flickers nor goes too early.</remarks>
public sealed class MergeGameQueueView(Button button, Picture? nextItemIcon, Label countLabel) : Component
{
    /// <summary>
    /// Ids of released items whose flight hasn't ended. While there are any, an empty queue doesn't
    /// hide the button.
    /// </summary>
    private readonly HashSet<int> _pendingReleases = [];
    private IMergeGameEngineController _engine = null!;
    private IMergeGameQueueController _queue = null!;
    private MergeChainPreloadedAssetsProvider _assets = null!;
    /// <summary>
    /// Null means that the view isn't initialized; RefreshView, ShowIfHidden and PlayScenario then
    /// do nothing.
    /// </summary>
    private CancellationTokenSource? _lifecycle;
    /// <summary>
    /// Flights towards the queue that were requested and haven't finished. Above 0, RefreshView
    /// leaves the display of a filled queue as it is.
    /// </summary>
    private int _pendingEntries;
    /// <summary>
    /// The count at the last refresh that wasn't held back by a flight, kept to tell growth from
    /// shrinking.
    /// </summary>
    private int _previousCount;
    private bool _isVisible;
    /// <summary>
    /// The last item is leaving: the button is still visible but takes no taps. It lets
    /// ShowIfHidden bring the button back if a new item comes in this phase.
    /// </summary>
    private bool _isDequeuing;

    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? HideScenario { get; init; }

    /// <summary>The first item has landed.</summary>
    public ScenarioBase? EnqueueScenario { get; init; }

    /// <summary>The last item leaves.</summary>
    public ScenarioBase? DequeueScenario { get; init; }

    public ScenarioBase? TapScenario { get; init; }

    public ScenarioBase? ItemAddedScenario { get; init; }

    /// <summary>Where items fly in and out.</summary>
    public SceneObject FlightSourceTransform { get => field ?? button; init; }

    public void Initialize(IMergeGameEngineController engineController, IMergeGameQueueController queueController, MergeChainPreloadedAssetsProvider assets)
    {
        (_engine, _queue, _assets) = (engineController, queueController, assets);
        // Must come before the first PlayScenario, which plays nothing without a live source.
        _lifecycle = new();
        _pendingReleases.Clear();
        (_pendingEntries, _previousCount, _isVisible, _isDequeuing) = (0, _queue.Count, _queue.Count > 0, false);
        button.Interactable = _isVisible;
        PlayScenario(_isVisible ? ShowScenario : HideScenario);
        UpdateDisplay();

        var actions = _engine.MergeGameEngineActions;
        actions.OnQueueChanged += RefreshView;
        actions.EntityReleasedFromQueue += OnEntityReleasedFromQueue;
        actions.EntityReleasedFromQueueAnimationEnded += OnQueueReleaseAnimationEnded;
        actions.QueueEntryAnimationRequested += OnQueueEntryAnimationRequested;
        actions.QueueEntryAnimationLanded += OnQueueEntryAnimationLanded;
        actions.QueueEntryAnimationFinished += OnQueueEntryAnimationFinished;
        button.Clicked += OnTap;
    }

    public void Deinitialize()
    {
        if (_lifecycle == null)
            return;
        var actions = _engine.MergeGameEngineActions;
        actions.OnQueueChanged -= RefreshView;
        actions.EntityReleasedFromQueue -= OnEntityReleasedFromQueue;
        actions.EntityReleasedFromQueueAnimationEnded -= OnQueueReleaseAnimationEnded;
        actions.QueueEntryAnimationRequested -= OnQueueEntryAnimationRequested;
        actions.QueueEntryAnimationLanded -= OnQueueEntryAnimationLanded;
        actions.QueueEntryAnimationFinished -= OnQueueEntryAnimationFinished;
        button.Clicked -= OnTap;
        _lifecycle.Cancel();
        _lifecycle.Dispose();
        _lifecycle = null;
        _pendingEntries = 0;
        _pendingReleases.Clear();
    }

    private void OnTap()
    {
        SignalBus.Get<MergeGameEngineSignals.QueueRelease>().Invoke(_engine.EngineId!);
        // The count is read after the signal, so the tap scenario plays only if something is still
        // queued.
        if (_queue.Count > 0)
            PlayScenario(TapScenario);
    }

    private void OnEntityReleasedFromQueue(MergeGameEntity entity)
    {
        // Noted while the item still counts in the queue, so that a refresh which then finds the
        // queue empty already knows of the flight and waits with hiding.
        _pendingReleases.Add(entity.id.Id);

        // The rules take the item out of the queue after this call, so a count of 1 means that it was the last.
        if (_queue.Count != 1)
            return;
        (button.Interactable, _isDequeuing) = (false, true);
        PlayScenario(DequeueScenario);
    }

    private void OnQueueReleaseAnimationEnded(MergeGameEntity entity)
    {
        // Remove returns false for an id that isn't pending, so a repeated end event causes no
        // second refresh.
        if (_pendingReleases.Remove(entity.id.Id))
            RefreshView();
    }

    private void OnQueueEntryAnimationRequested(MergeGameEntity source, string itemId) => _pendingEntries++;

    private void OnQueueEntryAnimationLanded(MergeGameEntity source, string itemId)
    {
        // At landing the flight still counts as pending and RefreshView would hold back, so the
        // button is shown from here directly.
        if (_queue.Count > 0)
            ShowIfHidden(playAnimation: true);
    }

    private void OnQueueEntryAnimationFinished(bool didLand)
    {
        // Keeps the counter from falling below 0 when a finish comes for a flight that this view
        // hasn't counted.
        if (_pendingEntries == 0)
            return;
        _pendingEntries--;
        // A flight that didn't land may have had no landing event to show the button, so it
        // appears here without the enqueue scenario.
        if (!didLand && _queue.Count > 0)
        {
            ShowIfHidden(playAnimation: false);
            UpdateDisplay();
        }

        // With two flights, the first finish takes the counter from 2 to 1 and the second to 0;
        // only then is the view refreshed, with the final count.
        if (_pendingEntries == 0)
            RefreshView();
    }

    private void RefreshView()
    {
        if (_lifecycle is not { IsCancellationRequested: false })
            return;
        var count = _queue.Count;
        if (count == 0)
        {
            // Reset even if hiding has to wait, so that the next item counts as a first one and
            // not as an addition.
            _previousCount = 0;
            // With a release still in the air nothing is hidden yet; the end of its animation
            // calls this method again.
            if (_pendingReleases.Count > 0 || !_isVisible)
                return;
            _isVisible = false;
            PlayScenario(HideScenario);
        }
        else if (_pendingEntries < 1)
        {
            // The added scenario needs growth from at least one item: 2 to 3 plays it, 0 to 1 is
            // left to the enqueue scenario, and 3 to 2 plays nothing. If two flights take the
            // queue from 1 to 3, it plays once, after both.
            var before = _previousCount;
            _previousCount = count;
            ShowIfHidden(playAnimation: true);
            if (before >= 1 && before < count)
                PlayScenario(ItemAddedScenario);
            UpdateDisplay();
        }
    }

    private void ShowIfHidden(bool playAnimation)
    {
        // Reads as "no lifecycle, or visible and not dequeuing". A button that is visible only
        // because its last item is leaving therefore goes on and is shown anew.
        if (_lifecycle == null || _isVisible && !_isDequeuing)
            return;
        (_isVisible, _isDequeuing) = (true, false);
        if (playAnimation)
        {
            // On this path the button takes taps only after the enqueue scenario; on the other one
            // it does so at once.
            PlayEnqueueThenIdleAsync(_lifecycle.Token).Forget(MergeChainLiveOpConst.Tag);
        }
        else
        {
            PlayScenario(ShowScenario);
            button.Interactable = true;
        }

        UpdateDisplay();
    }

    private async Task PlayEnqueueThenIdleAsync(CancellationToken token)
    {
        await EnqueueScenario.ExecuteScenarioWithToken(token);
        // The queue may have emptied or the view closed during the scenario; the button must then
        // not be enabled again.
        if (token.IsCancellationRequested || !_isVisible || _queue.Count == 0)
            return;
        button.Interactable = true;
        PlayScenario(ShowScenario);
    }

    private void PlayScenario(ScenarioBase? scenario)
    {
        // Ties each scenario to the present lifecycle, so Deinitialize cancels it and none starts
        // afterwards.
        if (_lifecycle is { IsCancellationRequested: false } lifecycle)
            scenario.ExecuteScenarioWithToken(lifecycle.Token).Forget(MergeChainLiveOpConst.Tag);
    }

    private void UpdateDisplay()
    {
        // An empty queue keeps the last number and picture, which stay in sight while the button
        // goes away.
        if (_queue.Count == 0)
            return;
        countLabel.Text = $"{_queue.Count}";
        // The picture changes only if the next item, its data and its sprite are all found;
        // otherwise the former one stays.
        if (nextItemIcon != null && _queue.PeekNext() is { } next
            && _assets.TryGetSprite(_engine.ItemDataProvider.TryGetBoardItemData(next.ItemId)?.AssetCapability?.AssetKey, out var sprite))
            nextItemIcon.Show(sprite);
    }
}
