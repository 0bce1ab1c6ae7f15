/*
 * Covers the special items of the queue and the holder: keys and chains, shells, glued and paired
 * shooters, cows and queue locks. Each test describes its items as anonymous objects on a
 * TestBoard, whose group ids tie a blocker to what opens it. It then starts the level, sends
 * shooters by column and looks at which views are left and which texts they show.
 */
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.View.Blockers.InQueue;
using Oravine.Game.Puzzle.View.Blockers.OnBoard;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>What stands in the queue and on the holder besides plain shooters.</summary>
public sealed class QueueBlockerTests : ShownLevel
{
    /// <summary>
    /// Row of the next item added by hand. Counting down gives items of one column different rows
    /// in the order they were added. xUnit makes a new instance for each test case, so each one
    /// begins at 90.
    /// </summary>
    private int _row = 90;

    [Fact]
    public void A_key_flies_to_its_chain_and_breaks_it()
    {
        var board = new TestBoard("RRR", "RRR").Fillers();
        // The chain's group 5 is what the key names as target_group_id; with different numbers the
        // key would have nowhere to fly.
        board.Add("chain", 0, 0, new { name = "size", size = new { x = 3, y = 1 } }, Group(5), Color('R'))
            .Add("key", board.Column(), _row--, new { name = "unlock", target_group_id = 5 });
        Start(board);
        var key = Stage.Find<VedevIvuveBlockerKeyView>()!;
        // Read while the chain still exists, because the key's place is compared with it during
        // the flight and the chain is gone soon after.
        var lockPlace = Stage.Find<VedevIvuveBlockerChainView>()!.KeyTarget;

        Game.Run(1.15);
        Assert.True(Vector3.Distance(lockPlace, key.Owner.WorldPosition) < 0.1f);
        Game.Run(1);
        Assert.Null(Stage.Find<VedevIvuveBlockerChainView>());
        Assert.Null(Stage.Find<VedevIvuveBlockerKeyView>());
    }

    /// <summary>
    /// The number is the colour given to the unlock condition. Both cases are met by the same two
    /// yellow shooters.
    /// </summary>
    [Theory]
    [InlineData("Ice", -1)]
    [InlineData("Crate", 1)]
    public void A_shooter_shut_up_shows_what_is_missing_and_then_its_bullets(string shell, int color)
    {
        var board = new TestBoard("YYYY").Queue("Y1 Y1").Fillers();
        var column = board.Column();
        board.Add("shooter", column, _row--, Color('R'), Shoot(7), new { name = "locked" }, new { name = "extra_layer_view_component", view_type = shell }, Group(4))
            .Condition(4, UnlockConditionType.RemoveMachinesFromQueue, 2, color);
        Start(board);
        var shooter = Level.MachinesView.GetMachine(State.MachineQueue[column][0])!;
        // The text counts what is missing first: 2, then 1 after one yellow shooter has left.
        // After the second the shell is open and the text is the shooter's own 7 bullets.
        Assert.Equal(["2"], Numbers(shooter.Owner));

        Tap(0);
        Game.Run(4);
        Assert.Equal(["1"], Numbers(shooter.Owner));
        Tap(0);
        Game.Run(5);
        Assert.Equal(["7"], Numbers(shooter.Owner));
    }

    [Fact]
    public void Glued_shooters_are_joined_until_they_are_gone()
    {
        var board = new TestBoard("RRR").Fillers();
        for (var i = 0; i < 3; i++)
            board.Add("shooter", board.Column(), _row, Color('R'), Shoot(1), Group(7, i));
        Start(board);
        // The three shooters share one row in neighbouring columns and have sequence 0, 1 and 2. A
        // pipe joins each to the next, so three shooters need two pipes.
        Assert.Equal(2, Stage.FindAll<VedevIvuvePipeView>().Count);

        Tap(1);
        Game.Run(8);
        Assert.Empty(Stage.FindAll<VedevIvuvePipeView>());
    }

