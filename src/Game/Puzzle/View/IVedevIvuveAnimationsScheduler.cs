namespace Oravine.Game.Puzzle.View;

/// <summary>The puzzle's clock as views see it: what they play through it stops and goes on with the board.</summary>
public interface IVedevIvuveAnimationsScheduler
{
    /// <summary>The object that holds the whole level. It freezes with the board; none while no level is shown.</summary>
    SceneObject? BoardRoot { get; set; }

    /// <summary>Whether the shooters stand still.</summary>
    bool IsPaused { get; }

    /// <summary>Whether something lies over the board.</summary>
    bool IsPausedExcludingBoosters { get; }

    /// <summary>Whether the whole board is frozen.</summary>
    bool IsBoardPaused { get; }

    /// <summary>Seconds of board time, between two ticks too.</summary>
    float ElapsedTime { get; }

    /// <summary>Plays a tween that every pause stops.</summary>
    T PlayScheduled<T>(T tween) where T : Tween;

    /// <summary>Plays a tween that only something lying over the board stops.</summary>
    T PlayUnpausableByBoosters<T>(T tween) where T : Tween;

    Task WaitWhileBoardPaused(CancellationToken token);

    /// <summary>Time that passes unless the whole board is frozen.</summary>
    Task Delay(float seconds, CancellationToken token);

    /// <summary>Time that every pause stops.</summary>
    Task ScheduledDelay(float seconds, CancellationToken token);
}
