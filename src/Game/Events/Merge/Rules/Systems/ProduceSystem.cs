/*
 * Handles one tapped producer per pass: draws an output, prices it, checks the room, takes the
 * currency and only then places items. Each check that fails leaves before the currency, the cycle
 * or the output counts are touched, so a refused tap costs nothing. Place fills free cells in the
 * provider's order and sends the rest to the queue if one is active. The marks on new items last
 * until Cleanup.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>A tap on a producer costs energy and brings new items, onto free cells or into the queue.</summary>
public sealed class ProduceSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IMergeGameQuery query, IPositionProvider positionProvider,
    MergeGameBoardElementFactory elements, IMergeGameEngineCurrencyController currency, IMultiplierProvider multiplier, IMergeGameEngineConfig config,
    IMergeGameQueueController? queue, IProducerCycleProvider? cycle) : MergeGameSystem
{
    private readonly MergeGameGroup _tapped = context.GetGroup(AllOf(Produce, Clicked).NoneOf(Destroyed));
    private readonly MergeGameGroup _created = context.GetGroup(CreatedByProducerInCurrentSimulation);
    private readonly PositionProviderStrategyType _strategy = config.ProduceStrategy;

    public override void Execute()
    {
        if (_tapped.GetFirstElement() is { produce.Items.Count: > 0 } producer)
            Tap(producer);
    }

    public override void Cleanup()
    {
        while (_created.Count > 0)
            _created[0].isCreatedByProducerInCurrentSimulation = false;
    }

    private void Tap(MergeGameEntity producer)
    {
        var outputs = producer.produce.Items;
        // Every output has used up its share, so this tap opens a new cycle.
        var isExhausted = outputs.TrueForAll(output => output.ProducedInCycle >= output.NumItemsInCycle);
        var drawn = Draw(outputs, isExhausted);

        // The drawn item sets the price, whatever the cycle puts in its place.
        var (itemId, cost) = multiplier.GetMultipliedItemData(drawn.ItemId!);
        // Checked ahead of the room, so a player short of both hears about energy.
        if (currency.CurrencyAmount < cost)
        {
            actions.OutOfEnergyAlert?.Invoke(producer);
            return;
        }

        var itemsPerTap = producer.hasProducerTier ? producer.producerTier.ItemsPerTap : 1;
        var tier = producer.hasProducerTier ? producer.producerTier.TierIndex : 0;
        var usableQueue = queue is { IsActive: true } ? queue : null;
        var places = new Queue<BoardElementPosition>(positionProvider.GetPositions(producer.position.Position, _strategy, query.IsEmptyCell));
        // With a queue one free cell is enough, as the rest overflows. Without one, each main item
        // needs its own cell.
        if (places.Count < (usableQueue != null ? 1 : itemsPerTap))
        {
            actions.BoardFullAlert?.Invoke(producer);
            return;
        }

        var selectedMultiplier = multiplier.SelectedMultiplier;
        var bonusIds = cycle?.GetBonusItemIdsForTap(tier, selectedMultiplier) ?? [];
        // Each bonus id is placed as many times as the main item. With 2 items per tap and one
        // bonus id, 2 * (1 + 1) = 4 cells are needed.
        if (usableQueue == null && places.Count < itemsPerTap * (1 + bonusIds.Count))
        {
            actions.BoardFullAlert?.Invoke(producer);
            return;
        }

        // The last step that can refuse, and the first that changes anything.
        if (!currency.TryUseCurrency(cost))
            return;

        // Moved on only after payment; the bonus ids above were read before this.
        cycle?.CommitSuccessfulTap(tier, selectedMultiplier);
        if (config.RandomizeProducerOutputs)
            Count(outputs, drawn, isExhausted);

        // The cycle is asked anew for each item, and the drawn item is used whenever it names
        // none.
        for (var item = 0; item < itemsPerTap; item++)
            Place(cycle?.GetNextMainItemId(tier) is { } mainId ? multiplier.GetMultipliedItemData(mainId).ItemId : itemId);
        // Bonus items come last, so they are the first to end up in the queue when cells run out.
        foreach (var bonusId in bonusIds)
        {
            for (var item = 0; item < itemsPerTap; item++)
                Place(multiplier.GetMultipliedItemData(bonusId).ItemId);
        }

        void Place(string id)
        {
            // If neither branch applied the item would be lost, but without a queue the check
            // above has made sure of enough cells.
            if (places.TryDequeue(out var place))
            {
                var created = elements.CreateItem(id, CellType.Free, place, producer.id.Id);
                created.isCreatedByProducerInCurrentSimulation = true;
                actions.EntityProduced?.Invoke(new ProduceData(producer, created));
            }
            else if (usableQueue != null)
            {
                actions.QueueEntryAnimationRequested?.Invoke(producer, id);
                usableQueue.Enqueue(id, spawnItems: null, isSecondaryProducerOrigin: false);
            }
        }
    }

    /// <summary>
    /// The weight is what an output still owes in its cycle. With shares of 3 and 1 and two draws
    /// of the first, the weights are 1 and 1. Once all is used up the full shares count again, as
    /// the counters are not yet reset. Without randomizing, the first output is the only one used.
    /// </summary>
    private ProduceItemData Draw(List<ProduceItemData> outputs, bool isExhausted) =>
        config.RandomizeProducerOutputs
            ? WeightedDraw.Pick(outputs, output => isExhausted ? output.NumItemsInCycle : output.NumItemsInCycle - output.ProducedInCycle)
            : outputs[0];

    private static void Count(List<ProduceItemData> outputs, ProduceItemData drawn, bool isExhausted)
    {
        // Reset before the new draw is counted, or the cycle would lose its first item.
        if (isExhausted)
            outputs.ForEach(output => output.ProducedInCycle = 0);
        drawn.ProducedInCycle++;
    }
}
