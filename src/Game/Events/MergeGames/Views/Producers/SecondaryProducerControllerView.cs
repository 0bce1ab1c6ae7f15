/*
 * Plays the tap, transition and idle scenarios of a producer that is either charged or not. Taps
 * go out as a signal, and the new state comes back through SecondaryProducerStateChangedSignal;
 * this class doesn't change the charge itself. Two fields keep the scenarios apart:
 * _isTransitioning blocks taps while the state changes, and _activeTapScenarioCount makes a
 * deactivation wait for taps that still play. Initialize sets the state and subscribes for one
 * event id, and Deinitialize cancels what runs and resets both fields.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.MergeGames.Views.Producers;

/// <summary>The button of the producer that an item charges. It plays what its state asks for; all else is the rules'.</summary>
public sealed class SecondaryProducerControllerView : Component
{
    private readonly Subscriptions _subscriptions = new();
    private string? _eventId;
    private Func<Task>? _waitForConsumption;
    private CancellationTokenSource _lifecycle = new();
    /// <summary>
    /// Picks the "first" variants of the tap and idle scenarios, and counts only while IsActive is
    /// true.
    /// </summary>
    private bool _isFirstActivatedTap;
    private bool _isHintActive;
    private bool _isTransitioning;
    /// <summary>
    /// A count and not a flag, because quick taps can have several scenarios running at once.
    /// </summary>
    private int _activeTapScenarioCount;

    public ScenarioBase? ActivationScenario { get; init; }

    /// <summary>What charges it has arrived.</summary>
    public ScenarioBase? ItemArrivedScenario { get; init; }

    public ScenarioBase? ActivatedTapScenario { get; init; }

    public ScenarioBase? FirstActivatedTapScenario { get; init; }

    public ScenarioBase? DeactivationScenario { get; init; }

    public ScenarioBase? ActivatedIdleScenario { get; init; }

    public ScenarioBase? FirstActivatedIdleScenario { get; init; }

    public ScenarioBase? DeactivatedTapScenario { get; init; }

    public ScenarioBase? DeactivatedIdleScenario { get; init; }

    public ScenarioBase? BoardFullScenario { get; init; }

    public ScenarioBase? FeedBlockedScenario { get; init; }

    public ScenarioBase? ShowHintScenario { get; init; }

    public ScenarioBase? HideHintScenario { get; init; }

    /// <summary>It holds a charge.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Where its items start.</summary>
    public SceneObject ItemFlightSourceTransform { get => field ?? Owner; init; }

    /// <summary>Where its food flies.</summary>
    public SceneObject FeedingItemFlightTarget { get => field ?? ItemFlightSourceTransform; init; }

    /// <param name="waitForConsumption">Ends when the producer has what flies to it.</param>
    public void Initialize(string eventId, bool isActive, bool isFirstTapPending, Func<Task>? waitForConsumption)
    {
        (_eventId, IsActive, _isFirstActivatedTap, _waitForConsumption) = (eventId, isActive, isFirstTapPending, waitForConsumption);
        _lifecycle = new();
        _subscriptions
            .On(SignalBus.Get<SecondaryProducerFeedBlockedSignal>(), eventId, () => FeedBlockedScenario.ExecuteSafe())
            .On(SignalBus.Get<SecondaryProducerBoardFullSignal>(), eventId, () => BoardFullScenario.ExecuteSafe())
            .On(SignalBus.Get<SecondaryProducerStateChangedSignal>(), eventId, OnStateChanged);
        // Picks its scenario from IsActive and the first-tap flag, so both must be set before.
        PlayIdleScenario();
    }

    public void Deinitialize()
    {
        if (_eventId == null)
            return;
        SetHintActive(false);
        // A transition that waits on this token leaves through its catch, without playing an idle
        // scenario.
        _lifecycle.Cancel();
        _lifecycle.Dispose();
        (_activeTapScenarioCount, _isTransitioning, _eventId) = (0, false, null);
        _subscriptions.Clear();
    }

    public void SetHintActive(bool isActive)
    {
        if (isActive == _isHintActive)
            return;
        _isHintActive = isActive;
        (isActive ? ShowHintScenario : HideHintScenario).ExecuteSafe();
    }

    public void OnSecondaryProducerTap()
    {
        if (_isTransitioning || _eventId == null)
            return;
        // Chosen and counted before the signal goes out. The tap so shows the state that the
        // player saw, and a deactivation that the signal brings about finds the count already
        // raised and waits.
        PlayTapScenarioAsync(SelectScenario(FirstActivatedTapScenario, ActivatedTapScenario, DeactivatedTapScenario), _lifecycle.Token).Forget(MergeChainLiveOpConst.Tag);
        SignalBus.Get<MergeGameEngineSignals.SecondaryProducerTap>().Invoke(_eventId);
    }

    private void OnStateChanged(SecondaryProducerStateChangedPayload payload)
    {
        var wasActive = IsActive;
        (IsActive, _isFirstActivatedTap) = (payload.IsActive, payload.IsFirstTapPending);
        // The first-tap flag is taken over in any case, but only a change of IsActive plays a
        // transition. A charged producer that loses just its first-tap flag uses the other
        // variants from the next tap or idle on.
        if (wasActive != IsActive)
            PlayTransitionAsync(IsActive, _lifecycle.Token).Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task PlayTransitionAsync(bool isActive, CancellationToken token)
    {
        // Set before the first await, so taps are blocked as soon as the state change has been
        // handled.
        _isTransitioning = true;
        try
        {
            if (isActive)
            {
                // Only charging waits for something to fly in; the activation must not play before
                // the food has arrived.
                if (_waitForConsumption != null)
                    await _waitForConsumption().WaitAsync(token);
                await ItemArrivedScenario.ExecuteScenarioWithToken(token);
            }
            else
            {
                // Lets the tap scenarios end before the deactivation covers them. No new tap
                // starts while the transition flag is set, so the count can only fall.
                await Wait.Until(() => _activeTapScenarioCount < 1, token);
            }

            await (isActive ? ActivationScenario : DeactivationScenario).ExecuteScenarioWithToken(token);
            // The idle scenario follows IsActive as it is now, which may differ from the isActive
            // that this transition began with.
            if (!token.IsCancellationRequested)
                PlayIdleScenario();
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            // The pop-up has gone.
        }
        finally
        {
            // Runs after a cancellation or a failure too, so taps don't stay blocked.
            _isTransitioning = false;
        }
    }

    private async Task PlayTapScenarioAsync(ScenarioBase? scenario, CancellationToken token)
    {
        _activeTapScenarioCount++;
        try
        {
            await scenario.ExecuteScenarioWithToken(token);
        }
        finally
        {
            // Deinitialize sets the count to 0 while taps may still be ending. Such a tap would
            // take it to -1; the lower bound keeps it at 0 for the next Initialize.
            _activeTapScenarioCount = Math.Max(0, _activeTapScenarioCount - 1);
        }

        // Of two overlapping taps only the one that ends last returns to idle. A tap on an
        // uncharged producer starts no idle scenario here, and during a transition the idle is
        // left to the transition.
        if (!token.IsCancellationRequested && _activeTapScenarioCount == 0 && IsActive && !_isTransitioning)
            PlayIdleScenario();
    }

    private void PlayIdleScenario() => SelectScenario(FirstActivatedIdleScenario, ActivatedIdleScenario, DeactivatedIdleScenario).ExecuteSafe();

    /// <summary>
    /// The charge is asked first: without one the deactivated scenario is taken, whatever the
    /// first-tap flag says.
    /// </summary>
    private ScenarioBase? SelectScenario(ScenarioBase? first, ScenarioBase? activated, ScenarioBase? deactivated) =>
        !IsActive ? deactivated : _isFirstActivatedTap ? first : activated;
}
