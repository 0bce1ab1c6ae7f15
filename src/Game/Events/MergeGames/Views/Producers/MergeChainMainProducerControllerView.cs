/*
 * Shows the player's currency amount and the producer's tier visuals, and turns a click into an
 * engine signal. Initialize takes the controllers from the game data, sets each tier view from the
 * engine's present state and only then starts to listen. From there inventory updates refresh the
 * label, production taps the reached tiers, and a tier change starts a task that waits for the
 * flying upgrade before it activates the new tier view. Deinitialize cancels that task and removes
 * the handlers, so calls to the two come in pairs.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Views.Producers;

/// <summary>The button below the board that gives items for energy. Each tier adds something to its look.</summary>
public sealed class MergeChainMainProducerControllerView(Label energyText, MergeGameItemView itemView, IReadOnlyList<MainProducerTierView> tierViews) : Component
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Also marks whether the view is initialized: Deinitialize returns at once when this is null
    /// and sets it to null last, so a second call does nothing.
    /// </summary>
    private string? _eventId;
    private string? _impressionSource;
    private IMiniGameCurrencyController _currencyController = null!;
    private IMergeGameEngineActions _engineActions = null!;
    private BoardElementPosition _producerPosition;
    private Func<Task>? _waitForConsumption;
    /// <summary>
    /// Replaced on each Initialize and cancelled in Deinitialize, which ends a tier activation that
    /// is still waiting.
    /// </summary>
    private CancellationTokenSource _lifecycle = new();
    /// <summary>
    /// The highest tier whose upgrade has arrived, not the highest one the engine has announced;
    /// the two differ while an upgrade is in the air.
    /// </summary>
    private int _currentTierIndex;

    public ScenarioBase? ShowHintScenario { get; init; }

    public ScenarioBase? HideHintScenario { get; init; }

    /// <summary>An upgrade has reached the producer.</summary>
    public ScenarioBase? ItemArrivedScenario { get; init; }

    public MergeGameItemView ItemView => itemView;

    /// <summary>Where upgrades fly.</summary>
    public SceneObject UpgradeItemFlightTarget { get => field ?? itemView.Owner; init; }

    public bool IsHintActive { get; private set; }

    /// <param name="waitForConsumption">Ends when the producer has what flies to it.</param>
    public void Initialize(MergeChainGameViewData data, string? impressionSource, BoardElementPosition producerPosition, Func<Task>? waitForConsumption)
    {
        (_eventId, _impressionSource, _producerPosition, _waitForConsumption) = (data.EventId, impressionSource, producerPosition, waitForConsumption);
        (_currencyController, _engineActions) = (data.CurrencyController, data.MergeGameEngineController.MergeGameEngineActions);
        _lifecycle = new();
        // Takes the first entity at the producer's position and reads its tier. With no entity
        // there, or a first one without a tier, the index is 0. The filter reads
        // _producerPosition, so that must be set before this query.
        _currentTierIndex = data.MergeGameEngineController.Query.GetProducerEntities(IsMainProducer) is [{ hasProducerTier: true } producer, ..] ? producer.producerTier.TierIndex : 0;
        UpdateCurrencyText();
        foreach (var (index, tier) in tierViews.Index())
        {
            // Tiers add up: with a current index of 2, views 0, 1 and 2 go idle as activated, and
            // those from 3 on are hidden.
            if (index <= _currentTierIndex)
                tier.SetActivatedIdle();
            else
                tier.SetHidden();
        }

        SignalBus.Get<ProducerCreatedAnalyticsSignal>().Invoke(_eventId);
        _subscriptions.On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnInventoryUpdated);
        _engineActions.ProducerTierChanged += OnTierChanged;
        _engineActions.EntityProduced += OnEntityProduced;
    }

    public void Deinitialize()
    {
        if (_eventId == null)
            return;
        // Plays the hide scenario only if the hint is on, and leaves the flag false for the next
        // Initialize.
        SetHintActive(false);
        _lifecycle.Cancel();
        _lifecycle.Dispose();
        _subscriptions.Clear();
        _engineActions.ProducerTierChanged -= OnTierChanged;
        _engineActions.EntityProduced -= OnEntityProduced;
        _eventId = null;
    }

    public void SetHintActive(bool isActive)
    {
        if (isActive == IsHintActive)
            return;
        IsHintActive = isActive;
        (isActive ? ShowHintScenario : HideHintScenario).ExecuteSafe();
    }

    public void OnClick()
    {
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(_eventId, new ClickData(_producerPosition, ClickSource.Player));
        UpdateCurrencyText();
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(
            _eventId, new(MergeChainLiveOpConst.Popups.MainPopup, _impressionSource, MergeChainLiveOpConst.Buttons.Producer));
    }

    private bool IsMainProducer(MergeGameEntity element) => element.hasPosition && element.position.Position == _producerPosition;

    private void UpdateCurrencyText() => energyText.Text = $"{_currencyController.CurrencyAmount}";

    private void OnInventoryUpdated(DynamicInventoryUpdatedPayload payload)
    {
        // The signal carries a currency name, so updates for other currencies are passed over.
        if (payload.CurrencyName == _currencyController.DynamicCurrencyName)
            UpdateCurrencyText();
    }

    private void OnEntityProduced(ProduceData data)
    {
        if (!IsMainProducer(data.Producer))
            return;
        // An index of 2 taps three views, 0 to 2. Take stops at the end of the list, so an index
        // beyond it is harmless here.
        foreach (var tier in tierViews.Take(_currentTierIndex + 1))
            tier.Tap();
    }

    private void OnTierChanged(MergeGameEntity producer, int newTierIndex)
    {
        // The token is read when the event comes, which ties the task to the present Initialize
        // even if a later one puts a new source in the field.
        if (IsMainProducer(producer))
            ActivateTierAfterArrivalAsync(newTierIndex, _lifecycle.Token).Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task ActivateTierAfterArrivalAsync(int newTierIndex, CancellationToken token)
    {
        try
        {
            // WaitAsync gives up the wait on cancellation; it doesn't stop the task that it waits
            // for.
            if (_waitForConsumption != null)
                await _waitForConsumption().WaitAsync(token);
            // A wait may end normally just as the view is deinitialized, so the token is checked
            // after each await, before a scenario or a tier view is touched.
            token.ThrowIfCancellationRequested();
            await ItemArrivedScenario.ExecuteScenarioWithToken(token);
            token.ThrowIfCancellationRequested();
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            return;
        }

        // An earlier upgrade may arrive later.
        _currentTierIndex = Math.Max(_currentTierIndex, newTierIndex);
        // The index comes from the rules and the list from the layout, so a tier without a view
        // raises the current index but activates nothing. If tier 3 arrives before tier 2, the
        // index stays at 3 and view 2 is still activated when its turn comes.
        if (newTierIndex >= 0 && newTierIndex < tierViews.Count)
            tierViews[newTierIndex].Activate();
    }
}
