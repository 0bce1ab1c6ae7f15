/*
 * Checks how items reach a merge board and when a source refuses: a producer beside the board, its
 * queue, a fed secondary producer, a producer on the grid and items that spawn. Each test draws a
 * SmallBoard and completes its document in the callback, which runs before the host is built, so
 * the rules see the added items from the start. Taps go through Host, clicks through signals, and
 * the result is read back as a picture, as hook names or as counts. AddProducer and AddSpawner
 * supply the definitions that several tests share.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>Where new items come from, and where they go.</summary>
public sealed class ProducerTests
{
    [Fact]
    public void Items_fill_the_board_outwards_from_their_producer_until_it_is_full()
    {
        using var board = new SmallBoard(string.Join('/', Enumerable.Repeat(". . . . . . .", 7)), document =>
        {
            // Row 7 lies just below the last row, 6, so the nearest cell is (6, 3).
            AddProducer(document, 7, 3);
            // One more than the 49 cells take, so that the tap on the full board fails for lack of
            // room and not of energy.
            document.Energy = 50;
        });
        List<(int, int)> places = [];
        board.Controller.MergeGameEngineActions.EntityProduced += data =>
            places.Add((data.ProducedEntity.position.Position.Row, data.ProducedEntity.position.Position.Column));

        for (var tap = 0; tap < 49; tap++)
            board.Host.TapProducer();
        // The places follow the squared distance from (7, 3): 1, 2, 2, 4, 5, 5, 5, 5, 8, 8. Among
        // equals the smaller row comes first, then the smaller column.
        Assert.Equal([(6, 3), (6, 2), (6, 4), (5, 3), (5, 2), (5, 4), (6, 1), (6, 5), (5, 1), (5, 5)], places.Take(10));
        Assert.Equal(49, places.Distinct().Count());

        board.Hooks.Clear();
        board.Host.TapProducer();
        Assert.Equal("BoardFullAlert", board.Hooks[0]);
        Assert.Equal(1, board.Host.CurrencyAmount);

        // The board is still full, but a tap now costs more than the 1 energy left, and the lack
        // of energy is reported first.
        board.Host.ChooseNextMultiplier();
        board.Hooks.Clear();
        board.Host.TapProducer();
        Assert.Equal("OutOfEnergyAlert", board.Hooks[0]);
    }

    [Fact]
    public void Without_a_queue_a_tap_needs_room_for_all_it_brings()
    {
        // One of six cells is taken. The fifth tap would bring three items and three more, six for
        // five free cells, so none of them is placed.
        using var board = new SmallBoard("w3 . ./. . .", document =>
        {
            AddProducer(document, 2, 0);
            document.ItemsPerTap = [3];
            document.BonusItemIds = ["w2"];
        });

        // The fifth tap brings three more.
        for (var tap = 0; tap < 4; tap++)
        {
            board.Host.TapProducer();
            // Just w1 is cleared away, so a bonus w2 that came too early would show in the picture
            // below.
            foreach (var item in board.Controller.Query.GetAllItemsEntities(item => item.itemId.Id == "w1"))
                board.Controller.TryConsumeItem(item.id.Id, () => true);
        }
        board.Host.TapProducer();

        Assert.Equal("w3 . ./. . .", board.ToString());
        Assert.Equal(96, board.Host.CurrencyAmount);
        Assert.Contains("BoardFullAlert", board.Hooks);
    }

    [Fact]
    public void With_a_queue_the_rest_of_a_tap_waits_for_room()
    {
        using var board = new SmallBoard("w3 .", document =>
        {
            AddProducer(document, 1, 0);
            document.ItemsPerTap = [3];
            document.HasQueue = true;
        });

        board.Host.TapProducer();
        Assert.Equal("w3 w1", board.ToString());
        Assert.Equal(2, board.Host.Queue!.Count);

        board.Hooks.Clear();
        board.Host.ReleaseFromQueue();
        Assert.Equal("BoardFullAlert", board.Hooks[0]);
        // A release without room takes nothing from the queue.
        Assert.Equal(2, board.Host.Queue.Count);

        board.Controller.TryConsumeItem(board.ItemAt(0, 0)!.id.Id, () => true);
        board.Host.ReleaseFromQueue();
        Assert.Equal("w1 w1", board.ToString());
        Assert.Equal(1, board.Host.Queue.Count);
    }

    [Fact]
    public void A_random_producer_gives_exactly_its_cycle_before_the_next_one()
    {
        using var board = new SmallBoard(string.Join('/', Enumerable.Repeat(". . . .", 4)), document =>
        {
            // A cycle is 3 + 1 + 0 = 4 items, so four cycles fill the 16 cells exactly. With its
            // count of 0, w3 must not turn up.
            AddProducer(document, 4, 0, ("w1", 3), ("w2", 1), ("w3", 0));
            document.RandomizeProducerOutputs = true;
        });

        for (var cycle = 1; cycle <= 4; cycle++)
        {
            for (var tap = 0; tap < 4; tap++)
                board.Host.TapProducer();
            // The order within a cycle is random, so the counts are compared after its last tap: 6
            // w1 and 2 w2 after the second cycle.
            Assert.Equal([("w1", 3 * cycle), ("w2", cycle)], board.Controller.Query.GetBoardItemsMap().OrderBy(item => item.Key).Select(item => (item.Key, item.Value)));
        }
    }

    [Fact]
    public void A_collected_upgrade_raises_the_producer_by_one_tier()
    {
        using var board = new SmallBoard("up up up", document =>
        {
            var upgrade = SmallBoard.Item("up");
            upgrade.UpgradeItemCapability = new() { Enabled = true };
            document.Items.Add(upgrade);
            AddProducer(document, 1, 0);
            document.ItemsPerTap = [1, 2, 3];
        });

        for (var column = 0; column < 3; column++)
            board.DoubleClick(0, column);

        // Three tiers end at index 2: the first two upgrades raise it, the third is consumed
        // without a change.
        Assert.Equal(2, board.Controller.Query.GetProducerEntities()[0].producerTier.TierIndex);
        Assert.Equal(2, board.Hooks.Count(hook => hook == "ProducerTierChanged"));
        Assert.Equal(3, board.Hooks.Count(hook => hook == "ProducerItemConsumed"));
        Assert.Equal(". . .", board.ToString());
    }

    [Fact]
    public void The_secondary_producer_gives_its_items_once_it_is_fed()
    {
        using var board = new SmallBoard("honey honey ./. . .", document =>
        {
            var honey = SmallBoard.Item("honey");
            honey.ResourceCapability = new() { Enabled = true };
            honey.CollectableCapability = new() { Enabled = true, IsCollectable = true };
            document.Items.Add(honey);
            // The chain gives honey something to merge into; without it the refused merge below
            // would prove nothing.
            document.Chains["honey"] = [new() { ItemId = "honey" }, new() { ItemId = "w3" }];
            document.SecondaryProducer = new("honey", TapsPerFeed: 1, ["w2"]);
        });

        board.Host.TapSecondaryProducer();
        Assert.Equal("honey honey ./. . .", board.ToString());

        // While it is active, its food can neither be fed nor merged.
        board.DoubleClick(0, 0);
        board.DoubleClick(0, 1);
        Assert.Equal(". honey ./. . .", board.ToString());

        board.Host.TapSecondaryProducer();
        board.Host.TapSecondaryProducer();
        Assert.Equal("w2 honey ./. . .", board.ToString());
        Assert.True(board.ItemAt(0, 0)!.isSecondaryProducerOrigin);
    }

    [Fact]
    public void A_producer_on_the_grid_is_selected_before_it_produces()
    {
        using var board = new SmallBoard("p . .", document =>
        {
            var producer = SmallBoard.Item("p", MergeType.None);
            producer.ProduceCapability = new() { Enabled = true, Items = [new() { ItemId = "w1" }] };
            document.Items.Add(producer);
            document.SelectProducerBeforeProducing = true;
        });

        board.Click(0, 0, ClickSource.Auto);
        board.Click(0, 0, ClickSource.Auto);
        Assert.Equal("p . .", board.ToString());

        board.Click(0, 0);
        Assert.Equal("p w1 .", board.ToString());
    }

    [Fact]
    public void A_spawner_fills_the_cells_around_it_and_leaves()
    {
        using var board = new SmallBoard("s . ./. . ./. . .", document => AddSpawner(document, SpawnerType.Spawner, 3));

        // The click hits an empty corner, so the spawner needs no tap of its own when its items
        // have room.
        board.Click(2, 2);

        Assert.Equal(". w1 ./w1 w1 ./. . .", board.ToString());
        Assert.Equal([(1, 0, 11), (0, 1, 12), (1, 1, 13)], board.Spawned!.SpawnedEntities.Select(item =>
            (item.position.Position.Row, item.position.Position.Column, item.id.Id)));
    }

    [Fact]
    public void A_spawner_without_room_gives_one_item_with_each_tap_and_keeps_the_rest()
    {
        // Three items face two free cells, so the spawner holds them back and has to be clicked.
        using var board = new SmallBoard("s w3 ./w3 w3 .", document => AddSpawner(document, SpawnerType.Spawner, 3));

        board.Click(0, 0);
        Assert.Equal("s w3 ./w3 w3 .", board.ToString());

        board.Click(0, 0);
        board.Click(0, 0, ClickSource.Auto);
        Assert.Equal("s w3 w1/w3 w3 .", board.ToString());

        board.Click(0, 0);
        board.Hooks.Clear();
        board.Click(0, 0);
        Assert.Contains("BoardFullAlert", board.Hooks);
        // Two of the three items have filled the free cells; the count kept in the spawner went
        // down with each.
        Assert.Equal(1, board.ItemAt(0, 0)!.spawn.Items[0].NumItemsInCycles);
    }

    [Fact]
    public void An_item_that_spawns_stays_when_it_is_empty()
    {
        // Eight items match the eight free cells; unlike the Spawner type, this one keeps its own
        // cell.
        using var board = new SmallBoard("s . ./. . ./. . .", document => AddSpawner(document, SpawnerType.MergeItem, 8));

        board.Click(2, 2);

        Assert.Equal("s w1 w1/w1 w1 w1/w1 w1 w1", board.ToString());
    }

    /// <summary>
    /// Defines p and puts it beside the grid, so the picture need not name it. Without outputs it
    /// gives w1; a count is the item's share of one cycle.
    /// </summary>
    private static void AddProducer(MergeBoardDocument document, int row, int column, params (string Id, int Count)[] outputs)
    {
        var producer = SmallBoard.Item("p", MergeType.None);
        if (outputs.Length == 0)
            outputs = [("w1", 1)];
        producer.ProduceCapability = new() { Enabled = true, Items = [.. outputs.Select(output => new ProduceItemData { ItemId = output.Id, NumItemsInCycle = output.Count })] };
        document.Items.Add(producer);
        document.Beside.Add(new("p", row, column));
    }

    /// <summary>
    /// Only defines s; the picture has to place it. The count is the whole stock of w1.
    /// </summary>
    private static void AddSpawner(MergeBoardDocument document, SpawnerType type, int count)
    {
        var spawner = SmallBoard.Item("s");
        spawner.SpawnCapability = new() { Enabled = true, Type = type, Items = [new() { ItemId = "w1", NumItemsInCycles = count }] };
        document.Items.Add(spawner);
    }
}
