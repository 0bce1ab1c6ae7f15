/*
 * Checks that a board stored in a file comes back as it was, even after a crash, a broken
 * definition or damaged text. Open starts a board on the file that all boards of one test share,
 * so opening a second one reads what the first has stored. Describe puts the state into lines of
 * text, and most tests compare those lines from before and after. Several tests write the file
 * themselves first, to see how the reader handles text that no running board would store.
 */
using System.Security.Cryptography;
using System.Text;
using MessagePack;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Rules.Snapshots;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>A board goes on as it was left.</summary>
public sealed class MergeSnapshotTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();
    /// <summary>
    /// xUnit makes a new instance for each test case, so each has a directory of its own and no
    /// stored board leaks from one to the next.
    /// </summary>
    private readonly string _file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "board.json");

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(Path.GetDirectoryName(_file)!, recursive: true);
    }

    /// <summary>
    /// The length, both ends and the hash pin the text to the last character. A change in member
    /// order, number format or packing fails here, because boards stored earlier could no longer be
    /// read.
    /// </summary>
    [Fact]
    public void The_text_of_a_board_has_the_form_that_stored_boards_have()
    {
        using var board = new SmallBoard(".");
        var text = board.Controller.GetSnapshotAsString()!;

        Assert.Equal(492, text.Length);
        Assert.StartsWith("kpEAltk1VmVs", text);
        Assert.EndsWith("AAAIMDREVFgE=", text);
        Assert.Equal("e4fc73a04d0f25f2e958d5941158b51bfe1d0cd8f1843cbf42304bde44426414", Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text))));
        // A board of one empty cell has a single entity, the cell, so the last number given out is
        // 1.
        Assert.Equal(1, MergeEngineSnapshotProvider.DeserializeSnapshot(text)!.LastEntityId);
    }

    [Theory]
    [InlineData("garden")]
    [InlineData("tower")]
    [InlineData("picnic")]
    public void A_closed_board_opens_again_with_the_same_items_queue_and_window(string name)
    {
        List<string> before;
        // The block ends before the board is opened again, so the first one has been disposed by
        // then.
        using (var board = Open(name))
        {
            MergePlayer.Play(board, 60);
            before = Describe(board);
        }

        using var again = Open(name);
        Assert.Equal(before, Describe(again));
        Assert.Empty(_logger.Lines);

        // New items are numbered on.
        MergePlayer.Play(again, 10);
        Assert.Equal(again.Controller.Query.GetAllItemsEntities().Count, again.Controller.Query.GetAllItemsEntities().DistinctBy(item => item.id.Id).Count());
    }

    [Fact]
    public void A_killed_game_loses_no_more_than_its_last_moment()
    {
        using var board = Open("garden");
        board.TapProducer();
        // The first board is not disposed before the second opens, as if the game had been killed.
        // What the second finds was stored while the board ran, within 0.75 seconds of the tap.
        _host.Run(0.75);

        using var again = Open("garden");
        Assert.Equal(Describe(board), Describe(again));
    }

    [Fact]
    public void A_broken_definition_keeps_the_stored_board()
    {
        List<string> before;
        using (var board = Open("garden"))
        {
            board.TapProducer();
            before = Describe(board);
        }

        // A document without cells makes the controller fail to start. It then has no snapshot to
        // give, and neither the save signal nor the disposal may replace the stored board with
        // nothing.
        using (var broken = Open("garden", document => document.Board = []))
        {
            Assert.Single(_logger.Lines, line => line.StartsWith("Failed to initialize MergeGameEngineController"));
            Assert.Null(broken.Controller.GetSnapshotAsString());
            broken.ChooseNextMultiplier();
            SignalBus.Get<SaveMergeEngineSnapshotSignal>().Invoke(broken.Id);
        }

        using var again = Open("garden");
        Assert.Equal(before, Describe(again));
        // The multiplier chosen on the broken board was stored all the same: the state is written,
        // only its board is left as it was.
        Assert.Equal(2, again.SelectedMultiplier);
    }

    /// <summary>
    /// The last value tells whether an error is logged. Text that can't be read is reported; text
    /// that can be read but holds no board gives a new one in silence.
    /// </summary>
    [Theory]
    [InlineData("no base 64", true)]
    [InlineData("kpEAltk1VmVs", true)]
    [InlineData("wA==", false)]
    [InlineData("ksAA", false)]
    [InlineData("", false)]
    public void A_text_that_holds_no_board_gives_a_fresh_one(string text, bool isDamaged)
    {
        File.WriteAllText(_file, Json.Write(new MergeBoardState { Snapshot = text, Energy = 5 }));

        using var board = Open("garden");

        Assert.Equal(49, board.Controller.Query.GetAllCellEntities().Count);
        // The energy stands beside the snapshot in the state, so it survives when the board is
        // lost.
        Assert.Equal(5, board.CurrencyAmount);
        Assert.Equal(isDamaged, _logger.Lines.Any(line => line.StartsWith("Failed to deserialize snapshot from string: ")));
    }

    [Fact]
    public void A_list_with_an_empty_place_keeps_all_others()
    {
        List<string> before;
        using (var board = Open("garden"))
        {
            board.TapProducer();
            before = Describe(board);
        }

        // The list begins with its length in two bytes.
        var state = Json.Read<MergeBoardState>(File.ReadAllText(_file))!;
        var bytes = Convert.FromBase64String(state.Snapshot!);
        // The position of the length bytes depends on this marker, so the test stops here if the
        // list is ever stored in another form.
        Assert.Equal(MessagePackCode.Array16, bytes[1]);
        // The length is stored high byte first. A list of 255 is 0 and 255; one more makes 256,
        // written below as 1 and 0. The empty entry goes in front, and the other bytes follow
        // unchanged.
        var count = (bytes[2] << 8 | bytes[3]) + 1;
        state.Snapshot = Convert.ToBase64String([bytes[0], bytes[1], (byte)(count >> 8), (byte)count, MessagePackCode.Nil, .. bytes[4..]]);
        File.WriteAllText(_file, Json.Write(state));

        using var again = Open("garden");
        Assert.Equal(before, Describe(again));
        Assert.Empty(_logger.Lines);
    }

    [Fact]
    public void Outputs_that_are_stored_short_keep_their_usual_count()
    {
        // An array with the name alone stands for data stored without the counts. The missing
        // count must become 1, the usual one, and not the 0 that an integer has by default.
        var stored = MessagePackSerializer.Deserialize<ProduceItemData>(MessagePackSerializer.Serialize(new object[] { "w1" }));

        Assert.Equal(("w1", 1, 0), (stored.ItemId, stored.NumItemsInCycle, stored.ProducedInCycle));
    }

    [Fact]
    public void A_restored_board_follows_the_configuration_in_what_can_be_deleted()
    {
        // The first board runs one step and is stored with the plain configuration. The second is
        // restored from that text, so the flag it shows must come from the changed document.
        using (Open("garden"))
            _host.Step();

        using var board = Open("garden", document => document.Items.ForEach(item => item.RemoveCapability = new() { IsRemovable = true }));

        Assert.All(board.Controller.Query.GetAllItemsEntities(), item => Assert.True(item.isRemovable));
    }

    /// <summary>
    /// The items stay in the order of the query, so a change of order counts as a difference too. A
    /// board without a queue simply adds no queue lines.
    /// </summary>
    private static List<string> Describe(MergeBoardHost board) =>
    [
        .. board.Controller.Query.GetAllItemsEntities().Select(item => $"{item.id.Id} {item.itemId.Id} {item.@lock.Type} {item.position.Position} {item.isCovered}"),
        .. (board.Queue?.GetState().Items ?? []).Select(item => $"queued {item.ItemId} {item.SpawnItems?.Count}"),
        $"{board.Controller.BoardWindowTopRow} {board.RevealedAreas} {board.CurrencyAmount} {board.SecondaryTaps}",
    ];

    private MergeBoardHost Open(string name, Action<MergeBoardDocument>? change = null)
    {
        var document = MergeBoardDocument.Load(name);
        // The change is made before the host reads the document, so the board starts with it.
        change?.Invoke(document);
        return new MergeBoardHost(document, _logger, name, _file);
    }
}
