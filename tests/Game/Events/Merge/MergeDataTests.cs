/*
 * Pins how item and chain definitions are read from JSON, how rewards decide whether an item can
 * be collected, how entity groups behave, and which figures a board reports about itself. The
 * first tests turn literal text into definition objects and look at the result, with no board
 * behind them. The later ones build a SmallBoard from a short text, in which slashes part the rows
 * and spaces part the cells, and a callback changes its document before the board starts. The
 * group test works on a bare context, so it shows the entity rules without any game rule on top.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>How a board's definition is read, and what a game can ask about a board.</summary>
public sealed class MergeDataTests
{
    /// <summary>
    /// A filled itemId wins over id wherever it stands in the text, and an empty one gives way to
    /// id. Writing uses one name only, so a definition that is read and written again loses the id
    /// form.
    /// </summary>
    [Theory]
    [InlineData("""{"id":"a"}""", "a")]
    [InlineData("""{"id":"a","itemId":"b"}""", "b")]
    [InlineData("""{"itemId":"b","id":"a"}""", "b")]
    [InlineData("""{"itemId":"","id":"a"}""", "a")]
    public void A_member_of_a_chain_has_its_id_under_two_names(string json, string itemId)
    {
        var member = Json.Read<ChainItemData>(json)!;

        Assert.Equal(itemId, member.ItemId);
        Assert.DoesNotContain("\"id\"", Json.Write(member));
    }

    [Fact]
    public void A_definition_has_its_defaults()
    {
        var item = Json.Read<BoardItemData>(
            """{"idCapability":{"id":"a"},"spawnCapability":{"enabled":true,"type":"MergeItem"},"produceCapability":{"items":[{"itemId":"b","producedInCycle":4}]}}""")!;

        // Enabled is false unless the text sets it, and an output counts once per cycle when no
        // number is given. The producedInCycle of 4 in the text is not taken over: progress starts
        // at 0.
        Assert.False(item.ItemIdCapability!.Enabled);
        Assert.Equal(SpawnerType.MergeItem, item.SpawnCapability!.Type);
        Assert.Equal((1, 0), (item.ProduceCapability!.Items![0].NumItemsInCycle, item.ProduceCapability.Items[0].ProducedInCycle));
    }

    /// <summary>
    /// Without a word from the item, only a list with at least one reward makes it collectable; a
    /// bare 5 is no list. An explicit setting wins both ways, even true with an empty list.
    /// </summary>
    [Theory]
    [InlineData("[1]", null, true)]
    [InlineData("[]", null, false)]
    [InlineData("5", null, false)]
    [InlineData("[1]", false, false)]
    [InlineData("[]", true, true)]
    public void Rewards_make_an_item_collectable_unless_it_says_otherwise(string rewards, bool? says, bool expected)
    {
        var definition = SmallBoard.Item("r");
        definition.ResourceCapability = new() { Enabled = true, Rewards = Json.Tree(rewards) };
        definition.CollectableCapability = says is { } isCollectable ? new() { Enabled = true, IsCollectable = isCollectable } : null;
        using var board = new SmallBoard("r", document => document.Items.Add(definition));

        // The entity on the board and the definition have to agree, since both can be asked.
        Assert.Equal(expected, board.ItemAt(0, 0)!.isCollectable);
        Assert.Equal(expected, definition.IsCollectableResource());
    }

    [Fact]
    public void A_group_keeps_the_order_of_creation_and_a_flag_speaks_once()
    {
        var context = new MergeGameContext();
        var group = context.GetGroup(MergeGameMatcher.Item.NoneOf(MergeGameMatcher.Destroyed));
        List<MergeGameEntity> added = [];
        group.Added += added.Add;
        var items = Enumerable.Range(0, 3).Select(_ => context.CreateEntity()).ToList();

        // Flags are set from the last entity to the first, and twice each. The group must still
        // list the entities as they were created, while Added tells the order of entry, once per
        // entity.
        foreach (var item in items.AsEnumerable().Reverse())
            item.isItem = item.isItem = true;
        // Being destroyed takes the entity out of the group and the reset brings it back, which is
        // why items[1] appears a second time in the added list.
        items[1].isDestroyed = true;
        items[1].isDestroyed = false;

        Assert.Equal(items, group);
        Assert.Equal([items[2], items[1], items[0], items[1]], added);
        // Removing a lock that isn't there and adding a second one both throw; only Replace works
        // in either state.
        Assert.Throws<InvalidOperationException>(items[0].RemoveLock);
        items[0].ReplaceLock(CellType.Box);
        Assert.Throws<InvalidOperationException>(() => items[0].AddLock(CellType.Box));
    }

    [Fact]
    public void The_figures_of_a_board_leave_out_what_lies_outside_its_window()
    {
        using var board = new SmallBoard("w3 w3/w1 w2:1/w1 !w2/#w1 ./. ./. ./s ./. .", document =>
        {
            var spawner = SmallBoard.Item("s");
            spawner.SpawnCapability = new() { Enabled = true, Items = [new() { ItemId = "w1", NumItemsInCycles = 2 }, new() { ItemId = "w1", NumItemsInCycles = 3 }] };
            document.Items.Add(spawner);
            document.HasQueue = true;
        });
        var figures = board.Controller.EngineAnalyticsDataProvider!;

        // Seven of the eight rows of two cells count, which gives 14. The two w3 in the top row
        // are outside, leaving six occupied and eight empty cells.
        Assert.Equal(14, figures.GetBoardSize());
        Assert.Equal(6, figures.GetNumberOfOccupiedCells());
        // These three add up to 5, not to the 6 occupied cells, so they can't be used to work out
        // one from the others.
        Assert.Equal((3, 1, 1), (figures.GetNumberOfFreeElements(), figures.GetNumberOfLockedElements(), figures.GetNumberOfCellsWithBox()));
        Assert.Equal(8, figures.GetNumberOfFreeCellsWithoutItems());
        Assert.Equal((0, 1), (figures.GetNumberOfProducers(), figures.GetNumberOfSpawners()));
        Assert.Equal("""{"w1_1":"2","w2_2":"1","s_0":"1"}""", figures.GetFreeBoardElements());
        Assert.Equal("""{"wood":1}""", figures.GetChainsStatus());
        // Both outputs of the spawner are w1, so their counts are added up: 2 + 3 = 5. An item
        // that spawns nothing gives 0 and an empty text instead of failing.
        Assert.Equal((5, """{"w1":"5"}"""), (figures.GetSpawnerInitialItemsToCreate("s"), figures.GetSpawnerItemsToCreate("s")));
        Assert.Equal((0, ""), (figures.GetSpawnerInitialItemsToCreate("w1"), figures.GetSpawnerItemsToCreate("w1")));
        Assert.True(figures.GetIsQueueActivated());
    }
}
