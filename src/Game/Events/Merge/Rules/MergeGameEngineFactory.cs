/*
 * Fills the shared context with the entities of a board, then builds the engine that plays on it.
 * One Create copies entities from a snapshot, component by component; the other makes cells and
 * items from a board definition and adds the extras. Both end in CreateEngine, which gathers the
 * rules from CreateSystems and hands them over with the context. The entities stand in the context
 * before the first rule is constructed. Nothing here empties the context, so a call adds to
 * whatever it already holds.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules.Snapshots;
using Oravine.Game.Events.Merge.Rules.Systems;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>Puts a board into its world, fresh or as it was saved, and joins the rules that play it.</summary>
public sealed class MergeGameEngineFactory(
    MergeGameContext context, IMergeGameQuery query, IMergeController mergeController, IMergeGameEngineActions actions, IIdProvider idProvider,
    IChainDataProvider chains, IPositionProvider positionProvider, MergeGameBoardElementFactory elements, IMergeGameEngineCurrencyController currency,
    IMergeGameEngineConfig config, IMultiplierProvider multiplier, IProducerCycleProvider? cycle, BoardWindow window, MergeGameEngineData data)
{
    public MergeGameEngine Create(MergeGameEngineSnapshot snapshot)
    {
        // Comes before any entity is made, so that ids handed out later continue from the last one
        // of the saved board instead of starting over among restored ids.
        idProvider.Initialize(snapshot.LastEntityId);
        // A damaged list may have empty places.
        foreach (var saved in (snapshot.Entities ?? []).OfType<MergeGameEntity>())
        {
            var entity = context.CreateEntity();
            // The component objects are handed over as they are, not copied, so the snapshot's
            // entities and the new ones share them from here on.
            foreach (var index in saved.GetComponentIndices())
                entity.AddComponent(index, saved.GetComponent(index)!);
        }
        return CreateEngine();
    }

    public MergeGameEngine Create(IReadOnlyList<List<BoardCellData>> board, IReadOnlyList<CreateEntityParams>? extraEntitiesParams)
    {
        for (var row = 0; row < board.Count; row++)
        {
            // Counts the columns of each row by itself, so a shorter row only yields fewer cells
            // and an empty board yields none.
            for (var column = 0; column < board[row].Count; column++)
                CreateCell(board[row][column], new BoardElementPosition(row, column));
        }

        foreach (var extra in extraEntitiesParams ?? [])
            elements.CreateItem(extra);
        return CreateEngine();
    }

    private void CreateCell(BoardCellData cell, BoardElementPosition position)
    {
        elements.CreateCell(cell.Type, position).TryAddArea(cell.AreaIndex);
        // The cell entity is made even without an item. An item is a second entity at the same
        // position, with the cell's type and area index, so a filled place adds two entities.
        if (cell.HasItem())
            elements.CreateItem(cell.ItemId!, cell.Type, position, sourceEntityId: 0).TryAddArea(cell.AreaIndex);
    }

    private MergeGameEngine CreateEngine()
    {
        // The engine and the rules that take requests must hold this same instance; with one each,
        // they could not reach each other through it.
        var requests = new MergeGameRequests();
        // The spread runs CreateSystems to its end, so all rules are constructed, in order, before
        // the engine's own constructor runs.
        return new MergeGameEngine(context, query, actions, config, requests, [.. CreateSystems(requests)]);
    }

    /// <summary>The order of the rules in each pass. What a later one changes, an earlier one sees in the next pass only.</summary>
    private IEnumerable<MergeGameSystem> CreateSystems(MergeGameRequests requests)
    {
        yield return new InputResetSystem(context);
        yield return new AreaRevealSystem(context, actions, query, requests, data.RevealedAreaCount);
        // Needs a queue and at least one area that moves the board: row counts of 0, 0, 2 add the
        // rule, while 0, 0 or an empty list leave it out.
        if (data.QueueController != null && data.BoardScrollRowsPerArea.Exists(rows => rows > 0))
            yield return new BoardScrollSystem(context, actions, data.QueueController, window, requests, data.BoardScrollRowsPerArea);
        yield return new AvailabilitySystem(context, window);
        yield return new InteractionSystem(context, actions, mergeController);
        yield return new MergeSystem(context, actions, mergeController, elements, positionProvider);
        yield return new RemoveSystem(context, actions);
        yield return new CollectResourcesSystem(context, actions, data.SecondaryProducerProvider);
        if (data.ProducerTierProvider != null)
            yield return new ProducerTierSystem(context, actions, data.ProducerTierProvider);
        yield return new ProduceSystem(
            context, actions, query, positionProvider, elements, currency, multiplier, config, data.QueueController, cycle);
        if (data.QueueController != null)
            yield return new QueueReleaseSystem(actions, positionProvider, elements, query, data.QueueController, requests);
        if (data.SecondaryProducerProvider != null)
            yield return new SecondaryProducerTapSystem(actions, positionProvider, elements, query, requests, data.SecondaryProducerProvider);
        yield return new SpawnSystem(context, actions, positionProvider, query, elements);
        yield return new SelectSystem(context, actions, query, config);
        yield return new ItemInfoSystem(context, actions, chains);
        yield return new HintSystem(context, actions, mergeController, query, config, currency, multiplier);
    }
}
