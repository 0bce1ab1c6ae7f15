/*
 * Measures the merge rules without drawing, on a board whose cells all hold the same item.
 * MergeAgain drags one item onto its neighbour through signals, times that together with the
 * snapshot, and restores the board before the next merge. The idle benchmark times only the host's
 * tick.
 */
using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Benchmarks;

/// <summary>The rules of a full merge board of seven by seven.</summary>
internal static class MergeBenchmarks
{
    private static readonly BoardElementPosition From = new(3, 2);
    private static readonly BoardElementPosition To = new(3, 3);

    [Benchmark("A merge with its snapshot, first on the board", 2)]
    private static Func<double> Merge() => () => MergeAgain(merges: 50);

    /// <summary>
    /// The first 2,000 merges only give the board a past; the result comes from the 50 after them,
    /// so it shows whether costs grow with the number of merges.
    /// </summary>
    [Benchmark("A merge with its snapshot, after 2,000 merges", 2)]
    private static Func<double> MergeLate() => () => MergeAgain(merges: 2050);

    [Benchmark("A frame of a merge board on which nothing moves", 0.01, NoGarbage = true)]
    private static Action Idle()
    {
        // Not disposed here, as the board must outlive this method for the returned tick to have
        // work.
        var board = CreateFullBoard();
        board.Controller.EngineConfig.IsHintEnabled = false;
        return MergeBoardHost.Tick;
    }

    /// <summary>The middle of the last fifty.</summary>
    private static double MergeAgain(int merges)
    {
        using var board = CreateFullBoard();
        var times = new List<double>();
        for (var merge = 0; merge < merges; merge++)
        {
            var started = Stopwatch.GetTimestamp();
            SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(board.Id, new DragData(From, null));
            SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(board.Id, new DragData(From, To));
            _ = board.Controller.GetSnapshotAsString();
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);

            // Fill the board up again.
            if (board.Controller.Query.GetItemEntityByPosition(To) is not { itemId.Id: "orchard-2" } result)
                throw new InvalidOperationException("Nothing has merged");
            // The clock has been read already, so this isn't measured. The result must go first,
            // then both cells get an "orchard-1" again and the next merge finds the same board.
            board.Controller.TryConsumeItem(result.id.Id, () => true);
            foreach (var place in new[] { From, To })
                SignalBus.Get<MergeGameEngineSignals.Cheats.CreateBoardElement>().Invoke("orchard-1", CellType.Free, place);
        }
        return times.TakeLast(50).Order().ElementAt(25);
    }

    private static MergeBoardHost CreateFullBoard()
    {
        var document = MergeBoardDocument.Load("garden");
        foreach (var cell in document.Board.SelectMany(row => row))
            (cell.Type, cell.ItemId) = (CellType.Free, "orchard-1");
        return new MergeBoardHost(document, new SilentLogger());
    }
}
