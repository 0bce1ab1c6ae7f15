/*
 * Makes the merge board fit for bingo and turns it into text and back. At the start a stored
 * snapshot is tested by IsValidSnapshot and handed to the engine through CreateEngineData;
 * IsSoundBoard then judges what the engine has built, and FreeAll and SyncProducerOutputs adapt
 * it. Later SaveBingoSubmission puts the engine's snapshot into the state and stores the whole
 * state under the event id. The save signal comes through OnSaveSnapshot, which stands back during
 * a submission.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Rules.Snapshots;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Events.MergeGames.Bingo.Strategy;

/// <content>The merge board, and how it is stored together with the cards.</content>
public sealed partial class BingoMergeGameStrategy
{
    private const int BoardCells = BingoBoardController.MergeBoardSize * BingoBoardController.MergeBoardSize;

    /// <summary>Whether a stored board has all cells of a bingo board, each in a place of its own.</summary>
    public static bool IsValidSnapshot(string encoded)
    {
        try
        {
            var cells = MergeEngineSnapshotProvider.DeserializeSnapshot(encoded)?.Entities?.Where(entity => entity.isCell).ToList();
            // The right number of cells, all on the board and no two in one place, leaves no gap.
            // Items in the snapshot are not looked at, and text that cannot be read gives false.
            return cells is { Count: BoardCells } && cells.TrueForAll(cell => cell.hasPosition && IsOnBoard(cell.position.Position))
                && cells.DistinctBy(cell => cell.position.Position).Count() == BoardCells;
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>Stores board and state, and leaves both as they were if that fails.</summary>
    public bool SaveBingoSubmission()
    {
        if (_stateData is not { } state)
            return false;
        _analyticsController?.RememberDiscoveredItems();
        var snapshotBefore = state.Shapshot;
        // Looked up only during a submission. The stored text is then remembered too, since it may
        // already have changed by the time the write throws; at other times only the snapshot in
        // the state is put back.
        var stored = _boardController?.IsSubmitting == true ? _balanceData.GetState(_eventId) : null;
        var textBefore = stored?.MiniGameState;
        try
        {
            // Both ways out lie before the first write, so there is nothing to undo.
            if (_boardController?.IsSubmitting == true && stored == null || _engineController?.GetSnapshotAsString() is not { Length: > 0 } snapshot)
                return false;
            state.Shapshot = snapshot;
            _balanceData.SetMiniGameState(_eventId, Json.Write(state));
            return true;
        }
        catch (Exception e)
        {
            state.Shapshot = snapshotBefore;
            stored?.MiniGameState = textBefore;
            return Fail($"Failed to save Bingo state: {e}");
        }
    }

    private static bool IsOnBoard(BoardElementPosition position) =>
        position is { Row: >= 0 and < BingoBoardController.MergeBoardSize, Column: >= 0 and < BingoBoardController.MergeBoardSize };

    /// <summary>Producers follow the configuration. One whose outputs have changed begins its cycle anew.</summary>
    private static void SyncProducerOutputs(IMergeGameQuery query, BingoMergeGameConfigData config)
    {
        foreach (var producer in query.GetProducerEntities())
        {
            // Single throws when a producer on the board has no entry in the configuration.
            // TryInitializeData catches that and reports a failed start or refresh.
            var outputs = config.Items.Single(item => item.ItemIdCapability!.Id == producer.itemId.Id).ProduceCapability!.Items!;
            // Pairs are compared one by one in order, so the same outputs in another order count
            // as changed: (a,2),(b,1) differs from (b,1),(a,2). The clones give the board output
            // objects apart from those of the configuration.
            if (!producer.produce.Items.Select(ToPair).SequenceEqual(outputs.Select(ToPair)))
                producer.ReplaceProduce(outputs.ConvertAll(output => output.Clone()));
        }

        static (string?, int) ToPair(ProduceItemData output) => (output.ItemId, output.NumItemsInCycle);
    }

    /// <summary>Bingo boards know no chains and no crates.</summary>
    private static void FreeAll(IMergeGameQuery query)
    {
        foreach (var entity in query.GetAllCellEntities().Concat(query.GetAllItemsEntities()).Where(entity => entity is { hasLock: true, @lock.Type: not CellType.Free }))
        {
            entity.ReplaceLock(CellType.Free);
            entity.TryToSetInteractionConstraint();
        }
    }

    private MergeGameEngineData CreateEngineData(BingoMergeGameConfigData config, BingoMergeGameStateData state) => new()
    {
        Id = _eventId, EngineSnapshot = state.Shapshot, Items = config.Items, Board = config.Board, Chains = config.Chains, ExtraEntities = [],
    };

    private bool IsSoundBoard(MergeGameEngineController engine, BingoMergeGameConfigData config, bool isFresh)
    {
        if (engine.EngineId != _eventId || engine.EngineAnalyticsDataProvider == null || engine.Query.GetAllCellEntities().Count != BoardCells)
            return false;
        var producers = config.Items.Where(BingoMergeGameConfigValidation.IsProducer).Select(item => item.ItemIdCapability!.Id).ToHashSet();
        // Only a board built from the configuration must hold as many producers as its cells name.
        // A restored one is not held to that number.
        return !isFresh || engine.Query.GetProducerEntities().Count == config.Board.SelectMany(row => row).Count(cell => producers.Contains(cell.ItemId));
    }

    // A submission stores by itself.
    private void OnSaveSnapshot()
    {
        // Without a board controller the comparison with false fails as well, so a signal before
        // the start or after the end stores nothing.
        if (_boardController?.IsSubmitting == false)
            SaveBingoSubmission();
    }
}
