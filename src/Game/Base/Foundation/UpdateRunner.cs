/*
 * Raises a static event from Tick, at most once per second of the steady clock; the installer
 * binds the runner eagerly under its interfaces.
 */
namespace Oravine.Game.Base.Foundation;

/// <summary>One beat a second, in real time, for the game's many countdowns.</summary>
public sealed class UpdateRunner : ITickable, IService
{
    private static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The lowest value lets the first tick raise the event at once.
    /// </summary>
    private TimeSpan _nextTime = TimeSpan.MinValue;

    static UpdateRunner() => Stage.Closed += () => SecondsUpdate = null;

    public static event Action? SecondsUpdate;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        // The static event outlives this instance, so subscribers are dropped here.
        SecondsUpdate = null;
        return Task.CompletedTask;
    }

    public void Tick()
    {
        var now = Stage.Clock.Steady;
        if (now <= _nextTime)
            return;
        // Counted from now, so missed beats are not made up: due at 11.0 but ticked at 14.2, it
        // fires once and waits until after 15.2.
        _nextTime = now + Second;
        SecondsUpdate?.Invoke();
    }
}

[RootInstaller]
public sealed class UpdateRunnerInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UpdateRunner>().AsInterfacesAndSelf().Eager();
}
