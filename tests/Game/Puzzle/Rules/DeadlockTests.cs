/*
 * Plays boards whose remaining shooters are locked and watches for the deadlock signal, with the
 * config switch for the fail flow turned on. The constructor sets the switch, makes the run and
 * collects the signals in _fails; the tests then start a board, tap its free shooters and let time
 * pass. The signal bus is static, so Dispose has to unsubscribe, or a later run would still report
 * to a finished test.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.Rules;

/// <summary>Blockers that leave no move, where they fail the level instead of going by themselves.</summary>
public sealed class DeadlockTests : IDisposable
{
    private readonly LevelRun _run;
    /// <summary>
    /// Must stay the same list, as the subscription is bound to it; a test that starts over clears
    /// it instead of making a new one.
    /// </summary>
    private readonly List<VedevIvuveBlockerDeadlockPayload> _fails = [];

    public DeadlockTests()
    {
        var defaults = new ConfigDefaultsService();
        // The switch goes into the defaults before the run is made with them.
        defaults.Init(new Dictionary<string, bool> { ["vi_blockers_level_fail_flow"] = true }, new Dictionary<string, string>());
        _run = new LevelRun(new RecordingLogger(), defaults);
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Subscribe(_fails.Add);
    }

    public void Dispose()
    {
        // This is a new delegate, but it equals the subscribed one, having the same list and
        // method.
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Unsubscribe(_fails.Add);
        _run.Dispose();
    }

    [Fact]
    public void The_level_fails_once_nobody_can_hit_anything_and_a_play_on_takes_all_blockers_away()
    {
        StartBlocked();
        // The level isn't failed at once: nothing is reported at 1.4 seconds, and exactly one fail
        // by 20.
        _run.RunUntil(1.4f);
        Assert.Empty(_fails);
        _run.RunUntil(20);

        var fail = Assert.Single(_fails);
        // The count covers all three locked shooters, two under ice and one under a crate, while
        // the list of sources names each kind once.
        Assert.Equal((BlockerType.Ice, 3), (fail.SelectedBlockerType, fail.BlockingBlockersCount));
        Assert.Equal([BlockerType.Ice, BlockerType.Crate], fail.AllBlockerSources);

        SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>().Invoke();
        SignalBus.Get<LevelReviveSignal>().Invoke();
        Assert.Equal(0, _run.State.World.CountEntitiesWithComponent<LockedComponent>());
    }

    [Fact]
    public void A_level_whose_time_runs_out_meanwhile_is_looked_at_again_when_it_goes_on()
    {
        // The first run only measures when the fail comes. The second plays the same board with
        // the same taps and stops a quarter of a second earlier, so the step of a second goes past
        // that moment while the level is already failed.
        StartBlocked();
        _run.RunUntil(20);
        var failed = _run.Time;
        _fails.Clear();

        StartBlocked();
        _run.RunUntil(failed - 0.25f);
        SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();
        StepOneSecond();
        Assert.Empty(_fails);

        SignalBus.Get<LevelReviveSignal>().Invoke();
        StepOneSecond();
        Assert.Single(_fails);
    }

    [Fact]
    public void A_key_on_its_way_is_a_move()
    {
        // The chain covers the only green cell, so the green shooter finds nothing to hit. Behind
        // it, at 99, the key for group 5 comes free, and as long as it can still open the chain
        // the level must not fail.
        var board = new TestBoard("RG").Queue("G1")
            .Add("key", 0, 99, new { name = "unlock", target_group_id = 5 })
            .Add("chain", 1, 0, new { name = "size", size = new { x = 1, y = 1 } }, new { name = "blocker_group", group_id = 5 });
        Locked(board, board.Column(), "Ice", group: 1);
        _run.Start(board.Layout());

        _run.TapQueue(0);
        _run.RunUntil(1.6f);

        Assert.Empty(_fails);
    }

    /// <summary>A board on which all that can be sent finds nothing more to hit.</summary>
    public static VedevIvuveLevelLayout Blocked()
    {
        // Three red bullets meet one red cell, and the blue cell can only be hit by shooters that
        // are locked. Their locks want nine machines gone from the queue, but only two can go.
        var board = new TestBoard("RB").Queue("R2").Queue("R1");
        Locked(board, 0, "Ice", group: 1);
        Locked(board, 1, "Ice", group: 2);
        Locked(board, board.Column(), "Crate", group: 3);
        return board.Layout();
    }

    private void StartBlocked()
    {
        _run.Start(Blocked());
        _run.TapQueue(0);
        _run.TapQueue(1);
    }

    private void StepOneSecond()
    {
        // Counts ticks from wherever the run stands, whereas RunUntil takes a time since the
        // start.
        for (var i = 0; i < BoardClock.TicksPerSecond; i++)
            _run.Step();
    }

    /// <summary>
    /// Only a crate's condition names a colour, red here; for other covers it is -1. The shooter
    /// lies at 90, well behind the queues that begin at 100.
    /// </summary>
    private static void Locked(TestBoard board, int column, string cover, int group) => board
        .Add("shooter", column, 90,
            new { name = "color", color_index = TestBoard.Color('B') },
            new { name = "shoot", amount = 1 },
            new { name = "locked" },
            new { name = "extra_layer_view_component", view_type = cover },
            new { name = "blocker_group", group_id = group })
        .Condition(group, UnlockConditionType.RemoveMachinesFromQueue, 9, cover == "Crate" ? TestBoard.Color('R') : -1);
}
