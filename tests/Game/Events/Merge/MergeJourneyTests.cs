/*
 * Plays whole boards without a view, to show that they can be finished, that they share no state
 * and that random input can't corrupt them. Each test opens a HeadlessHost first and then one or
 * two MergeBoardHosts from the named documents, so the boards are disposed before the host they
 * run on. MergePlayer chooses sensible moves, while PressAnything sends signals straight to a
 * board under its id, including ones that come at the wrong time. Success is read from the
 * controller's queries, its snapshot text and the logs.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>The gallery's boards lead somewhere.</summary>
public sealed class MergeJourneyTests
{
    [Theory]
    [InlineData("garden", "orchard-10")]
    [InlineData("tower", "toys-10")]
    [InlineData("picnic", "bread-5")]
    [InlineData("picnic", "lemonade-5")]
    public void A_board_can_be_played_to_the_last_item_of_its_chain(string name, string last)
    {
        using var host = new HeadlessHost();
        var logger = new RecordingLogger();
        using var board = new MergeBoardHost(MergeBoardDocument.Load(name), logger);
        var moves = 0;

        // Two things must hold before the loop ends: the last item lies on the board, and no
        // covered area is left.
        while (!board.Controller.Query.GetBoardItemsMap().ContainsKey(last) || board.Controller.Query.TryGetLowestCoveredAreaIndex(out _))
        {
            // The limit turns a board that is stuck into a failed test instead of an endless loop.
            Assert.True(moves++ < 5000, "It leads nowhere");
            // Energy is topped up whenever it falls below 8, so the test is about the board's
            // chains and not about its economy.
            if (board.CurrencyAmount < 8)
                board.AddEnergy(100);
            // The counter has already gone up, so areas open at moves 100, 200 and so on, not at
            // the very first move.
            if (moves % 100 == 0)
                board.RevealNextArea();
            MergePlayer.Play(board, 1);
        }

        Assert.Empty(logger.Lines);
    }

    [Fact]
    public void Two_boards_at_once_leave_each_other_alone()
    {
        using var host = new HeadlessHost();
        using var played = new MergeBoardHost(MergeBoardDocument.Load("garden"), new RecordingLogger(), "played");
        using var other = new MergeBoardHost(MergeBoardDocument.Load("garden"), new RecordingLogger(), "other");
        // Both boards come from the same document and differ in their id alone. The text taken
        // here would change if a signal or an object of the played board reached the other one.
        var before = other.Controller.GetSnapshotAsString();

        MergePlayer.Play(played, 60);

        Assert.NotEqual(before, played.Controller.GetSnapshotAsString());
        Assert.Equal(before, other.Controller.GetSnapshotAsString());
    }

    [Theory]
    [InlineData("garden")]
    [InlineData("tower")]
    [InlineData("picnic")]
    public void Whatever_is_pressed_no_two_items_ever_share_a_cell(string name)
    {
        using var host = new HeadlessHost();
        using var board = new MergeBoardHost(MergeBoardDocument.Load(name), new RecordingLogger());

        for (var input = 0; input < 3000; input++)
        {
            PressAnything(board);
            // Input 0 is included, so the board has energy from the start and gets more every 500
            // inputs.
            if (input % 500 == 0)
                board.AddEnergy(500);

            // Checked after each single input, so a failure points to the input that caused it.
            // Items must have distinct positions, and each position must belong to a cell.
            var items = board.Controller.Query.GetAllItemsEntities();
            Assert.Equal(items.Count, items.DistinctBy(item => item.position.Position).Count());
            Assert.All(items, item => Assert.NotNull(board.Controller.Query.GetCellEntityByPosition(item.position.Position)));
        }

        Assert.DoesNotContain(host.Logged, line => line.Level >= LogLevel.Warning);
    }

    private static void PressAnything(MergeBoardHost board)
    {
        // Now and then beside the board.
        var from = AnyPlace();
        var to = AnyPlace();
        // The first cases each send one kind of input or report, 9 to 11 let the player make a
        // sensible move so that the board gets on, and all higher numbers end a drag.
        switch (Dice.Int(0, 16))
        {
            case 0:
                SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(board.Id, new ClickData(from, ClickSource.Player));
                break;
            case 1:
                SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(board.Id, from);
                break;
            case 2:
                SignalBus.Get<MergeGameEngineSignals.Delete>().Invoke(board.Id, from);
                break;
            case 3:
                // Nothing ends this drag, so the following inputs may meet an item that is still
                // held.
                SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(board.Id, new DragData(from, null));
                break;
            case 4:
                board.RevealNextArea();
                break;
            case 5:
                SignalBus.Get<MergeGameEngineSignals.AdvanceBoardScroll>().Invoke(board.Id);
                break;
            case 6:
                // The reports of finished animations are sent whether or not one is running, with
                // any row or area, since the rules must stand a report they don't expect.
                SignalBus.Get<MergeGameEngineSignals.BoardScrollAnimationFinished>().Invoke(board.Id, from.Row);
                break;
            case 7:
                SignalBus.Get<MergeGameEngineSignals.AreaRevealAnimationFinished>().Invoke(board.Id, Dice.Int(1, 4));
                break;
            case 8:
                board.Controller.SetEngineActive(false);
                board.Controller.SetEngineActive(true);
                break;
            case < 12:
                MergePlayer.MakeMove(board);
                break;
            default:
                SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(board.Id, new DragData(from, to));
                break;
        }
    }

    /// <summary>
    /// Columns start at -1, so a place may lie left of the board.
    /// </summary>
    private static BoardElementPosition AnyPlace() => new(Dice.Int(0, 12), Dice.Int(-1, 8));
}
