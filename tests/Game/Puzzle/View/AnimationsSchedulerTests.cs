using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Tests.Puzzle.View;

public sealed class AnimationsSchedulerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly BoardClock _clock = new();
    private readonly BoardDoor _door;
    private readonly BoardLoop _loop;
    private readonly VedevIvuveAnimationsScheduler _scheduler;

    public AnimationsSchedulerTests()
    {
        _door = new BoardDoor(_clock);
        _loop = new BoardLoop(_clock, _door, []);
        _scheduler = new VedevIvuveAnimationsScheduler(_clock, _loop);
        _clock.StartLevel(null!, new(), null!);
        _door.StartLevel(null!, new(), null!);
    }

    public void Dispose()
    {
        _scheduler.DeinitializeLevel();
        _clock.DeinitializeLevel();
        _door.DeinitializeLevel();
        _host.Dispose();
    }

    [Fact]
    public void Settings_freeze_the_board_and_a_booster_only_the_shooters()
    {
        var root = new SceneObject("Level");
        Stage.Add(root);
        _scheduler.BoardRoot = root;
        var shooter = _scheduler.PlayScheduled(NewTween());
        var bullet = _scheduler.PlayUnpausableByBoosters(NewTween());
        var decoration = NewTween();
        decoration.Target = root;

        SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>().Invoke();
        Assert.Equal([false, true, true], Moves(shooter, bullet, decoration));
        SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>().Invoke();

        SignalBus.Get<SettingsPopupOpenedSignal>().Invoke();
        Assert.Equal([false, true, false], Moves(shooter, bullet, decoration));
        var late = NewTween();
        late.Target = root;
        Assert.Equal([false], Moves(late));

        SignalBus.Get<SettingsPopupClosedSignal>().Invoke();
        Assert.Equal([true, true, true, true], Moves(shooter, bullet, decoration, late));
    }

    [Fact]
    public void After_a_blocker_deadlock_the_shooters_wait_for_the_first_move()
    {
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Invoke(new(default, [], 1));
        Run(1);
        SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>().Invoke();
        Assert.True(_scheduler.IsPaused);
        Assert.False(_scheduler.IsBoardPaused);

        Run(1);
        SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
        Run(2);
        Assert.Equal(2, _scheduler.ElapsedTime, 0.02);
    }

    [Fact]
    public void A_reason_that_came_twice_must_go_twice()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(1);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(1);
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        var delay = _scheduler.Delay(0.5f, default);
        Run(1);
        Assert.False(delay.IsCompleted);

        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        Run(0.6);
        Assert.True(delay.IsCompleted);
    }

    [Fact]
    public void Uneven_frames_bring_the_same_ticks()
    {
        for (var i = 0; i < 100; i++)
            Step(i % 2 == 0 ? 0.007 : 0.033);
        Assert.Equal(2, _clock.Movement.Time, 0.02);
        Assert.Equal(2, _scheduler.ElapsedTime, 0.001);
    }

    private static Tween NewTween() => Tween.To(0f, 1f, 100f, _ => { });

    private bool[] Moves(params Tween[] tweens)
    {
        Step(0.01);
        var before = Array.ConvertAll(tweens, tween => tween.Elapsed);
        Step(0.01);
        return [.. tweens.Zip(before, (tween, elapsed) => tween.Elapsed > elapsed)];
    }

    private void Run(double seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
            Step(1 / 60.0);
    }

    private void Step(double seconds)
    {
        _host.Step(seconds);
        _loop.Tick();
        _scheduler.Tick();
    }
}
