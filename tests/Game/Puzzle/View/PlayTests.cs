/*
 * Plays whole levels and compares the rules' state with what stands on the stage. The usual path
 * is Start with a TestBoard, a tap, some seconds of Game.Run, then checks on State and on the
 * views found by machine id. Taps go either by screen position through the camera or by column
 * through the inherited Tap(int), so a test can include or leave out the picking of a shooter. The
 * run times matter: they must be long enough for flights and trips to end, or short enough to
 * catch something halfway.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Treadmill;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Tests.Puzzle.View;

/// <summary>Whole levels with everything that is seen of them, played with taps on the display.</summary>
public sealed class PlayTests : ShownLevel
{
    [Fact]
    public void A_tapped_shooter_leaves_in_the_frame_of_the_tap()
    {
        Start(new TestBoard("RR", "RR").Queue("R4 R1").Fillers());
        var shooter = Machine(State.MachineQueue[0][0]);
        var start = shooter.Owner.WorldPosition;

        // No frame is run between the tap and the checks, so both the treadmill list and the
        // position of the view must have changed by the time the press returns.
        Tap(shooter);

        Assert.Equal([shooter.EntityId], State.TreadmillMachines);
        Assert.NotEqual(start, shooter.Owner.WorldPosition);
    }

    [Fact]
    public void A_tap_goes_to_the_nearest_shooter_alone_also_while_that_one_leaves()
    {
        Start(new TestBoard("RR", "RR").Queue("R1 R1 R1 R1").Fillers());
        // The copy keeps the ids in their first order, since the queue itself loses its head as
        // soon as a shooter leaves.
        var column = State.MachineQueue[0].ToList();
        // The point is worked out once, before anything moves. Asking again later would follow the
        // leaving shooter instead of pressing the same place.
        var place = Level.LevelCamera.WorldToScreen(Machine(column[0]).MachineCenter);
        for (var i = 0; i < 2; i++)
        {
            Game.PressAt(place.X, place.Y);
            Game.Step();
        }

        // Two presses one frame apart send only the first shooter, as the next one must not catch
        // the second press. Half a second later the same point sends the next one.
        Assert.Equal(column[..1], State.TreadmillMachines);
        Game.Run(0.5);
        Game.PressAt(place.X, place.Y);
        Assert.Equal(column[..2], State.TreadmillMachines);
    }

    [Fact]
    public void Blocks_go_when_the_bullets_arrive_and_the_rest_of_the_bullets_waits_in_the_holder()
    {
        Start(new TestBoard("RRR", "RBR", "RRR").Queue("R10 R1").Fillers());
        var shooter = Machine(State.MachineQueue[0][0]);
        Tap(shooter);
        Game.Run(12);

        // Eight of the nine cells are red, so ten bullets clear those eight, the blue cell stays,
        // and the shooter takes its last two bullets to the first holder slot.
        Assert.Single(Stage.FindAll<VedevIvuveCellView>());
        Assert.Equal([shooter.EntityId], State.MachineHolder);
        Assert.True(Vector3.Distance(Level.HolderView.GetSlotWorldPosition(0), shooter.Owner.WorldPosition) < 0.01f);
        Assert.Equal(Quaternion.Identity, shooter.RotationPivot.WorldRotation);
    }

    [Fact]
    public void A_tap_on_a_shooter_behind_others_says_why_nothing_happens()
    {
        Start(new TestBoard("RR").Queue("R1 B1").Fillers());

        // Index 1 is the blue shooter behind the red one in the same column. It may not leave, so
        // the tap has to give a hint, which is gone again 2.2 seconds after the tap.
        Tap(Machine(State.MachineQueue[0][1]));
        Game.Run(0.2);

        Assert.Empty(State.TreadmillMachines);
        Assert.True(Game.IsVisible("Hint"));
        Assert.Equal("The first in line goes first", Game.Text("Hint"));
        Game.Run(2);
        Assert.False(Game.IsVisible("Hint"));
    }

    [Fact]
    public void The_reason_covers_no_shooter_that_could_go()
    {
        Start(new TestBoard("RRR", "RBR", "RRR").Queue("R10 R1 B1").Fillers());
        Tap(column: 0);
        Game.Run(12);
        // The hint can only be measured against the holder if somebody stands there, so this makes
        // sure the first shooter has come back with bullets left.
        Assert.Single(State.MachineHolder);

        Tap(Machine(State.MachineQueue[0][1]));
        Game.Run(0.5);
        // Heights grow upwards here, so a bottom edge greater than the holder's top means that the
        // hint lies wholly above the holder.
        Assert.True(((Element)Game.Find("Hint")!).WorldRect.Bottom > Game.Get<TutorialTargets>().Find("Holder")!.Value.Top);
    }

    [Fact]
    public void The_reason_goes_as_soon_as_a_shooter_sets_off()
    {
        Start(new TestBoard("RR").Queue("R1 B1").Fillers());
        Tap(Machine(State.MachineQueue[0][1]));
        Game.Run(0.3);

        Tap(Machine(State.MachineQueue[0][0]));
        Game.Run(0.3);

        Assert.Single(State.TreadmillMachines);
        Assert.False(Game.IsVisible("Hint"));
    }

    [Fact]
    public void The_want_of_a_skateboard_is_told_until_one_is_free()
    {
        Start(new TestBoard("RR").Queue("R1 B1").Fillers());
        // Fills the treadmill by writing the count alone; no shooter is really on it. Taking one
        // off the count must then remove the hint without another tap.
        State.TreadmillMachineCount.Value = State.MaxTreadmillMachines;
        Tap(column: 0);
        Game.Run(0.3);
        Assert.Equal("No free skateboard", Game.Text("Hint"));

        State.TreadmillMachineCount.Value--;
        Game.Run(0.3);
        Assert.False(Game.IsVisible("Hint"));
    }

    [Fact]
    public void A_tap_on_a_locked_shooter_says_so()
    {
        var board = new TestBoard("RR", "RR").Queue("G1 G1 G1 G1 G1 G1 G1");
        // The greens take column 0, so this shooter is the head of column 1. It is refused for its
        // lock and not for its place in line. No condition is given for group 4, so it stays
        // locked.
        board.Add("shooter", board.Column(), 0, Color('R'), new { name = "shoot", amount = 9 }, new { name = "locked" }, Group(4));
        Start(board);

        Tap(Machine(State.MachineQueue[1][0]));
        Game.Run(0.2);

        Assert.Equal("Still locked", Game.Text("Hint"));
    }

    [Fact]
    public void Shooters_are_heard_when_they_set_off_and_glued_ones_only_once()
    {
        // The sound manager has to be on the stage before the shooters set off, or there would be
        // nothing to count in Audio.Plays.
        Stage.Add(new SceneObject { new SoundManager(Game.Get<ISoundPreferences>()) });
        var board = new TestBoard("RR", "RR").Queue("G1 G1 G1 G1 G1 G1 G1");
        for (var i = 0; i < 2; i++)
            board.Add("shooter", board.Column(), 0, Color('R'), new { name = "shoot", amount = 9 }, Group(7, i));
        Start(board);

        Tap(0);
        Game.Run(1);
        Tap(1);
        Game.Run(1);

        // The first tap sends one plain shooter, the second sends both glued ones: three on the
        // treadmill, but two sounds, because the group is heard once.
        Assert.Equal(3, State.TreadmillMachines.Count);
        Assert.Equal(2, Audio.Plays.Count(play => play.Clip.StartsWith("placed", StringComparison.Ordinal)));
    }

    [Fact]
    public void After_a_revive_every_shooter_stands_in_one_of_the_two_rows()
    {
        Start(new TestBoard("RR").Queue("G1 G1 G1 G1 G1 G1 G1 G1 G1 G1 G1"));
        // Green finds nothing to hit on a red board, so all six shooters come back with their
        // bullet. The first four leave half a second apart, while the last two get nine seconds
        // each, which gives the earlier ones time to reach the holder.
        for (var i = 0; i < 6; i++)
        {
            Tap(0);
            Game.Run(i < 4 ? 0.5 : 9);
        }

        Game.Run(8);
        Assert.Equal(5, State.MachineHolder.Count);
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        Game.Run(1);

        // The holder had five before the revive. Afterwards the six shooters sent are split into
        // four and two, so none is lost or listed in both rows.
        Assert.Equal((4, 2), (State.MachineHolder.Count, State.ExtraHolder.Count));
        var holder = State.MachineHolder.Select(id => Machine(id).Owner.WorldPosition).ToList();
        var extra = State.ExtraHolder.Select(id => Machine(id).Owner.WorldPosition).ToList();
        Assert.All(holder, place => Assert.Equal(holder[0].Z, place.Z, 0.01f));
        Assert.All(extra, place => Assert.Equal(extra[0].Z, place.Z, 0.01f));
        // Packs each place into one number, in tenths of a unit: x 1.2 and z 3 give 12 + 30000 =
        // 30012. Six different numbers mean that no two shooters stand on the same spot.
        Assert.Equal(6, holder.Concat(extra).Select(place => MathF.Round(place.X * 10) + 1000 * MathF.Round(place.Z * 10)).Distinct().Count());
    }

    [Fact]
    public void The_players_own_skateboard_is_there_when_it_is_needed_before_its_turn_to_be_shown()
    {
        // The booster must be in the container before Start, as the row and its counter are
        // checked directly after it.
        Game.Get<IPreBoosterProviderContainer>().Add(PreBoosterKind.ExtraSkateboard, PreBoosterSource.Inventory);
        Start(new TestBoard("YY").Queue("R1 R1 R1 R1 R1 R1").Fillers());
        var counter = Level.GetAllBelow<TextRenderer>().Single(text => text.Owner.Name == "Counter");
        var row = Stage.Find<VedevIvuveTreadmillTraysView>()!.Owner;
        // The sixth skateboard already stands in the row while the counter still says five,
        // because its turn to be shown has not come.
        Assert.Equal(("5/5", 6), (counter.Text.ToString(), row.Children.Count(child => child.Name == "Skateboard")));

        for (var i = 0; i < 6; i++)
        {
            Tap(0);
            Game.Run(0.3);
        }

        Assert.Equal((6, "0/6"), (State.TreadmillMachines.Count, counter.Text.ToString()));
        // The sixth shooter has already brought the extra skateboard into the counter. Revealing
        // it afterwards must not count it a second time, which would give "0/7" or "1/7".
        Level.TreadmillView.RevealExtraSkateboards(1);
        Assert.Equal("0/6", counter.Text.ToString());
    }

    [Fact]
    public void Levels_leave_nothing_behind()
    {
        int PlayAndCount()
        {
            Start(new TestBoard("RBR").Queue("R2 B1 B0 B0 B0"));
            Game.Run(10);
            EndLevel();
            return Stage.FindAll<SceneObject>(inactive: true).Count;
        }

        // Compares two rounds with each other and not with the stage before the first, so objects
        // that are made once and kept do not count as left behind. Inactive objects are counted
        // too.
        Assert.Equal(PlayAndCount(), PlayAndCount());
        Assert.Null(Stage.Find<VedevIvuveLevelView>(inactive: true));
        Assert.DoesNotContain(Game.Logged, line => line.Level >= Engine.LogLevel.Error);
    }

    private static VedevIvuveMachineView Machine(int id) => Level.MachinesView.GetMachine(id)!;

    /// <summary>
    /// Presses the display where the camera shows the shooter, so the search for the shooter under
    /// the finger is part of the test. The inherited Tap(int) skips that and hands over the id.
    /// </summary>
    private void Tap(VedevIvuveMachineView shooter)
    {
        var point = Level.LevelCamera.WorldToScreen(shooter.MachineCenter);
        Game.PressAt(point.X, point.Y);
    }
}
