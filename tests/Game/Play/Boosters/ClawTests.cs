/*
 * Follows the claw on a bare LevelRun from the press to the shooter's arrival on the treadmill. A
 * press only starts it: TryUseBooster returns false while IsActive turns true, and after some
 * steps a tap on something in a queue makes the choice and spends the booster. The regret signal
 * calls it off before the choice but not after it. Uses, refusals and denied clicks are collected
 * from signals into lists, which the tests compare with the queues and the treadmill.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.ShooterPicker;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class ClawTests : IDisposable
{
    private readonly LevelRun _level = new(new RecordingLogger());
    private readonly List<BoosterType> _used = [];
    private readonly List<BoosterType> _refused = [];
    private readonly List<int> _denied = [];

    public ClawTests()
    {
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Subscribe(_used.Add);
        SignalBus.Get<VedevIvuveBoosterCannotUseSignal>().Subscribe(_refused.Add);
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(HearDenied);
    }

    private IVedevIvuveBoosterController Boosters => _level.Container.Resolve<IVedevIvuveBoosterController>();
    private bool IsActive => _level.Container.Resolve<VedevIvuveShooterPickerBoosterController>().IsActive;

    public void Dispose()
    {
        // A new _used.Add equals the one subscribed, since delegates compare by target and method;
        // without this the static signal would keep calling into a finished test.
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Unsubscribe(_used.Add);
        SignalBus.Get<VedevIvuveBoosterCannotUseSignal>().Unsubscribe(_refused.Add);
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(HearDenied);
        _level.Dispose();
    }

    [Fact]
    public void It_takes_a_shooter_from_behind_others_while_the_board_waits()
    {
        // Only the third shooter is red, and its two bullets match the two red cells, so fetching
        // it is enough to win.
        _level.Start(new TestBoard("RR").Queue("B1 B1 R2 B1").Fillers().Layout());
        var third = _level.State.MachineQueue[0][2];
        // False is no refusal here: the booster is not spent until something is chosen.
        Assert.False(Boosters.TryUseBooster(BoosterType.Claw));
        Assert.True(IsActive);
        // This tap comes too early, before the claw has arrived, and must neither choose nor
        // spend.
        _level.Tap(third);
        Assert.Empty(_used);

        Steps(30);
        Assert.True(_level.Tap(third));
        // Pressing again while the claw carries its shooter must not spend a second one.
        Assert.False(Boosters.TryUseBooster(BoosterType.Claw));
        Assert.Equal([BoosterType.Claw], _used);
        Steps(60);

        Assert.False(IsActive);
        // One shooter was sent, and its column went from four to three.
        Assert.Equal((1, 3), (_level.State.TotalShootersTapped, _level.State.MachineQueue[0].Count));
        _level.RunUntil(_level.Time + 10);
        Assert.Equal(LevelResult.Won, _level.Result);
    }

    [Fact]
    public void It_is_spent_with_the_choice_and_not_before()
    {
        _level.Start(IceBoard().Layout());
        UseClaw();
        var (ice, free) = (_level.State.MachineQueue[0][0], _level.State.MachineQueue[0][1]);

        // The frozen head cannot be chosen: the claw keeps waiting, and the tap does not count as
        // a denied click either.
        _level.Tap(ice);
        Assert.True(IsActive);
        Assert.Empty(_denied);
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        Assert.False(IsActive);
        Assert.Empty(_used);

        UseClaw();
        _level.Tap(free);
        // After the choice the regret is ignored, so the claw stays active until it has delivered.
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        Assert.True(IsActive);
        Steps(60);
        Assert.Equal([free], _level.State.TreadmillMachines);
        Assert.Single(_used);
    }

    [Fact]
    public void Glued_shooters_come_together_and_there_is_no_way_back()
    {
        var board = new TestBoard("RR").Queue("B1 B1").Fillers();
        // Taken after Fillers, this column is the last one, which is why the tap below looks in
        // MachineQueue[^1].
        var column = board.Column();
        for (var i = 0; i < 2; i++)
            board.Add("shooter", column, 99 - i, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 },
                new { name = "blocker_group", group_id = 3, sequence_index = i });
        // Added last but first in the column, since higher rows lie nearer the head: 100 stands
        // before the pair at 99 and 98. Index 2 is therefore the rear half of the pair.
        board.Add("shooter", column, 100, new { name = "color", color_index = TestBoard.Color('B') }, new { name = "shoot", amount = 1 });
        _level.Start(board.Layout());

        UseClaw();
        _level.Tap(_level.State.MachineQueue[^1][2]);
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        Steps(60);

        Assert.Single(_used);
        // One claw puts both halves on the treadmill.
        Assert.Equal((2, false), (_level.State.TreadmillMachines.Count, IsActive));
    }

    [Fact]
    public void A_key_opens_from_where_it_lies()
    {
        var board = new TestBoard("RR").Fillers();
        var column = board.Column();
        // The key lies second, behind a blue shooter, and its target group 5 is that of the chain
        // over both cells.
        board.Add("shooter", column, 100, new { name = "color", color_index = TestBoard.Color('B') }, new { name = "shoot", amount = 1 })
            .Add("key", column, 99, new { name = "unlock", target_group_id = 5 })
            .Add("chain", 0, 0, new { name = "size", size = new { x = 2, y = 1 } }, new { name = "blocker_group", group_id = 5 }, new { name = "color", color_index = 0 });
        _level.Start(board.Layout());
        var key = _level.State.MachineQueue[^1][1];

        UseClaw();
        _level.Tap(key);
        // Unlike a shooter, a key needs no steps afterwards: it is spent and the claw is done at
        // once.
        Assert.Equal((1, false), (_used.Count, IsActive));

        // It is still seen for a moment; a second claw finds nothing to do there.
        UseClaw();
        _level.Tap(key);
        Assert.Single(_used);
        // The second claw is still waiting for a choice, so it is called off before time can go
        // on.
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        _level.RunUntil(3);

        Assert.Equal(2, _level.State.RemainingCells.Value);
        Assert.Empty(_denied);
    }

    [Fact]
    public void It_does_nothing_while_the_treadmill_is_full()
    {
        var board = new TestBoard("RR").Fillers(12);
        _level.Start(board.Layout());
        // Five shooters are as many as the treadmill holds.
        for (var i = 0; i < 5; i++)
            _level.TapQueue(0);
        Boosters.TryUseBooster(BoosterType.Claw);
        // The press is dropped without a sound: neither refused nor used, and no claw starts.
        Assert.Equal((0, 0, false), (_refused.Count, _used.Count, IsActive));
    }

    /// <summary>
    /// Starts the claw and waits until it takes taps. The result is not looked at, because it is
    /// false even when the claw starts.
    /// </summary>
    private void UseClaw()
    {
        Boosters.TryUseBooster(BoosterType.Claw);
        Steps(30);
    }

    /// <summary>
    /// One column with a frozen head and a free blue shooter behind it. The ice needs nine shooters
    /// gone from the queue, more than the test sends, so it stays locked throughout.
    /// </summary>
    private static TestBoard IceBoard()
    {
        var board = new TestBoard("RR");
        var column = board.Column();
        return board
            .Add("shooter", column, 100, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 2 }, new { name = "locked" },
                new { name = "extra_layer_view_component", view_type = "Ice" }, new { name = "blocker_group", group_id = 4 })
            .Add("shooter", column, 99, new { name = "color", color_index = TestBoard.Color('B') }, new { name = "shoot", amount = 1 })
            .Condition(4, UnlockConditionType.RemoveMachinesFromQueue, 9)
            .Fillers();
    }

    // The shooters' time stands still while the claw is at work.
    private void Steps(int count)
    {
        // Counting steps works here, where waiting for a level time would not.
        for (var i = 0; i < count; i++)
            _level.Step();
    }

    /// <summary>
    /// The signal brings two values and the list takes one; a named method can also be handed to
    /// Unsubscribe again.
    /// </summary>
    private void HearDenied(int machineId, MachineClickDeniedReason reason) => _denied.Add(machineId);
}
