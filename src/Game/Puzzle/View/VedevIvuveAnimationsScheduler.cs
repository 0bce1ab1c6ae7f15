using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View;

/// <summary>Lets tweens, animations and scenarios of the level stand still whenever the board clock does.</summary>
public sealed class VedevIvuveAnimationsScheduler : IVedevIvuveAnimationsScheduler, IVedevIvuveService, ITickable
{
    private readonly BoardClock _clock;
    private readonly BoardLoop _loop;
    private readonly VedevIvuveBoardPauser _boardPauser = new();
    private readonly List<Tween> _tweens = [];
    private readonly List<Tween> _unpausableByBoosters = [];

    public VedevIvuveAnimationsScheduler(BoardClock clock, BoardLoop loop)
    {
        (_clock, _loop) = (clock, loop);
        _clock.ReasonsChanged += FollowClock;
    }

    public SceneObject? BoardRoot
    {
        get => _boardPauser.Root;
        set => _boardPauser.Root = value;
    }

    public bool IsPaused => _clock.Movement.IsPaused;
    public bool IsPausedExcludingBoosters => _clock.Bullets.IsPaused;
    public bool IsBoardPaused => _clock.Board.IsPaused;
    public float ElapsedTime => _clock.Movement.Time + (IsPaused ? 0f : _loop.Remainder);

    public T PlayScheduled<T>(T tween) where T : Tween => Play(tween, _tweens, IsPaused);

    public T PlayUnpausableByBoosters<T>(T tween) where T : Tween => Play(tween, _unpausableByBoosters, IsPausedExcludingBoosters);

    public Task WaitWhileBoardPaused(CancellationToken token)
        => IsBoardPaused ? Wait.Until(() => !IsBoardPaused, token) : Task.CompletedTask;

    public Task Delay(float seconds, CancellationToken token) => _clock.Board.Wait(seconds, token);

    public Task ScheduledDelay(float seconds, CancellationToken token) => _clock.Movement.Wait(seconds, token);

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
    }

    public void DeinitializeLevel()
    {
        _boardPauser.Resume();
        Tween[] left = [.. _tweens, .. _unpausableByBoosters];
        _tweens.Clear();
        _unpausableByBoosters.Clear();
        foreach (var tween in left)
            tween.Kill();
    }

    public void Tick()
    {
        _tweens.RemoveAll(static tween => !tween.IsActive);
        _unpausableByBoosters.RemoveAll(static tween => !tween.IsActive);
        _boardPauser.PauseNewlyStarted();
    }

    private static T Play<T>(T tween, List<Tween> tweens, bool isPaused) where T : Tween
    {
        SetPaused(tween, isPaused);
        tweens.Add(tween);
        return tween;
    }

    private void FollowClock()
    {
        foreach (var tween in _tweens)
            SetPaused(tween, IsPaused);
        foreach (var tween in _unpausableByBoosters)
            SetPaused(tween, IsPausedExcludingBoosters);

        if (IsBoardPaused && _boardPauser.Root.Exists())
        {
            _boardPauser.Pause(_tweens, _unpausableByBoosters);
            Scenario.ExecutionHold = scenario => _boardPauser.IsBoardElement(scenario.Owner);
        }
        else if (_boardPauser.IsPaused)
        {
            Scenario.ExecutionHold = null;
            _boardPauser.Resume();
        }
    }

    private static void SetPaused(Tween tween, bool isPaused)
    {
        if (isPaused)
            tween.Pause();
        else
            tween.Play();
    }
}
