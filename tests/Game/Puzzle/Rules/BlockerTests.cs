/*
 * Plays short levels from start to finish and checks what stands in the way of shooters and cells:
 * covers, locks, keys, glue, pairs and hidden things. A test describes a level with TestBoard,
 * hands the layout to _run.Start, taps the queue or the holder and lets time pass with RunUntil or
 * Step; then it reads the state, the result or the signals it has heard. Signals are reached
 * through the static SignalBus, so a handler has to be taken off again once its test is done.
 * Board rows are written from the top, and queue rows count down from 100 at the head.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class BlockerTests : IDisposable
{
    private readonly LevelRun _run = new(new RecordingLogger());
    private readonly List<string> _denied = [];

    /// <summary>
    /// xUnit constructs the class for each test and disposes it afterwards, so this handler hears
    /// the clicks of one test. Left on the static bus, it would go on hearing those of later ones.
    /// </summary>
    public BlockerTests() => SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(HearDenied);

    public void Dispose()
    {
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(HearDenied);
        _run.Dispose();
    }

    [Fact]
    public void A_blocked_area_opens_after_its_cells_and_the_same_lap_goes_on()
    {
        // The area covers the upper row, and its condition shares the id 3 with the area's group;
        // this is how the two find each other. The four cells of the lower row meet the goal.
        _run.Start(new TestBoard("RRRR", "RRRR").Queue("R10").Fillers()
            .Add("blocked_area", 0, 1, new { name = "size", size = new { x = 4, y = 1 } }, new { name = "blocker_group", group_id = 3 })
            .Condition(3, UnlockConditionType.DestroyCells, 4)
            .Layout());
        var counts = new List<int>();
        // The handler turns progress into what is left, so 1 to 4 is noted as 3 to 0. It is added
        // after Start and before the tap, so that no hit is missed.
        _run.Layout.UnlockConditions[0].Progress.OnValueChanged += progress => counts.Add(4 - progress);

        _run.TapQueue(0);
        _run.RunUntil(11);

        Assert.Equal([3, 2, 1, 0], counts);
        Assert.Equal(LevelResult.Won, _run.Result);
        // Eight cells took eight of the ten bullets, and the shooter is still on the treadmill:
        // the second row was shot without a return to the holder.
        Assert.Equal(2, Bullets(_run.State.TreadmillMachines[0]));
    }

    /// <summary>Views take a group off the board by its members, and it is none.</summary>
    [Fact]
    public void A_plain_cell_that_names_a_group_goes_as_a_single_one()
    {
        _run.Start(new TestBoard("R").Queue("R2").Fillers().Add("regular_cell", 1, 0, new { name = "color", color_index = 0 }, new { name = "blocker_group", group_id = 3 }).Layout());
        var hits = new List<VedevIvuveCellDamagedPayload>();
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Subscribe(hits.Add);
        _run.TapQueue(0);
        _run.RunUntil(8);
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Unsubscribe(hits.Add);

        // Both cells report the same, the one that names group 3 and the one that names none.
        Assert.Equal([(true, false), (true, false)], hits.Select(hit => (hit.Destroyed, hit.GroupDestroyed)));
    }

    [Fact]
    public void One_condition_may_open_an_area_of_the_board_and_a_lock_of_the_queue()
    {
        var board = new TestBoard("RRRR", "RRRR").Queue("R10");
        var column = board.Column();
        var group = new { name = "blocker_group", group_id = 3 };
        var layout = board.Add("blocked_area", 0, 1, new { name = "size", size = new { x = 4, y = 1 } }, group).Add("queue_lock", column, 100, group)
            .Condition(3, UnlockConditionType.DestroyCells, 4).Fillers().Layout();
        // The layout is checked for refusals before it is played, so sharing group 3 between an
        // area and a lock must also pass as a valid document.
        Assert.Empty(BoardDocument.FindRefusals(layout, _run.Container.Resolve<VedevIvuveConfiguration>()));

        _run.Start(layout);
        _run.TapQueue(0);
        _run.RunUntil(11);

        // The lock was alone in its column, so an empty column means that the same four cells
        // opened it too.
        Assert.Equal((LevelResult.Won, 0), (_run.Result, _run.State.MachineQueue[column].Count));
    }

    [Fact]
    public void A_glued_group_goes_when_all_of_it_fits()
    {
        var board = new TestBoard("RRR", "RRR");
        // The green shooters stand at row 100 and the glued red ones behind them at 99, one in
        // each column, so that all three greens have to leave before the group is at the head.
        for (var column = 0; column < 3; column++)
            Glued(board.Queue("G1"), column, 99, group: 7, sequence: column);
        _run.Start(board.Fillers().Layout());
        for (var column = 0; column < 3; column++)
        {
            _run.TapQueue(column);
            _run.RunUntil(column + 1);
        }

        // Three greens are on their way and the group needs three places, which makes six and is
        // refused as a whole. No cell is green, so they keep their bullets and end up in the
        // holder.
        _run.TapQueue(0);
        Assert.Equal(["TreadmillFull"], _denied);
        // Once the first green is in the holder two remain on the treadmill, and the group fits.
        while (_run.State.MachineHolder.Count == 0)
            _run.Step();

        var placedAt = new List<float>();
        void HearPlaced(VedevIvuveMachineClickedSignal.Source source, int id) => placedAt.Add(_run.Time);
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Subscribe(HearPlaced);
        _run.TapQueue(0);
        // 2 + 3 = 5 is counted directly after the tap, before the members have been placed: the
        // places are reserved for the whole group at once.
        Assert.Equal(5, _run.State.TreadmillMachineCount.Value);
        _run.RunUntil(_run.Time + 0.5f);
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Unsubscribe(HearPlaced);

        Assert.Equal(3, placedAt.Count);
        // The members follow each other 0.1 apart, so the first and the third are 0.2 apart.
        Assert.Equal(0.2f, placedAt[2] - placedAt[0], 0.01f);
    }

    [Fact]
    public void A_group_that_a_fail_stops_on_its_way_gives_its_places_back()
    {
        var board = new TestBoard("RR");
        for (var column = 0; column < 3; column++)
            Glued(board, board.Column(), 100, group: 7, sequence: column);
        _run.Start(board.Fillers().Layout());

        _run.TapQueue(0);
        _run.Step();
        // After a single step only the first member has been placed. The fail has to cancel the
        // other two and release their places, or the count would stay at 3.
        SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();

        Assert.Equal(1, _run.State.TreadmillMachineCount.Value);
        Assert.Empty(_run.State.MachineGroupsBeingAddedToConveyor);
    }

    [Fact]
    public void A_blocked_head_opens_by_itself_and_only_one()
    {
        var board = new TestBoard("R").Queue("R1");
        // This ice waits behind the red shooter, the next one heads a column of its own. After the
        // tap both heads are blocked and nothing in the queue could be tapped.
        Ice(board, 0, 99, group: 1);
        Ice(board, board.Column(), 100, group: 2);
        _run.Start(board.Layout());

        _run.TapQueue(0);

        Assert.False(IsLocked(_run.State.MachineQueue[0][0]));
        Assert.True(IsLocked(_run.State.MachineQueue[1][0]));
        // The tapped shooter counts as 1 of 9. The ice in the first column was therefore opened by
        // force and not by its condition, and the second one stays shut.
        Assert.Equal(1, _run.Layout.UnlockConditions[1].Progress.Value);
    }

    [Fact]
    public void A_jelly_that_waits_for_a_blocked_friend_splits_once()
    {
        var board = new TestBoard("RRB").Queue("G1").Fillers();
        // Row 101 puts the ice in front of the fillers in column 1, and row 94 puts the jelly's
        // friend behind them. When the green shooter leaves, the jelly comes to the head but its
        // friend cannot.
        Ice(board, column: 1, row: 101, group: 3);
        board.Add("nesting_jelly", 0, 99,
            new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 2 }, new { color_index = 3, hits = 1 } } },
            new { name = "blocker_group", group_id = 7 });
        Glued(board, column: 1, row: 94, group: 7, sequence: 1);
        _run.Start(board.Layout());

        _run.TapQueue(0);

        // The jelly becomes one shooter for each phase, with 2 and 1 bullets, and both go to the
        // extra holder. Two entries and not more show that it was split just once.
        Assert.Equal([2, 1], _run.State.ExtraHolder.Select(Bullets));
        Assert.Empty(_run.State.MachineQueue[0]);
    }

    [Fact]
    public void A_crate_opens_after_the_shooters_of_its_colour()
    {
        var board = new TestBoard("BB").Queue("B1 B1");
        var column = board.Column();
        // What makes this a crate is the view type on a locked shooter. Its condition counts blue
        // shooters leaving the queue, with a goal of 2.
        board.Add("shooter", column, 100,
            new { name = "color", color_index = TestBoard.Color('R') }, new { name = "shoot", amount = 1 }, new { name = "locked" },
            new { name = "extra_layer_view_component", view_type = "Crate" }, new { name = "blocker_group", group_id = 4 })
            .Condition(4, UnlockConditionType.RemoveMachinesFromQueue, 2, TestBoard.Color('B'));
        _run.Start(board.Fillers().Layout());
        var crate = _run.Layout.UnlockConditions[0];

        _run.TapQueue(column);
        // A tap on a locked head is denied with a reason of its own, not with TreadmillFull, and
        // nothing leaves the queue.
        Assert.Equal(["Other"], _denied);
        _run.TapQueue(0);
        _run.RunUntil(5);
        Assert.Equal(1, crate.Progress.Value);
        // One blue shooter out of two is not enough, so the lock must hold in between.
        Assert.True(IsLocked(_run.State.MachineQueue[column][0]));

        _run.TapQueue(0);
        _run.RunUntil(10);
        Assert.Equal(2, crate.Progress.Value);
        Assert.False(IsLocked(_run.State.MachineQueue[column][0]));
    }

    [Fact]
    public void Keys_at_the_head_fly_off_by_themselves_and_open_chains_and_walls()
    {
        var board = new TestBoard("RRR", "RRR");
        var column = board.Column();
        // Each key names its target by group: 5 is the chain over the bottom row, 6 the wall above
        // the board. The shooter stands behind both keys, so it comes to the head only when they
        // have gone.
        board.Add("key", column, 100, new { name = "unlock", target_group_id = 5 })
            .Add("removable_wall_key", column, 99, new { name = "unlock", target_group_id = 6 })
            .Add("shooter", column, 98, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 6 })
            .Add("chain", 0, 0, new { name = "size", size = new { x = 3, y = 1 } }, new { name = "blocker_group", group_id = 5 }, new { name = "color", color_index = 0 })
            .Add("removable_wall", 0, 2, new { name = "size", size = new { x = 3, y = 1 } }, new { name = "blocker_group", group_id = 6 }, new { name = "color", color_index = 0 });
        _run.Start(board.Fillers().Layout());
        // The six cells count, and so do the three places of the chain and the three of the wall.
        Assert.Equal(12, _run.State.RemainingCells.Value);

        // Nothing has been tapped. The keys set off by themselves, but their targets are still
        // there at 0.7 and have gone by 2, which leaves the six cells.
        _run.RunUntil(0.7f);
        Assert.Equal(12, _run.State.RemainingCells.Value);
        _run.RunUntil(2);
        Assert.Equal(6, _run.State.RemainingCells.Value);
        Assert.Null(_run.State.World.GetCellAt(0, 0, GridLayer.Layer2));
        Assert.Single(_run.State.MachineQueue[column]);

        _run.TapQueue(column);
        _run.RunUntil(14);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Fact]
    public void A_queue_lock_leaves_when_its_condition_is_met()
    {
        var board = new TestBoard("RRR").Queue("R3");
        var column = board.Column();
        board.Add("queue_lock", column, 100, new { name = "blocker_group", group_id = 2 })
            .Add("shooter", column, 99, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 }, new { name = "hidden" })
            .Condition(2, UnlockConditionType.DestroyCells, 2);
        _run.Start(board.Fillers().Layout());
        // The shooter is at index 1 because the lock itself takes up the head of the column. It is
        // fetched now, since its place changes once the lock leaves.
        var hidden = _run.State.World.GetEntity(_run.State.MachineQueue[column][1])!;

        _run.TapQueue(0);
        _run.RunUntil(3);

        Assert.Equal(hidden.Id, _run.State.MachineQueue[column][0]);
        // Reaching the head uncovers a hidden shooter without a tap.
        Assert.False(hidden.HasComponent<HiddenShooterComponent>());
    }

    [Fact]
    public void A_tail_goes_first_and_the_group_takes_its_next_colour()
    {
        var board = new TestBoard().Queue("R2").Queue("B2");
        for (var x = 0; x < 4; x++)
            board.Add("color_changing_cell", x, 0,
                new { name = "blocker_group", group_id = 1, sequence_index = x },
                new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 2 }, new { color_index = TestBoard.Color('B'), hits = 2 } } });
        _run.Start(board.Fillers().Layout());

        _run.TapQueue(0);
        _run.RunUntil(10);
        // Two red bullets have taken cells from the end with index 3, and the two that are left
        // are now blue, so the blue shooter can finish them.
        Assert.Equal(2, _run.State.RemainingCells.Value);
        Assert.Null(_run.State.World.GetCellAt(3, 0, GridLayer.Layer1));
        _run.TapQueue(1);
        _run.RunUntil(20);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Theory]
    [InlineData("merged_cell", null)]
    [InlineData("accordion_cell", null)]
    [InlineData("gate_cell", null)]
    [InlineData("regular_cell", "DestroyEntireGroup")]
    public void A_group_of_cells_goes_with_its_last_hit(string type, string? damageType)
    {
        var board = new TestBoard().Queue("R4").Queue("R2 B1");
        // The two arms of the condition need the same anonymous type, so the component that stands
        // for no damage has a damage_type as well, an empty one.
        for (var x = 0; x < 3; x++)
            board.Add(damageType == null ? type : "merged_cell", x, 0,
                new { name = "color", color_index = 0 },
                new { name = "blocker_group", group_id = 1, sequence_index = x },
                damageType == null ? new { name = "none", damage_type = "" } : new { name = "damage", damage_type = damageType });
        _run.Start(board.Fillers().Layout());

        _run.TapQueue(0);
        _run.RunUntil(12);
        Assert.Equal(LevelResult.Won, _run.Result);

        // The cells that went without a bullet have taken theirs from waiting shooters.
        var bullets = _run.State.World.GetEntitiesWithComponent<ShooterComponent>()
            .Where(shooter => shooter.GetComponent<ColorComponent>().ColorIndex == 0)
            .Sum(shooter => shooter.GetComponent<ShooterComponent>().Amount.Value);
        // Four and two make six red bullets, and three cells cost three of them, no matter that
        // the group vanished all at once.
        Assert.Equal(3, bullets);
    }

    [Fact]
    public void A_nesting_jelly_goes_on_in_its_next_colour()
    {
        var board = new TestBoard("RB");
        var column = board.Column();
        board.Add("nesting_jelly", column, 100,
            new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 1 }, new { color_index = TestBoard.Color('B'), hits = 1 } } });
        _run.Start(board.Fillers().Layout());

        // One tap has to do for both cells: the jelly uses its one red hit, turns blue and shoots
        // the other.
        _run.TapQueue(column);
        _run.RunUntil(12);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Fact]
    public void Cupcakes_go_with_destroyed_shooters_and_uncover_the_cells()
    {
        // The tray lies over the two red cells and is opened by blue. The blue shooter is in
        // column 0 and the red one in column 1.
        var board = new TestBoard("RRB").Queue("B1").Queue("R2")
            .Add("cupcake_tray", 0, 0, new { name = "size", size = new { x = 2, y = 1 } }, new { name = "blocker_group", group_id = 8 },
                new { name = "multi_color", color_indexes = new[] { TestBoard.Color('B') } });
        _run.Start(board.Fillers().Layout());

        // Red goes first on purpose. Its cells are covered, so after the lap all three are left
        // and the shooter waits in the holder with both bullets.
        _run.TapQueue(1);
        _run.RunUntil(9);
        Assert.Equal(3, _run.State.RemainingCells.Value);
        _run.TapQueue(0);
        _run.RunUntil(20);
        // The blue shooter has shot its cell and is gone, which took the tray away, so only the
        // red one is in the holder and can now clear the rest.
        Assert.Single(_run.State.MachineHolder);
        Assert.Null(_run.State.World.GetCellAt(0, 0, GridLayer.Layer2));
        _run.TapHolder(0);
        _run.RunUntil(32);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Fact]
    public void A_freed_collectable_opens_all_its_holder_slots()
    {
        var board = new TestBoard("RR", "..").Queue("R2")
            .Add("ufo", 0, 0, new { name = "size", size = new { x = 2, y = 1 } }, new { name = "blocker_group", group_id = 9 },
                new { name = "collectable", collection_method = "clear_line_to_edge" })
            .Add("blocked_area", 0, 0, new { name = "size", size = new { x = 2, y = 1 } }, new { name = "blocker_group", group_id = 3 })
            .Condition(3, UnlockConditionType.DestroyCells, 2);
        // Both locks name group 9, the collectable's. Each takes one of the five places in the
        // holder, hence the 3 below.
        for (var i = 0; i < 2; i++)
            board.Add("cow", 0, 0, new { name = "holder_lock", unlock_method = "collectable", unlock_group_id = 9 });
        _run.Start(board.Fillers().Layout());
        Assert.Equal(3, _run.State.UsableHolderCapacity);

        _run.TapQueue(0);
        while (_run.Result == LevelResult.Running)
            _run.Step();
        // The level ends before the collectable has arrived, so the places are still locked. The
        // steps after the result let it finish, and then both locks open together.
        Assert.Equal(3, _run.State.UsableHolderCapacity);
        for (var i = 0; i < 60; i++)
            _run.Step();
        Assert.Equal(5, _run.State.UsableHolderCapacity);
    }

    [Fact]
    public void Hidden_cells_show_when_a_neighbour_has_been_hit()
    {
        _run.Start(new TestBoard("...", "R.R").Queue("R2")
            .Add("regular_cell", 1, 0, new { name = "color", color_index = 1 }, new { name = "hidden" })
            .Add("regular_cell", 1, 1, new { name = "color", color_index = 1 }, new { name = "hidden" })
            .Fillers().Layout());
        var revealed = new List<int>();
        SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>().Subscribe(revealed.Add);

        _run.TapQueue(0);
        _run.RunUntil(4);
        SignalBus.Get<VedevIvuveHiddenPixelRevealedSignal>().Unsubscribe(revealed.Add);

        // Only the cell between the two reds is shown, and it is reported once. The one above it
        // touches them just at the corners, and that does not count.
        Assert.Equal([_run.State.World.GetCellAt(1, 0, GridLayer.Layer1)!.Id], revealed);
    }

    [Fact]
    public void Hidden_cells_stay_hidden_when_only_a_cover_leaves_the_block_beside_them()
    {
        // The hidden cell is in the middle of the board, and the cover lies on its left neighbour.
        // The two reds in the bottom corner open the cover without being next to the hidden cell.
        _run.Start(new TestBoard("GGGGG", "GGGGG", "GG.GG", "GGGGG", "RRGGG").Queue("R2")
            .Add("regular_cell", 2, 2, new { name = "color", color_index = 1 }, new { name = "hidden" })
            .Add("blocked_area", 1, 2, new { name = "size", size = new { x = 1, y = 1 } }, new { name = "blocker_group", group_id = 3 })
            .Condition(3, UnlockConditionType.DestroyCells, 2)
            .Fillers().Layout());

        _run.TapQueue(0);
        _run.RunUntil(8);

        Assert.Null(_run.State.World.GetCellAt(1, 2, GridLayer.Layer2));
        // The green cell under the cover is still there, so nothing beside the hidden one has been
        // hit or destroyed.
        Assert.Equal(1, _run.State.World.CountEntitiesWithComponent<HiddenPixelComponent>());
    }

    [Fact]
    public void Hidden_cells_show_behind_the_whole_of_a_merged_block()
    {
        var board = new TestBoard().Queue("R3");
        for (var x = 0; x < 3; x++)
            board.Add("merged_cell", x, 0, new { name = "color", color_index = 0 }, new { name = "blocker_group", group_id = 1, sequence_index = x })
                .Add("regular_cell", x, 1, new { name = "color", color_index = 1 }, new { name = "hidden" });
        _run.Start(board.Fillers().Layout());

        _run.TapQueue(0);
        _run.RunUntil(8);

        // The block goes as a whole, so all three cells behind it are shown, not just the one
        // behind the last hit. They are also the three that remain.
        Assert.Equal((3, 0), (_run.State.RemainingCells.Value, _run.State.World.CountEntitiesWithComponent<HiddenPixelComponent>()));
    }

    [Fact]
    public void Jellies_flip_with_each_shooter_that_leaves_the_queue()
    {
        var board = new TestBoard("RR");
        var column = board.Column();
        board.Add("shooter", column, 100, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 2 },
            new { name = "toggled_component", is_locked = true });
        _run.Start(board.Fillers(8).Layout());
        var jelly = _run.State.MachineQueue[column][0];

        // The lock changes with the tap itself; no time has to pass between a tap and the next
        // look.
        var states = new List<bool> { IsLocked(jelly) };
        for (var i = 0; i < 2; i++)
        {
            _run.TapQueue(column + 1);
            states.Add(IsLocked(jelly));
        }
        Assert.Equal([true, false, true], states);
        _run.RunUntil(12);
        // A shooter leaving the holder is not one leaving the queue, so the jelly keeps its state.
        _run.TapHolder(0);
        Assert.True(IsLocked(jelly));
    }

    [Fact]
    public void The_halves_of_a_pair_meet_and_vanish_without_a_place_on_the_treadmill()
    {
        var board = new TestBoard("RR");
        foreach (var side in new[] { "left", "right" })
            board.Add("pair_shooter", board.Column(), 100, new { name = "pair", side }, new { name = "shoot", amount = 0 });
        var layout = board.Condition(9, UnlockConditionType.RemoveMachinesFromQueue, 9).Fillers().Layout();
        _run.Start(layout);

        _run.TapQueue(0);
        _run.RunUntil(2);
        _run.TapQueue(1);
        // The other half is on its way to it.
        _run.TapHolder(0);
        // The tap on the waiting half is ignored. Both halves still exist at this point, as they
        // only vanish once they have met.
        Assert.Equal(0, _run.State.TreadmillMachineCount.Value);
        Assert.Equal(2, _run.State.World.CountEntitiesWithComponent<PairComponent>());
        _run.RunUntil(4);

        Assert.Equal(0, _run.State.World.CountEntitiesWithComponent<PairComponent>());
        // The six that remain are the fillers. Both halves count as having left the queue, so the
        // condition stands at 2 although neither was ever on the treadmill.
        Assert.Equal((0, 6), (_run.State.TreadmillMachineCount.Value, _run.State.TotalMachinesRemaining.Value));
        Assert.Equal(2, layout.UnlockConditions[0].Progress.Value);
    }

    [Fact]
    public void A_half_that_meets_its_other_half_frees_whoever_was_glued_to_it()
    {
        var board = new TestBoard("RR");
        // The shooter and both halves form group 7, so a single tap sends all of them. The halves
        // share the sequence index 1.
        Glued(board, board.Column(), 100, group: 7, sequence: 0);
        foreach (var side in new[] { "left", "right" })
            board.Add("pair_shooter", board.Column(), 100, new { name = "pair", side }, new { name = "shoot", amount = 0 },
                new { name = "blocker_group", group_id = 7, sequence_index = 1 });
        _run.Start(board.Fillers().Layout());

        _run.TapQueue(0);
        _run.RunUntil(12);

        Assert.Equal(LevelResult.Won, _run.Result);
        Assert.Equal(0, _run.State.World.CountEntitiesWithComponent<PairComponent>());
        // The group has lost two members that never reach the treadmill, and the red shooter must
        // still run, shoot both cells and leave no place taken.
        Assert.Equal((0, 6), (_run.State.TreadmillMachineCount.Value, _run.State.TotalMachinesRemaining.Value));
    }

    private static void Glued(TestBoard board, int column, int row, int group, int sequence) => board.Add("shooter", column, row,
        new { name = "color", color_index = 0 },
        new { name = "shoot", amount = 2 },
        new { name = "blocker_group", group_id = group, sequence_index = sequence });

    /// <summary>
    /// The tests that use this tap once, so a goal of 9 is not reached by tapping. Ice that opens
    /// there has been opened by other means.
    /// </summary>
    private static void Ice(TestBoard board, int column, int row, int group) => board
        .Add("shooter", column, row,
            new { name = "color", color_index = 0 },
            new { name = "shoot", amount = 1 },
            new { name = "locked" },
            new { name = "extra_layer_view_component", view_type = "Ice" },
            new { name = "blocker_group", group_id = group })
        .Condition(group, UnlockConditionType.RemoveMachinesFromQueue, 9);

    /// <summary>
    /// The entity must still exist: the world returns null for a destroyed id, and this would then
    /// throw. The same holds for Bullets.
    /// </summary>
    private bool IsLocked(int machineId) => _run.State.World.GetEntity(machineId)!.HasComponent<LockedComponent>();

    private int Bullets(int machineId) => _run.State.World.GetEntity(machineId)!.GetComponent<ShooterComponent>().Amount.Value;

    private void HearDenied(int machineId, MachineClickDeniedReason reason) => _denied.Add(reason.ToString());
}
