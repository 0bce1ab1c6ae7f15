/*
 * Connects the signal bus to the engine and holds the cheats. Subscribe wraps the handlers in
 * guards: WhileActive drops a signal on a closed board, ForThis drops one meant for another
 * engine. The cheats change entities themselves and, where the rules must react, run a pass
 * through a click on no cell. Subscribe needs the engine and EngineId, so it follows a successful
 * Build.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Rules.MergeGameEngineSignals;

namespace Oravine.Game.Events.Merge.Rules;

/// <content>Which signal does what, and when. A player acts only on an active board; what the view still shows may end on a closed one.</content>
public sealed partial class MergeGameEngineController
{
    // On no cell: a click there changes nothing, but runs a pass.
    private static readonly ClickData ClickNowhere = new(new BoardElementPosition(100, 100), ClickSource.Auto);

    private void Subscribe()
    {
        // The handlers bind to the engine of this moment, so a later change of the field would not
        // reach them.
        var engine = _engine!;
        // Reveals, scrolls and finished animations have no WhileActive, so they also work on a
        // closed board. The cheats and Tick carry no engine id and are not filtered by one.
        _subscriptions
            .On(SignalBus.Get<Click>(), EngineId, WhileActive<ClickData>(engine.Click))
            .On(SignalBus.Get<DoubleClick>(), EngineId, WhileActive<BoardElementPosition>(engine.DoubleClick))
            .On(SignalBus.Get<DragStart>(), EngineId, WhileActive<DragData>(engine.StartDrag))
            .On(SignalBus.Get<DragEnd>(), EngineId, EndDrag)
            .On(SignalBus.Get<Delete>(), EngineId, WhileActive<BoardElementPosition>(engine.Delete))
            .On(SignalBus.Get<Tick>(), WhileActive(engine.Tick))
            .On(SignalBus.Get<QueueRelease>(), ForThis(WhileActive(engine.ReleaseFromQueue)))
            .On(SignalBus.Get<SecondaryProducerTap>(), ForThis(WhileActive(engine.TapSecondaryProducer)))
            .On(SignalBus.Get<RevealNextArea>(), ForThis(engine.RevealNextArea))
            .On(SignalBus.Get<AreaRevealAnimationFinished>(), EngineId, engine.AreaRevealAnimationFinished)
            .On(SignalBus.Get<PrepareBoardScroll>(), ForThis(engine.PrepareBoardScroll))
            .On(SignalBus.Get<AdvanceBoardScroll>(), ForThis(engine.AdvanceBoardScroll))
            .On(SignalBus.Get<BoardScrollAnimationFinished>(), EngineId, engine.BoardScrollAnimationFinished)
            .On(SignalBus.Get<SettleBoardAnimations>(), ForThis(engine.SettleBoardAnimations))
            .On(SignalBus.Get<Cheats.CreateBoardElement>(), CreateElement)
            .On(SignalBus.Get<Cheats.ClearBoard>(), ClearBoard)
            .On(SignalBus.Get<Cheats.GrantProducerUpgrade>(), WhileActive(GrantProducerUpgrade))
            .On(SignalBus.Get<Cheats.ResetProducerUpgrade>(), WhileActive(ResetProducerUpgrade));
    }

    // Whatever is still in the hand when the board closes flies home from where it is dropped.
    private void EndDrag(DragData drag) => _engine!.EndDrag(IsEngineActive ? drag : drag with { EndPosition = drag.StartPosition });

    /// <summary>
    /// The state is read at each signal, not when subscribing, so one subscription serves through
    /// any number of openings and closings.
    /// </summary>
    private Action WhileActive(Action operation) => () =>
    {
        if (IsEngineActive)
            operation();
    };

    private Action<T> WhileActive<T>(Action<T> operation) => value =>
    {
        if (IsEngineActive)
            operation(value);
    };

    /// <summary>
    /// For signals whose only value is the engine id: it is compared here and then dropped, as the
    /// operation takes no argument.
    /// </summary>
    private Action<string> ForThis(Action operation) => engineId =>
    {
        if (engineId == EngineId)
            operation();
    };

    private void CreateElement(string itemId, CellType type, BoardElementPosition position)
    {
        if (!IsEngineActive)
            return;

        // The factory does not check for a cell, so it is done here, before an entity exists that
        // would have no place.
        if (Query.GetCellEntityByPosition(position) == null)
        {
            _logger.Warning($"Cannot create cheat item at row {position.Row}, column {position.Column}: no board cell exists.", MergeGameEngineConst.Tag);
            return;
        }

        var item = _elements.CreateItem(itemId, type, position, sourceEntityId: 0);
        MergeGameEngineActions.EntityCreatedFromCheats?.Invoke(item);
        // The new item is reported first; this click then runs the pass, which ends in
        // SimulationEnded.
        _engine!.Click(ClickNowhere);
    }

    private void ClearBoard()
    {
        if (IsEngineActive)
            return;

        foreach (var item in Query.GetAllItemsEntities())
            item.isDestroyed = true;
        foreach (var cell in Query.GetAllCellEntities())
            cell.@lock.Type = CellType.Free;
        _engine!.Click(ClickNowhere);
    }

    private void GrantProducerUpgrade()
    {
        // Without a tier provider this returns silently; with one but no matching producer,
        // FindProducerWithTier has already logged a warning.
        if (_producerTierProvider == null || FindProducerWithTier() is not { } producer)
            return;

        var tier = producer.producerTier.TierIndex;
        // Tiers count from 0: with a TierCount of 3 the highest is 2, so tier 1 still rises and
        // tier 2 only gives the warning.
        var highest = _producerTierProvider.TierCount - 1;
        if (tier < highest)
            SetProducerTier(producer, tier + 1);
        else
            _logger.Warning($"Producer is already at max tier ({tier} of {highest}, 0-indexed).", MergeGameEngineConst.Tag);
    }

    private void ResetProducerUpgrade()
    {
        if (_producerTierProvider != null && FindProducerWithTier() is { } producer)
            SetProducerTier(producer, 0);
    }

    /// <summary>
    /// Takes the first producer with a tier component, so with several of them the cheats change
    /// just that one.
    /// </summary>
    private MergeGameEntity? FindProducerWithTier()
    {
        var producer = Query.GetProducerEntities(entity => entity.hasProducerTier).FirstOrDefault();
        if (producer == null)
            _logger.Warning("No producer with a tier found.", MergeGameEngineConst.Tag);
        return producer;
    }

    /// <summary>
    /// Callers must have checked the tier provider. No pass runs here; listeners learn of the new
    /// tier through ProducerTierChanged alone.
    /// </summary>
    private void SetProducerTier(MergeGameEntity producer, int tier)
    {
        producer.ReplaceProducerTier(_producerTierProvider!.GetItemsPerTap(tier), tier);
        MergeGameEngineActions.ProducerTierChanged?.Invoke(producer, tier);
    }
}
