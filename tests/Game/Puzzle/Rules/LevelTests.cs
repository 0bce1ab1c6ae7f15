using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class LevelTests : IDisposable
{
    private readonly LevelRun _run = new(new RecordingLogger());
    private readonly List<string> _denied = [];

    public LevelTests() => SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(HearDenied);

    public void Dispose()
    {
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(HearDenied);
        _run.Dispose();
    }

    [Fact]
    public void A_level_that_fails_to_start_leaves_room_for_the_next()
    {
        using var game = new Container();
        game.Instance<ILogger>(new RecordingLogger());
        game.Instance<IConfigDefaultsService>(new ConfigDefaultsService());
        game.Single<FailsOnce>().AsInterfaces();
        game.Install<VedevIvuveInstaller>();
        var puzzle = game.Resolve<VedevIvuveController>();
        void Start() => puzzle.StartLevel(new TestBoard("RBR").Queue("R2 B1").Layout(), levelId: 0, playFtueMoveInAnimation: false);

        Assert.Throws<InvalidOperationException>(Start);
        Assert.Null(puzzle.CurrentLevelState);
        Start();
        Assert.NotNull(puzzle.CurrentLevelState);
    }

    [Fact]
    public void The_last_shooters_go_by_themselves_and_win()
    {
        var bullets = 0;
        void Count(VedevIvuveBulletFiredSignalPayload bullet) => bullets++;
        SignalBus.Get<VedevIvuveBulletFiredSignal>().Subscribe(Count);

        _run.Start(new TestBoard("RBR").Queue("R2 B1").Layout());
        _run.RunUntil(10);

        SignalBus.Get<VedevIvuveBulletFiredSignal>().Unsubscribe(Count);
        Assert.Equal((LevelResult.Won, 3), (_run.Result, bullets));
    }

    [Fact]
    public void A_shooter_clears_what_it_passes_and_comes_back_with_the_rest()
    {
        _run.Start(new TestBoard("RRR", "RBR", "RRR").Queue("R10").Queue("B1").Fillers().Layout());
        Assert.True(_run.TapQueue(0));
        _run.RunUntil(12);

        Assert.Equal(1, _run.State.RemainingCells.Value);
        Assert.Equal(2, Bullets(Assert.Single(_run.State.MachineHolder)));

        _run.TapQueue(1);
        _run.RunUntil(24);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Fact]
    public void A_place_that_has_just_come_free_can_be_held_back_for_a_moment()
    {
        var defaults = new ConfigDefaultsService();
        defaults.Init(
            new Dictionary<string, bool> { ["skateboard_return_delay_enabled"] = true },
            new Dictionary<string, string> { ["skateboard_return_delay_ms"] = "200" });
        using var run = new LevelRun(new RecordingLogger(), defaults);
        run.Start(new TestBoard("RR", "RR").Fillers(12).Layout());
        for (var i = 0; i < 5; i++)
            run.TapQueue(0);
        while (run.State.MachineHolder.Count == 0)
            run.Step();

        run.TapQueue(0);
        Assert.Equal([nameof(MachineClickDeniedReason.TreadmillFull)], _denied);

        run.RunUntil(run.Time + 0.25f);
        run.TapQueue(0);
        Assert.Single(_denied);
    }

    [Fact]
    public void A_full_holder_fails_the_level_once_and_a_play_on_makes_room()
    {
        _run.Start(new TestBoard("RR", "RR").Fillers(12).Layout());
        for (var i = 0; i < 6; i++)
            _run.TapQueue(0);
        Assert.Equal(5, _run.State.TreadmillMachineCount.Value);
        Assert.Equal(["TreadmillFull"], _denied);

        _run.RunUntil(12);
        Assert.Equal(5, _run.State.MachineHolder.Count);
        _run.TapQueue(0);
        _run.RunUntil(30);
        Assert.Equal((LevelResult.Failed, "out_of_space"), (_run.Result, _run.FailReason));
        Assert.False(_run.TapHolder(0));

        SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        SignalBus.Get<LevelReviveSignal>().Invoke();
        Assert.Equal((4, 2, 0), (_run.State.MachineHolder.Count, _run.State.ExtraHolder.Count, _run.State.TreadmillMachineCount.Value));

        // Nobody who was on a lap may land or ride any more, and all may go again.
        Assert.Equal(0, _run.State.World.CountEntitiesWithComponent<TreadmillProgressComponent>());
        Steps(60);
        Assert.True(_run.Tap(new LevelTap('e', 1, 0)));
        Steps(60);
        Assert.Single(_run.State.ExtraHolder);
        Assert.True(_run.State.World.GetEntity(_run.State.TreadmillMachines[0])!.GetComponent<TreadmillProgressComponent>().PathProgress.Value > 0);
    }

    [Fact]
    public void Who_comes_back_to_a_full_holder_after_the_win_stops_nothing()
    {
        _run.Start(new TestBoard("R").Queue("R1").Fillers(12).Layout());
        for (var i = 0; i < 5; i++)
            _run.TapQueue(1);
        _run.RunUntil(12);
        _run.TapQueue(1);
        _run.TapQueue(0);
        _run.RunUntil(20);
        Assert.Equal((LevelResult.Won, 5), (_run.Result, _run.State.MachineHolder.Count));

        Steps(600);
        Assert.False(_run.Container.Resolve<BoardClock>().Movement.IsPaused);
    }

    [Fact]
    public void A_shooter_that_just_came_back_can_be_tapped_when_it_has_all_but_landed()
    {
        _run.Start(new TestBoard("R").Fillers(8).Layout());
        _run.TapQueue(0);
        while (_run.State.MachineHolder.Count == 0)
            _run.Step();

        Assert.False(_run.TapHolder(0));
        Steps(30);
        Assert.True(_run.TapHolder(0));
    }

    [Fact]
    public void The_second_of_a_column_has_to_wait_and_shields_stop_bullets()
    {
        var board = new TestBoard("RR", "BB").Queue("R4 B4").Fillers();
        _run.Start(board.Layout());
        _run.Tap(_run.State.MachineQueue[0][1]);
        Assert.Equal(["NotAtHead"], _denied);

        // Red sees the upper row from the top and the sides, never through the blue one.
        _run.TapQueue(0);
        _run.RunUntil(12);
        Assert.Equal((2, 2), (_run.State.RemainingCells.Value, Bullets(_run.State.MachineHolder[0])));
    }

    [Fact]
    public void The_shooter_picker_takes_whom_it_marks_from_anywhere_in_the_queue()
    {
        IReadOnlySet<int>? marked = null;
        void Hear(IReadOnlySet<int>? ids) => marked = ids;
        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Subscribe(Hear);
        var board = new TestBoard("RR").Queue("G1 R2").Fillers();
        board.Add("shooter", board.Column(), 100, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 2 }, new { name = "locked" });
        _run.Start(board.Layout());
        var (second, locked) = (_run.State.MachineQueue[0][1], _run.State.MachineQueue[2][0]);

        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Invoke();
        Assert.Equal((8, true, false), (marked!.Count, marked.Contains(second), marked.Contains(locked)));

        SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(VedevIvuveMachineClickedSignal.Source.ShooterPicker, second);
        SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>().Invoke();
        _run.RunUntil(12);

        SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Unsubscribe(Hear);
        Assert.Null(marked);
        Assert.Single(_run.State.MachineQueue[0]);
        Assert.Equal(LevelResult.Won, _run.Result);
    }

    [Fact]
    public void A_lesson_can_hold_all_taps_back()
    {
        _run.Start(new TestBoard("RR").Fillers(8).Layout());
        var lesson = _run.Container.Resolve<IVedevIvuveTutorialUILockService>();
        lesson.Lock();
        Assert.False(_run.TapQueue(0));
        lesson.Release();
        Assert.True(_run.TapQueue(0));
    }

    [Theory]
    [InlineData(1 / 144.0)]
    [InlineData(1 / 23.0)]
    public void Frames_of_any_length_make_the_same_level_as_the_rules_alone(double frameSeconds)
    {
        var board = new TestBoard("RBRBR", "BRRRB", "RBRBR", "BBRBB").Queue("R5 B5").Queue("B6 R7").Fillers();
        var taps = new List<LevelTap>();
        using var host = new HeadlessHost();
        var inFrames = Record(board, () =>
        {
            var frames = _run.Container.Resolve<BoardLoop>();
            for (var time = 0.0; time < 25; time += frameSeconds)
            {
                if (time > taps.Count * 0.7 + 0.5 && taps.Count < 4)
                {
                    taps.Add(new LevelTap('q', taps.Count % 2, _run.Time));
                    _run.Tap(taps[^1]);
                }
                host.Step(frameSeconds);
                frames.Tick();
            }
        });

        var alone = Record(board, () =>
        {
            _run.Play(taps, 25);
            Steps(60);
        });

        Assert.True(alone.Count > 15);
        Assert.Equal(alone, inFrames);
    }

    private List<string> Record(TestBoard board, Action play)
    {
        var history = new List<string>();
        void Hear(VedevIvuveBulletHitPayload hit) => history.Add($"{_run.Time} {hit.Target}");
        SignalBus.Get<VedevIvuveBulletHitSignal>().Subscribe(Hear);
        _run.Start(board.Layout());
        play();
        SignalBus.Get<VedevIvuveBulletHitSignal>().Unsubscribe(Hear);
        return history;
    }

    private void Steps(int count)
    {
        for (var i = 0; i < count; i++)
            _run.Step();
    }

    private int Bullets(int machineId) => _run.State.World.GetEntity(machineId)!.GetComponent<ShooterComponent>().Amount.Value;

    private void HearDenied(int machineId, MachineClickDeniedReason reason) => _denied.Add(reason.ToString());

    private sealed class FailsOnce : IVedevIvuveService
    {
        private bool _hasFailed;

        public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
        {
            if (!_hasFailed)
            {
                _hasFailed = true;
                throw new InvalidOperationException("Not this one");
            }
        }

        public void DeinitializeLevel()
        {
        }
    }
}