    [Fact]
    public void A_saucer_fetches_its_cow_and_the_other_one_closes_up()
    {
        var board = new TestBoard("GG", "GG", "RR").Queue("R2").Fillers()
            .Add("ufo", 2, 0, new { name = "size", size = new { x = 2, y = 2 } }, Group(5), new { name = "collectable", collection_method = "clear_line_to_edge" })
            .Add("regular_cell", 2, 2, Color('R')).Add("regular_cell", 3, 2, Color('G'));
        // The first cow waits for group 5, which the saucer carries, and the second for group 6,
        // which nothing on this board has. So just one is fetched.
        for (var i = 0; i < 2; i++)
            board.Add("cow", 0, 0, new { name = "holder_lock", unlock_method = "collectable", unlock_group_id = 5 + i });
        board.Add("regular_cell", 4, 0, Color('R')).Add("regular_cell", 4, 1, Color('R'));
        Start(board);
        Assert.Equal(2, Stage.FindAll<VedevIvuveHolderCowView>().Count);

        Tap(0);
        Game.Run(7);

        Assert.Null(Stage.Find<VedevIvuveCollectableUfoView>());
        var cow = Assert.Single(Stage.FindAll<VedevIvuveHolderCowView>());
        // The cow that stays must move to the first slot, not keep a gap where the other one
        // stood.
        Assert.Equal("Slot_0", cow.Owner.Parent!.Name);
    }

    [Fact]
    public void The_halves_of_a_pair_travel_side_by_side()
    {
        var board = new TestBoard("RR").Fillers();
        foreach (var side in new[] { "left", "right" })
            board.Add("pair_shooter", board.Column(), _row, new { name = "pair", side }, Shoot(0));
        Start(board);

        Tap(1);
        Game.Run(12);
        var waiting = Level.MachinesView.GetMachine(State.MachineHolder[0])!;
        // Still found in column 2 after the left half has gone, as an empty column does not shift
        // the others.
        var other = Level.MachinesView.GetMachine(State.MachineQueue[2][0])!;
        // A half has no bullets of its own here, so its text is there but empty.
        Assert.Equal("", Assert.Single(Numbers(waiting.Owner)));
        Tap(2);
        Game.Run(0.5);
        // The right half minus the left half must be positive and about one unit, so they ride
        // beside each other in the right order and not on one spot.
        Assert.InRange(other.Owner.WorldPosition.X - waiting.Owner.WorldPosition.X, 0.5f, 1.5f);
        Game.Run(1);
        Assert.Empty(Stage.FindAll<VedevIvuvePairShooterView>());
    }

    [Fact]
    public void Every_queue_item_goes_back_to_its_pool_and_serves_the_next_level()
    {
        // The second round is the one that matters: it builds the same items again after the first
        // level has given its views back. An item returned in a bad state would show up in the
        // error log.
        for (var level = 0; level < 2; level++)
        {
            var board = new TestBoard("RRRR").Queue("R1 R1").Fillers();
            var column = board.Column();
            board.Add("queue_lock", column, _row--, Group(11)).Add("queue_lock", column, _row--, Group(12), new { name = "blocker_view", view_type = "Weight" })
                .Add("shooter", column, _row--, Color('R'), Shoot(2), new { name = "toggled_component", is_locked = true }, new { name = "blocker_view", view_type = "FlippingJellyMachine" })
                .Add("nesting_jelly", column, _row--, new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 1 }, new { color_index = 2, hits = 1 } } })
                .Add("shooter", column, _row--, Color('R'), Shoot(2), new { name = "hidden" })
                .Condition(11, UnlockConditionType.DestroyCells, 1).Condition(12, UnlockConditionType.DestroyCells, 2);
            Start(board);
            Tap(0);
            Tap(0);
            Game.Run(4);
            // Two cells are shot. That meets both locks, which need 1 and 2 destroyed cells,
            // before the views are counted.
            Assert.Single(Stage.FindAll<FlippingJellyQueueItemBlockerView>());
            EndLevel();
        }

        Assert.DoesNotContain(Game.Logged, line => line.Level >= Engine.LogLevel.Error);
    }

    private static object Shoot(int amount) => new { name = "shoot", amount };

    /// <summary>
    /// Collects the texts found below a view, so comparing with a single entry also shows that no
    /// second number was found.
    /// </summary>
    private static string[] Numbers(SceneObject view) => [.. view.GetAllBelow<TextRenderer>().Select(text => text.Text.ToString())];
}
