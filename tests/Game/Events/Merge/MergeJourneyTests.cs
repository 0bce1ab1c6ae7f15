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

        while (!board.Controller.Query.GetBoardItemsMap().ContainsKey(last) || board.Controller.Query.TryGetLowestCoveredAreaIndex(out _))
        {
            Assert.True(moves++ < 5000, "It leads nowhere");
            if (board.CurrencyAmount < 8)
                board.AddEnergy(100);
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
        var before = other.Controller.GetSnapshotAsString();

        MergePlayer.Play(played, 60);

        Assert.NotEqual(before, played.Controller.GetSnapshotAsString());
        Assert.Equal(before, other.Controller.GetSnapshotAsString());
    }
}
