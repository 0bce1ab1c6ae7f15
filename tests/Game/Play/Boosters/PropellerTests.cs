using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class PropellerTests : IDisposable
{
    private readonly LevelRun _level = new(new RecordingLogger());
    private readonly List<BoosterType> _used = [];
    private readonly List<VedevIvuveCellData> _hits = [];
    private IReadOnlySet<int>? _selectable;

    public PropellerTests()
    {
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Subscribe(_used.Add);
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Subscribe(HearShot);
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Subscribe(HearSelectable);
    }

    private IVedevIvuveBoosterController Boosters => _level.Container.Resolve<IVedevIvuveBoosterController>();

    public void Dispose()
    {
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Unsubscribe(_used.Add);
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Unsubscribe(HearShot);
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Unsubscribe(HearSelectable);
        _level.Dispose();
    }

    [Fact]
    public void Only_who_can_spend_every_bullet_may_fly()
    {
        _level.Start(new TestBoard("RRRR", "BB..").Queue("R5").Queue("R4").Queue("B2 R1").Fillers().Layout());
        var heads = _level.State.MachineQueue.ConvertAll(column => column[0]);
        Boosters.TryUseBooster(BoosterType.Propeller);
        Assert.Equal([heads[1], heads[2]], _selectable!.Order());

        _level.Tap(heads[0]);
        Assert.Empty(_used);
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        Assert.Equal((null, false), (_selectable, Boosters.IsPropellerActive()));

        Boosters.TryUseBooster(BoosterType.Propeller);
        _level.Tap(heads[1]);
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
        Assert.False(_level.TapQueue(2));
        Steps(120);

        Assert.Equal([BoosterType.Propeller], _used);
        Assert.Equal((2, 0, false), (_level.State.RemainingCells.Value, _level.State.MachineQueue[1].Count, Boosters.IsPropellerActive()));
        Assert.True(_level.TapQueue(2));
    }

    [Fact]
    public void It_works_round_the_edges_against_the_clock()
    {
        // Its middle is out of reach until the edges are gone.
        _level.Start(new TestBoard([.. Enumerable.Repeat("RRRRRRRRRR", 10)]).Queue("R40").Fillers().Layout());
        Fly(_level.State.MachineQueue[0][0]);

        Assert.Equal([(0, 0), (9, 0), (9, 1), (9, 9), (8, 9), (0, 9), (0, 8), (0, 1)],
            new[] { 0, 9, 10, 18, 19, 27, 28, 35 }.Select(shot => (_hits[shot].X, _hits[shot].Y)));
        Assert.Equal((40, 60), (_hits.Distinct().Count(), _level.State.RemainingCells.Value));
    }

    [Fact]
    public void On_a_small_board_it_ends_in_the_middle()
    {
        _level.Start(new TestBoard("RRR", "RRR", "RRR").Queue("R9").Queue("R10").Fillers().Layout());
        var nine = _level.State.MachineQueue[0][0];
        Boosters.TryUseBooster(BoosterType.Propeller);
        Assert.Equal([nine], _selectable!);
        _level.Tap(nine);
        Steps(300);

        Assert.Equal([(0, 0), (1, 0), (2, 0), (2, 1), (2, 2), (1, 2), (0, 2), (0, 1), (1, 1)], _hits.Select(hit => (hit.X, hit.Y)));
        Assert.Equal(LevelResult.Won, _level.Result);
    }

    [Fact]
    public void Locked_cells_are_shot_when_there_are_no_others()
    {
        _level.Start(new TestBoard("BBB", "RRR")
            .Add("blocked_area", 0, 0, new { name = "size", size = new { x = 2, y = 1 } }, new { name = "blocker_group", group_id = 3 })
            .Condition(3, UnlockConditionType.DestroyCells, 9)
            .Queue("R3").Fillers().Layout());
        Fly(_level.State.MachineQueue[0][0]);

        Assert.Equal([2, 0, 1], _hits.Select(hit => hit.X));
        Assert.False(_level.Container.Resolve<IActivePropellerProvider>().PropellerBypassLockChecks);
    }

    [Fact]
    public void The_last_cell_wins()
    {
        _level.Start(new TestBoard("RR").Queue("R2").Fillers().Layout());
        Fly(_level.State.MachineQueue[0][0]);
        Assert.Equal(LevelResult.Won, _level.Result);
        Assert.False(Boosters.TryUseBooster(BoosterType.AddSlot));
    }

    [Fact]
    public void Who_is_still_needed_comes_back()
    {
        var board = new TestBoard("RRR", "BBB").Fillers();
        var column = board.Column();
        for (var i = 0; i < 2; i++)
            board.Add("shooter", column, 100 - i, new { name = "color", color_index = i * TestBoard.Color('B') }, new { name = "shoot", amount = 3 },
                new { name = "blocker_group", group_id = 3, sequence_index = i });
        _level.Start(board.Layout());
        var first = _level.State.MachineQueue[^1][0];
        var returns = 0;
        void Count(int machineId, float seconds) => returns += machineId;
        SignalBus.Get<VedevIvuvePropellerReturnsSignal>().Subscribe(Count);
        Fly(first);
        SignalBus.Get<VedevIvuvePropellerReturnsSignal>().Unsubscribe(Count);

        Assert.Equal((first, 3, 0), (returns, _level.State.RemainingCells.Value, _level.State.BulletsOf(first)));
        Assert.Equal(2, _level.State.MachineQueue[^1].Count);
        _level.TapQueue(_level.State.MachineQueue.Count - 1);
        _level.RunUntil(_level.Time + 12);
        Assert.Equal(LevelResult.Won, _level.Result);
    }

    private void Fly(int machineId)
    {
        Boosters.TryUseBooster(BoosterType.Propeller);
        Assert.True(_level.Tap(machineId));
        Steps(240);
        Assert.False(Boosters.IsPropellerActive());
    }

    // The shooters' time stands still meanwhile.
    private void Steps(int count)
    {
        for (var i = 0; i < count; i++)
            _level.Step();
    }

    private void HearShot(VedevIvuveBulletFiredSignalPayload bullet) => _hits.Add(bullet.TargetCell);

    private void HearSelectable(IReadOnlySet<int>? machineIds) => _selectable = machineIds;
}
