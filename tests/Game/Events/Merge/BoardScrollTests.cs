using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>Hidden areas open, and a tall board moves up.</summary>
public sealed class BoardScrollTests
{
    private const string Tall = ". . ./. . ./.:1 .:2 ./. . ./. . ./. . ./. . ./. . ./w2 . w1";

    [Theory]
    [InlineData(true, 1, 0)]
    [InlineData(false, 2, 2)]
    public void An_opened_area_moves_the_board_by_one_row_and_the_lowest_items_wait_in_the_queue(bool isRowShown, int row, int column)
    {
        using var board = CreateTallBoard();

        board.Host.RevealNextArea();
        Raise<MergeGameEngineSignals.PrepareBoardScroll>(board);
        Assert.True(board.ItemAt(8, 0)!.isUnavailable);

        Raise<MergeGameEngineSignals.AdvanceBoardScroll>(board);
        Assert.Equal(["w2", "w1"], board.Host.Queue!.GetState().Items!.Select(item => item.ItemId));
        Assert.Equal((1, 7), (board.Controller.BoardWindowTopRow, board.Controller.BoardWindowBottomRow));
        Assert.Equal(
            ["AreaRevealed", "BoardScrollPrepared", "QueueEntryAnimationRequested", "QueueEntryAnimationRequested", "BoardScrolled"],
            board.Hooks.Where(hook => hook.StartsWith("Area") || hook.StartsWith("BoardScroll") || hook == "QueueEntryAnimationRequested"));

        board.Hooks.Clear();
        Raise<MergeGameEngineSignals.AdvanceBoardScroll>(board);
        Assert.DoesNotContain("BoardScrolled", board.Hooks);

        if (isRowShown)
            SignalBus.Get<MergeGameEngineSignals.BoardScrollAnimationFinished>().Invoke(board.Host.Id, 1);
        board.Host.ReleaseFromQueue();
        Assert.Equal("w2", board.ItemAt(row, column)?.itemId.Id);
    }

    [Fact]
    public void An_area_is_played_once_it_has_been_shown()
    {
        using var board = new SmallBoard("w1 w1:1 w1:2");

        board.Host.RevealNextArea();
        board.Drag((0, 0), (0, 1));
        Assert.Equal("w1 w1 w1", board.ToString());

        SignalBus.Get<MergeGameEngineSignals.AreaRevealAnimationFinished>().Invoke(board.Host.Id, 1);
        board.Drag((0, 0), (0, 1));
        Assert.Equal(". w2 w1", board.ToString());
    }

    [Fact]
    public void Settling_a_board_scrolls_what_is_owed_at_once()
    {
        using var board = CreateTallBoard();
        board.Host.RevealNextArea();
        board.Host.RevealNextArea();

        Raise<MergeGameEngineSignals.SettleBoardAnimations>(board);

        Assert.Equal(2, board.Controller.AppliedBoardScrollRows);
        Assert.Equal(2, board.Host.Queue!.Count);
        Assert.DoesNotContain("BoardScrolled", board.Hooks);
    }

    private static SmallBoard CreateTallBoard() => new(Tall, document =>
    {
        document.HasQueue = true;
        document.ScrollRowsPerArea = [1, 1];
    });

    private static void Raise<T>(SmallBoard board) where T : Signal<string>, new() => SignalBus.Get<T>().Invoke(board.Host.Id);
}
