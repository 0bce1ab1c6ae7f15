/*
 * Listens to the engine, the orders and the signals of one event, and passes them on as analytics
 * signals, many with a payload describing the board at that moment. Initialize attaches the
 * handlers and Deinitialize removes them: engine events go through Attach, which stores a removal
 * for each, and signals through _subscriptions, filtered by the event id. Some handlers first
 * decide whether there is anything to report. Between calls it keeps the state data with the ids
 * already reported, the energy counted while a popup is open, and the locked area controller.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MiniGames;
using static Oravine.Game.Events.MergeGames.Reports.MergeBoardReport;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <inheritdoc cref="IMergeGameAnalyticsController"/>
public sealed partial class MergeGameAnalyticsController(
    ILogger logger, IMergeChainOrdersController ordersController, IMergeGameEngineController engineController, IMergeGameMultiplierProvider multiplierProvider,
    string eventId, IMiniGameCurrencyController currencyController, IClaimableClientRewardsService claimableClientRewardsService) : IMergeGameAnalyticsController
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Kept apart from _subscriptions, because it is cleared and filled again with each popup while
    /// the others stay.
    /// </summary>
    private readonly Subscriptions _energyCounter = new();
    /// <summary>
    /// Holds one removal for each handler that Attach has added; Deinitialize runs and then empties
    /// the list, so that a later Initialize starts afresh.
    /// </summary>
    private readonly List<Action> _detachments = [];
    private MergeChainGameStateData? _stateData;
    private IAreaRevealState? _lockedAreaController;
    private int _energySpent;

    /// <summary>
    /// Must not run again before Deinitialize: the handlers would be added a second time and
    /// reports doubled.
    /// </summary>
    public void Initialize(MergeChainGameStateData stateData)
    {
        // Set before the handlers are attached, since OnElementCreated needs the list of reported
        // ids as soon as an element appears.
        _stateData = stateData;
        ordersController.OrderCompleted += OnOrderCompleted;
        AttachToBoard();
        // OnOrderCompleted sends the milestone signals that are heard here, so a completed order
        // comes back to this class and leaves it as a mini-game signal with a payload. The start
        // of a stage is reported as the start of the first milestone.
        _subscriptions
            .On(SignalBus.Get<ProducerCreatedAnalyticsSignal>(), eventId, OnMainProducerShown)
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), eventId, () => Tell<MiniGameChainCompleted>(DescribeLastOrder()))
            .On(SignalBus.Get<MiniGamePopupShownSignal>(), eventId, OnPopupShown)
            .On(SignalBus.Get<MiniGamePopupClosedSignal>(), eventId, _ => _energyCounter.Clear())
            .On(SignalBus.Get<MergeBoardOpenedSignal>(), eventId, () => Tell<MergeGameBoardOpenedSignal>(DescribeBoard()))
            .On(SignalBus.Get<MergeBoardClosedSignal>(), eventId, reason => Tell<MergeGameBoardClosedSignal>(DescribeBoard() with { Reason = reason }))
            .On(SignalBus.Get<MergeEventMilestoneStartedSignal>(), eventId, OnMilestoneStarted)
            .On(SignalBus.Get<MergeEventMilestoneCompletedSignal>(), eventId, rewards => SignalBus.Get<MiniGameMilestoneCompleteSignal>().Invoke(eventId, new(rewards, DescribeLastOrder())))
            .On(SignalBus.Get<MergeEventRewardMapClickedSignal>(), eventId, () => Tell<MiniGameRewardMapButtonSignal>(DescribeLastOrder()))
            .On(SignalBus.Get<MiniGameStageStartedSignal>(), eventId, () => OnMilestoneStarted(ordersController.OrdersWithRewards.FirstOrDefault()?.Rewards))
            .On(SignalBus.Get<SecondaryProducerStateChangedSignal>(), eventId, OnSecondaryProducerChanged);
    }

    public void Deinitialize()
    {
        ordersController.OrderCompleted -= OnOrderCompleted;
        _detachments.ForEach(detach => detach());
        _detachments.Clear();
        _subscriptions.Clear();
        _energyCounter.Clear();
    }

    /// <summary>
    /// OnElementCreated marks reported ids in this object, so after a change of state data the
    /// marks would otherwise go to the old one.
    /// </summary>
    public void Update(MergeChainGameStateData stateData) => _stateData = stateData;

    public void SetLockedAreaController(IAreaRevealState lockedAreaController) => _lockedAreaController = lockedAreaController;

    private void AttachToBoard()
    {
        // The removals capture this local, so they detach from the same object that was attached
        // to, whatever the engine controller returns later.
        var actions = engineController.MergeGameEngineActions;
        // The delegates are kept in variables because a lambda written out again at removal would
        // be a different delegate, and remove nothing.
        Action<MergeData> merged = merge => OnElementCreated(merge.Result);
        Action<ProduceData> produced = produce =>
        {
            // Sent for each produced item, even when OnElementCreated then reports nothing because
            // the id is known.
            SignalBus.Get<OnEnergySpendSignal>().Invoke(eventId);
            OnElementCreated(produce.ProducedEntity);
        };
        Action<SpawnData> spawned = spawn => spawn.SpawnedEntities.ToList().ForEach(OnElementCreated);
        // The spawn component is tested first, so an entity with both components gives the spawner
        // reason; one with neither, or no entity, gives null.
        Action<MergeGameEntity?> boardFull = entity => Tell<MiniGameBoardFull>(DescribeBoard() with
        {
            Reason = entity switch { { hasSpawn: true } => "spawner_tapping", { hasProduce: true } => "producer_tapping", _ => null },
        });
        Action<MergeGameEntity> outOfEnergy = _ => Tell<MiniGameOutOfCurrency>(DescribeBoard());
        Action<MergeGameEntity> removed = entity => Tell<MiniGameChainElementDeleted>(Describe(entity));
        Action<MergeGameEntity> secondaryProduced = entity =>
        {
            SignalBus.Get<MiniGameSecondaryProducerFiredSignal>().Invoke(eventId, IdOf(entity));
            OnElementCreated(entity);
        };
        Action<int> areaRevealed = area => SignalBus.Get<MiniGameLockedAreaRevealedSignal>().Invoke(eventId, area);
        Action<MergeGameEntity, int> upgraded = (_, _) => SignalBus.Get<MiniGameProducerUpgradeSignal>().Invoke(eventId);

        Attach(() => actions.EntitiesMerged += merged, () => actions.EntitiesMerged -= merged);
        Attach(() => actions.EntityProduced += produced, () => actions.EntityProduced -= produced);
        Attach(() => actions.EntitiesSpawned += spawned, () => actions.EntitiesSpawned -= spawned);
        Attach(() => actions.BoardFullAlert += boardFull, () => actions.BoardFullAlert -= boardFull);
        Attach(() => actions.OutOfEnergyAlert += outOfEnergy, () => actions.OutOfEnergyAlert -= outOfEnergy);
        Attach(() => actions.EntitiesSelected += OnSelected, () => actions.EntitiesSelected -= OnSelected);
        Attach(() => actions.EntityRemoved += removed, () => actions.EntityRemoved -= removed);
        Attach(() => actions.ResourceEntityCollected += OnResourceCollected, () => actions.ResourceEntityCollected -= OnResourceCollected);
        Attach(() => actions.SecondaryProducerItemProduced += secondaryProduced, () => actions.SecondaryProducerItemProduced -= secondaryProduced);
        Attach(() => actions.AreaRevealed += areaRevealed, () => actions.AreaRevealed -= areaRevealed);
        Attach(() => actions.ProducerTierChanged += upgraded, () => actions.ProducerTierChanged -= upgraded);
    }

    private void Attach(Action attach, Action detach)
    {
        attach();
        _detachments.Add(detach);
    }

    private void Tell<TSignal>(MiniGameEngineAnalyticsPayload payload) where TSignal : IdentitySignal<string, MiniGameEngineAnalyticsPayload>, new() =>
        SignalBus.Get<TSignal>().Invoke(eventId, payload);

    /// <summary>
    /// Reports an ordinary item or a producer once for each item id in the state data, but a
    /// resource or a spawner each time one is made. When the same ordinary id is made twice, the
    /// second is dropped at the isKnown check.
    /// </summary>
    private void OnElementCreated(MergeGameEntity entity)
    {
        if (_stateData?.AnalyticsReportedForItems is not { } reported)
        {
            logger.Error("Merge Chain event failed to send board element created analytics: state data is null. User experience is not affected.", MergeChainLiveOpConst.Tag);
            return;
        }

        var itemId = IdOf(entity);
        var isSpawner = IsSpawner(entity);
        var isKnown = reported.Contains(itemId);
        if (isKnown && !entity.isResource && !isSpawner)
            return;
        if (!isKnown)
            reported.Add(itemId);

        var payload = Describe(entity);
        // The first match decides: a resource that also produces is reported as a resource.
        if (entity.isResource)
            Tell<MiniGameResourceBoardElementCreated>(payload);
        else if (entity.hasProduce)
            Tell<MiniGameProducerBoardElementCreated>(payload);
        else if (isSpawner)
            Tell<MiniGameSpawnerBoardElementCreated>(payload);
        else
            Tell<MiniGameRegularBoardElementCreated>(payload with { IsPartOfMainChain = ordersController.Orders.Exists(order => order.Items.Contains(itemId)) });
    }

    private void OnMainProducerShown()
    {
        if (Figures?.GetMainProducer() is { } producer)
            OnElementCreated(producer);
    }

    private void OnSelected(MergeGameEntity cell)
    {
        // The selected entity is the cell, while the report describes the item found at its
        // position. Cells that are not locked, or hold no item, send nothing.
        if (cell is { hasLock: true, @lock.Type: CellType.Locked, hasPosition: true } && engineController.Query.GetItemEntityByPosition(cell.position.Position) is { } item)
            Tell<MiniGameChainElementSelected>(Describe(item) with { Source = "user_clicked_on_locked_tile", Reason = "locked_tile_tapping" });
    }

    private void OnResourceCollected(MergeGameEntity entity)
    {
        // ItemRewards is null for an entity without a known resource capability, and the whole
        // element is unset without figures; neither sends a report.
        if (Describe(entity) is { ElementAnalyticsPayload.ItemRewards: not null } payload)
            Tell<MiniGameResourceClaimed>(payload);
    }

    private void OnPopupShown(MiniGamePopupShownPayload shown)
    {
        // The main popup starts the count at 0, while other popups go on from the total so far.
        if (shown.PageName == MergeChainLiveOpConst.Popups.MainPopup)
            _energySpent = 0;
        // Without this, a popup shown before the last one is closed would count each spend twice:
        // 5 spent would add 10.
        _energyCounter.Clear();
        _energyCounter.On(SignalBus.Get<MiniGameDynamicCurrencySpentSignal>(), spent => _energySpent += spent.Amount);
    }

    private void OnOrderCompleted(string orderId, MergeGameEntity element)
    {
        var milestones = ordersController.OrdersWithRewards;
        // An order without rewards is no milestone: its place is -1, and nothing is sent.
        var place = milestones.FindIndex(order => order.OrderId == orderId);
        if (place < 0)
            return;
        SignalBus.Get<MergeEventMilestoneCompletedSignal>().Invoke(eventId, milestones[place].Rewards!);
        // The completion is told before the next start: with 4 milestones and place 1 completed,
        // first the rewards of milestone 2 go out, then those of milestone 3. The last order
        // starts nothing.
        if (!ordersController.IsLastOrder(milestones[place]) && milestones.ElementAtOrDefault(place + 1) is { } next)
            SignalBus.Get<MergeEventMilestoneStartedSignal>().Invoke(eventId, next.Rewards);
    }

    private void OnMilestoneStarted(GenericRewardsData? rewards) => SignalBus.Get<MiniGameMilestoneStartedSignal>().Invoke(eventId, new(rewards, DescribeLastOrder()));

    private void OnSecondaryProducerChanged(SecondaryProducerStateChangedPayload state)
    {
        // The state signal also comes with the first tap and with each item produced; once
        // OnTapped has cleared the pending flag, those changes are not reported as a new charge.
        if (state is { IsActive: true, IsFirstTapPending: true })
            SignalBus.Get<MiniGameSecondaryProducerReadySignal>().Invoke(eventId);
    }
}
