/*
 * Ties the running game to the signals around it and writes its state. Subscribe is called once,
 * at the end of the start, and Deinitialize takes its listeners off. SaveState writes the state
 * object as it stands, while SaveSnapshot first brings producers, board, queue and scrolled rows
 * into it. When the board opens, MakeUpForSilentCompletions looks for a last order or an ending
 * that went unnoticed and sends the missing signal. A developer cheat plays orders up to the next
 * area.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <content>What the game does when something happens, and how it is stored.</content>
public partial class MergeChainGameStrategy
{
    /// <summary>
    /// The order matters: the first key is the step the tutorial signal opens with.
    /// </summary>
    private static readonly List<string> TutorialSteps =
    [
        MiniGameConst.MergeChainFtueBundleKeyStep1, MiniGameConst.MergeChainFtueBundleKeyStep2, MiniGameConst.MergeChainFtueBundleKeyStep3,
        MiniGameConst.MergeChainFtueBundleKeyStep4, MiniGameConst.MergeChainFtueBundleKeyStep5, MiniGameConst.MergeChainFtueBundleKeyStep6,
    ];

    protected virtual void ShowTutorial(int priority)
    {
        // Without the assets no tutorial is shown, and nothing is logged.
        if (_assetController.GetTutorialAsset(TutorialSteps) is not { } assets)
            return;
        var first = TutorialSteps[0];
        SignalBus.Get<MergeChainGameShowTutorialSignal>().Invoke(new()
        {
            EventId = _eventId, EventSubType = _eventSubType, SequenceKind = SequenceKind.Lobby, TutorialAssets = assets, OverridePriority = priority,
            StepAction = new MergeChainGameShowTutorialGameAction(priority, first, assets.GetValueOrDefault(first), _eventId),
        });
    }

    private void Subscribe()
    {
        // Writes the state with the snapshot last taken, not with the board of this moment. That
        // is refreshed only by SaveSnapshot.
        _ordersController.OrderCompleted += (_, _) => SaveState();
        _ordersController.OrderClaimed += SaveState;
        EngineActions.ResourceEntityCollected += OnResourceCollected;
        _paidTaps = new(_eventId, EngineActions, EngineCurrency);
        _subscriptions
            .On(SignalBus.Get<SaveMergeEngineSnapshotSignal>(), _eventId, SaveSnapshot)
            .On(SignalBus.Get<MergeBoardOpenedSignal>(), _eventId, () => MakeUpForSilentCompletions().Forget(MergeChainLiveOpConst.Tag))
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), _eventId, OnEventCompleted)
            .On(SignalBus.Get<MiniGameShowTutorialSignal>(), _eventId, ShowTutorial)
            .On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnMergeGameEnergyGained)
            .On<MergeGameEngineSignals.Cheats.RevealNextArea>(() => RevealNextAreaByCheat().Forget(MergeChainLiveOpConst.Tag))
            .On<MergeGameEngineSignals.Cheats.ActivateSecondaryProducer>(() => _secondaryProducerController?.ActivateForCheat());
    }

    /// <summary>
    /// MakeUpForSilentCompletions takes a stage index of zero beside a completed last order as the
    /// sign that this has not yet run.
    /// </summary>
    private void OnEventCompleted()
    {
        _grandPrizeController.ShowGrandPrizePopup().Forget(MergeChainLiveOpConst.Tag);
        _progressionController.AddPoints(1);
    }

    /// <summary>An item that was in the air when the board closed has completed its order, but nobody heard of it.</summary>
    private async Task MakeUpForSilentCompletions()
    {
        // By the next frame the other listeners of the opening have had their turn.
        await Wait.NextFrame();
        _lockedAreaController?.RevealOwedAreas();

        // The page may have closed between the last merge and its first sight, and nothing merges into another of its kind.
        var last = _ordersController.Orders[^1];
        // Looks for an item the last order asks for that lies unlocked on the board and is not
        // destroyed.
        var made = _engineController.Query.GetAllItemsEntities(item =>
            item is { isOnBoard: true, isDestroyed: false, hasItemId: true } && !item.IsLocked() && last.Items.Contains(item.itemId.Id!)).FirstOrDefault();
        // Two gaps are closed here. If the item is there but its order is open, its creation is
        // announced again, so that the order can complete. If the order is complete but the stage
        // is still zero, only the ending is missing and is started.
        if (made != null && !_ordersController.CompletedOrders.Contains(last.OrderId!))
            SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(_eventId, made);
        else if (_progressionController.StageIndex == 0 && _ordersController.CompletedOrders.Contains(_ordersController.Orders[^1].OrderId!))
            SignalBus.Get<MergeEventCompletedFlowStartedSignal>().Invoke(_eventId);
    }

    private void OnMergeGameEnergyGained(DynamicInventoryUpdatedPayload gained)
    {
        // This signal comes without an event id, so the currency's name decides whether the gain
        // belongs to this event.
        if (gained.CurrencyName == _currencyController.DynamicCurrencyName)
            SignalBus.Get<OnEnergyGainedSignal>().Invoke(_eventId, new(gained.CurrencyName, gained.Amount, gained.Reason));
    }

    // Items go from the board into the queue and back, so board, queue and scrolled rows are stored together.
    private void SaveSnapshot()
    {
        // The producers write into the state object itself, so they must come before SaveState
        // turns it into text.
        _producerCycleController?.SaveState(_stateData.MainProducerCycleState);
        _secondaryProducerController?.SaveState(_stateData.SecondaryProducerState);
        // Without a snapshot none of the three values below is replaced, so board, queue and rows
        // still fit each other.
        if (_engineController.GetSnapshotAsString() is not { } snapshot)
        {
            _logger.Error("Failed to save the merge game engine snapshot!", MergeChainLiveOpConst.Tag);
            return;
        }

        (_stateData.Shapshot, _stateData.QueueState, _stateData.AppliedBoardScrollRows) = (snapshot, _queueController?.GetState(), _engineController.AppliedBoardScrollRows);
        SaveState();
    }

    private void SaveState()
    {
        // Saving is called from event handlers, so an error is logged and goes no further. The
        // state stays in memory, and the next save tries again with all of it.
        try
        {
            _balanceData.SetMiniGameState(_eventId, Json.Write(_stateData));
        }
        catch (Exception e)
        {
            _logger.Error($"TrySetBalanceData raised exception {e}", MergeChainLiveOpConst.Tag);
        }
    }

    /// <summary>For developers: completes the orders up to the one that opens the next area, by putting their items on the board.</summary>
    private async Task RevealNextAreaByCheat()
    {
        if (_lockedAreaController?.GetNextTriggerItemId() is not { } trigger)
        {
            _logger.Warning(_lockedAreaController == null ? "No locked areas configured for this event." : "No remaining locked area to reveal.", MergeChainLiveOpConst.Tag);
            return;
        }

        var query = _engineController.Query;
        var orders = _ordersController.Orders;
        // Takes the orders before the trigger, then the trigger's own, and drops the completed
        // ones. With orders 1 to 5, trigger 4, and 1 and 2 completed, 3 and 4 remain.
        var pending = orders.TakeWhile(order => order.OrderId != trigger).Concat(orders.Where(order => order.OrderId == trigger))
            .Where(order => !_ordersController.CompletedOrders.Contains(order.OrderId!)).ToList();
        var free = new Queue<BoardElementPosition>(query.GetAllCellEntities(cell => query.IsEmptyCell(cell.position.Position)).Select(cell => cell.position.Position));
        // Each order needs a cell for its item. This is checked before the first item is placed,
        // so that a full board is left untouched.
        if (free.Count < pending.Count)
        {
            _logger.Warning($"Not enough free cells ({free.Count}) to reveal next area, needs {pending.Count}.", MergeChainLiveOpConst.Tag);
            return;
        }

        foreach (var order in pending)
        {
            SignalBus.Get<MergeGameEngineSignals.Cheats.CreateBoardElement>().Invoke(order.Items[0], CellType.Free, free.Dequeue());
            // The next item is made only after this order is complete. If the wait runs out, the
            // remaining orders are left alone.
            if (await Wait.UntilAtMost(5, () => _ordersController.CompletedOrders.Contains(order.OrderId!)))
                continue;
            _logger.Warning($"Order {order.OrderId} did not complete in time, aborting reveal-next-area cheat.", MergeChainLiveOpConst.Tag);
            return;
        }
    }
}
