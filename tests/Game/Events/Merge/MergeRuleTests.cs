/*
 * Checks the rules of a board through SmallBoard, which is written as text, takes drags, clicks
 * and deletions, and can be written as text again. Slashes part the rows; a dot is an empty cell,
 * # a box, ! a lock, and #! both. Most tests make one input and then look at two things: the
 * board's text and Hooks, the list of events in the order they were raised. Hooks is cleared where
 * earlier events would get in the way. The rest covers hints, which depend on time, and items that
 * a game takes from the board.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>What happens when items are dragged, merged, clicked and deleted.</summary>
public sealed class MergeRuleTests
{
    [Fact]
    public void Two_equal_items_merge_into_the_next_one_and_open_what_is_beside_them()
    {
        using var board = new SmallBoard("w1 w1 #w2/. . ./. . .");

        board.Drag((0, 0), (0, 1));

        Assert.Equal(". w2 w2/. . ./. . .", board.ToString());
        // Nine cells and three items have the numbers 1 to 12, so the merged item is a new entity
        // with 13 and neither of the old two.
        Assert.Equal(13, board.ItemAt(0, 1)!.id.Id);
        // Numbers go cell by cell, each cell before its item. So 8 is the cell below the merge, 1
        // the one to the left, 5 the one to the right, and 6 the w2 that was boxed there.
        Assert.Equal([8, 1, 5, 6], board.Merged!.UnlockedEntities.Select(entity => entity.id.Id));
        Assert.Equal(["DragEnded", "EntitiesMerged", "ItemInfoUpdated", "HintDeactivated", "SimulationEnded"], board.Hooks);

        // The w2 on the right can take part now because the first merge removed its box.
        board.Drag((0, 1), (0, 2));

        Assert.Equal(". . w3/. . ./. . .", board.ToString());
        Assert.Equal(14, board.ItemAt(0, 2)!.id.Id);
    }

    /// <summary>
    /// The target decides: an empty cell takes the item, a locked equal one merges, and a box or an
    /// item marked :1 refuses even an equal one. Two free items that can't merge change places,
    /// which is also what happens to equal ones at the end of their chain.
    /// </summary>
    [Theory]
    [InlineData("w1 .", ". w1", "EntityMoved")]
    [InlineData("w1 w2", "w2 w1", "EntitiesSwapped")]
    [InlineData("w1 !w1", ". w2", "EntitiesMerged")]
    [InlineData("w1 !w2", "w1 !w2", "DragCanceled")]
    [InlineData("w1 #w1", "w1 #w1", "DragCanceled")]
    [InlineData("w1 #.", "w1 #.", "DragCanceled")]
    [InlineData("w1 w1:1", "w1 w1", "DragCanceled")]
    [InlineData("w3 w3", "w3 w3", "EntitiesSwapped")]
    [InlineData("odd odd", "odd odd", "EntitiesSwapped")]
    [InlineData("plain w1", "w1 plain", "EntitiesSwapped")]
    [InlineData("can w2", ". tree", "EntitiesMerged")]
    [InlineData("w2 can", "can w2", "EntitiesSwapped")]
    [InlineData("up up", "up up", "EntitiesSwapped")]
    [InlineData("lost lost", "lost lost", "EntitiesSwapped")]
    public void A_dropped_item_does_what_its_target_allows(string before, string after, string hook)
    {
        using var board = new SmallBoard(before, document =>
        {
            // One in no chain, one without a way to merge, one with a single partner, an upgrade, and one whose chain goes on to an unknown item.
            var plain = SmallBoard.Item("plain");
            plain.MergeCapability = null;
            var can = SmallBoard.Item("can", MergeType.SpecificItem);
            // This works in one direction only. Dropping can on w2 gives the item after can in its
            // own chain, tree, while dropping w2 on can swaps them.
            can.MergeCapability!.SpecificMergeItem = "w2";
            var upgrade = SmallBoard.Item("up");
            upgrade.UpgradeItemCapability = new() { Enabled = true };
            document.Items.AddRange([SmallBoard.Item("odd"), plain, can, SmallBoard.Item("tree"), upgrade, SmallBoard.Item("lost")]);
            document.Chains["water"] = [new() { ItemId = "can" }, new() { ItemId = "tree" }];
            document.Chains["tools"] = [new() { ItemId = "up" }, new() { ItemId = "tree" }];
            document.Chains["gone"] = [new() { ItemId = "lost" }, new() { ItemId = "nowhere" }];
        });

        board.Drag((0, 0), (0, 1));

        Assert.Equal(after, board.ToString());
        // Only the first two events are compared, since what follows them differs from case to
        // case.
        Assert.Equal(["DragEnded", hook], board.Hooks.Take(2));
        Assert.Empty(board.Logged);
    }

    /// <summary>
    /// The three ends are the cell where the drag began, a row below the board, and no cell at all.
    /// Each is answered with a cancel, which is what tells the view to bring the item home.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0)]
    [InlineData(null, 0)]
    public void An_item_dropped_beside_the_board_or_where_it_was_flies_back(int? row, int column)
    {
        using var board = new SmallBoard("w1 .");

        board.Drag((0, 0), row is { } end ? (end, column) : null);

        Assert.Equal("w1 .", board.ToString());
        Assert.Equal(["DragEnded", "DragCanceled"], board.Hooks.Take(2));
    }

    [Fact]
    public void A_locked_box_needs_two_merges()
    {
        using var board = new SmallBoard("w1 w1 #!w2/. . w1/. . w1");

        // A merge beside the cell takes off the box but leaves the lock, and a locked item can't
        // be dragged.
        board.Drag((0, 0), (0, 1));
        Assert.Equal(". w2 !w2/. . w1/. . w1", board.ToString());
        Assert.True(board.ItemAt(0, 2)!.interactionConstraint.DisabledDragging);

        // The second merge has to be made on the locked item itself, by dropping its equal on it.
        // The result is free.
        board.Drag((0, 1), (0, 2));
        Assert.Equal(". . w3/. . w1/. . w1", board.ToString());
    }

    [Fact]
    public void A_click_selects_one_item_until_a_drag_begins()
    {
        using var board = new SmallBoard("w1 w2 !.");

        board.Click(0, 0);
        board.Click(0, 1);
        // Selecting the second item has dropped the first, so there is one selected cell at a
        // time.
        Assert.Equal([new(0, 1)], Selected(board));

        board.Hooks.Clear();
        // A click on what is already selected raises an event of its own and does not select it
        // again.
        board.Click(0, 1);
        Assert.Equal("SelectedItemClicked", board.Hooks[0]);
        Assert.DoesNotContain("EntitiesSelected", board.Hooks);

        // A cell without an item can be selected too, here a locked one.
        board.Click(0, 2);
        Assert.Equal([new(0, 2)], Selected(board));

        board.Hooks.Clear();
        board.StartDrag(0, 0);
        Assert.Empty(Selected(board));
        Assert.Single(board.Hooks, "EntitiesDeselected");
    }

    [Fact]
    public void A_removable_item_is_deleted_and_others_are_not()
    {
        using var board = new SmallBoard("w1 w2", document => document.Items[0].RemoveCapability = new() { Enabled = true, IsRemovable = true });

        board.Delete(0, 0);
        board.Delete(0, 1);

        Assert.Equal(". w2", board.ToString());
        Assert.Single(board.Hooks, "EntityRemoved");
    }

    [Fact]
    public void An_idle_board_hints_a_pair_and_an_item_held_when_it_was_left_does_not_prevent_that()
    {
        using var board = new SmallBoard("w1 w1 w2");
        board.StartDrag(0, 2);
        // While an item is held no hint comes, however long the board is idle.
        board.Wait(2);
        Assert.DoesNotContain("HintActivated", board.Hooks);

        // Closing the board ends the hold, and the idle time starts anew when it opens. The hint
        // then comes between 1.4 and 1.6 seconds.
        board.Controller.SetEngineActive(false);
        board.Controller.SetEngineActive(true);
        board.Wait(1.4);
        Assert.DoesNotContain("HintActivated", board.Hooks);
        board.Wait(0.2);
        Assert.Contains("HintActivated", board.Hooks);

        // Turning hints off takes down the one that is showing, at the next simulation and not at
        // once.
        board.Controller.EngineConfig.IsHintEnabled = false;
        board.Hooks.Clear();
        board.Wait(0.1);
        Assert.Equal(["HintDeactivated", "SimulationEnded"], board.Hooks);
    }

    [Fact]
    public void A_game_takes_a_free_item_unless_storing_that_fails()
    {
        using var board = new SmallBoard("w1 !w1 w2");
        var id = board.ItemAt(0, 0)!.id.Id;

        // A locked item is refused although the callback would agree.
        Assert.False(board.Controller.TryConsumeItem(board.ItemAt(0, 1)!.id.Id, () => true));
        // The item leaves the board only after the callback has returned true. On false, or on an
        // exception, which is passed on to the caller, the board stays as it was and no event is
        // raised.
        Assert.False(board.Controller.TryConsumeItem(id, () => false));
        Assert.Throws<IOException>(() => board.Controller.TryConsumeItem(id, () => throw new IOException()));
        Assert.Equal("w1 !w1 w2", board.ToString());
        Assert.Empty(board.Hooks);

        Assert.True(board.Controller.TryConsumeItem(id, () => true));
        Assert.Equal(". !w1 w2", board.ToString());
        Assert.Equal(["EntityRemoved", "SimulationEnded"], board.Hooks.TakeLast(2));
    }

    [Fact]
    public void A_closed_board_takes_no_input_and_sends_home_what_is_still_in_the_hand()
    {
        using var board = new SmallBoard("w1 w1");
        board.Controller.SetEngineActive(false);
        board.Hooks.Clear();

        board.Click(0, 0);
        Assert.Empty(board.Hooks);
        // The click is ignored without a trace, but the end of a drag is still answered, as a
        // cancel. Without that the view would be left with an item in the air.
        board.Drag((0, 0), (0, 1));

        Assert.Equal("w1 w1", board.ToString());
        Assert.Equal(["DragEnded", "DragCanceled"], board.Hooks.Take(2));
    }

    /// <summary>
    /// Selection is a flag of the cell and not of the item, which is why an empty cell can have it.
    /// </summary>
    private static IEnumerable<BoardElementPosition> Selected(SmallBoard board) =>
        board.Controller.Query.GetAllCellEntities(cell => cell.isSelected).Select(cell => cell.position.Position);
}
