namespace Oravine.Game.Base.Kits;

/// <summary>Runs routines that outlive the scenes. They end when the game starts over.</summary>
public sealed class CoroutineRunner : AutoSingletonMono<CoroutineRunner>
{
    /// <param name="routine">Hands the token to each of its waits.</param>
    public static Routine Begin(Func<CancellationToken, Task> routine) => new(routine, Instance.DestroyToken);

    public static void End(Routine? routine) => routine?.Stop();

    protected override void OnCreate()
    {
        base.OnCreate();
        Stage.Scenes.KeepAcrossScenes(Owner);
    }

    /// <summary>One routine that was begun.</summary>
    public sealed class Routine
    {
        private readonly CancellationTokenSource _stop = new();

        internal Routine(Func<CancellationToken, Task> body, CancellationToken runnerEnd) => Run(body, runnerEnd).Forget();

        internal void Stop() => _stop.Cancel();

        private async Task Run(Func<CancellationToken, Task> body, CancellationToken runnerEnd)
        {
            using var tie = runnerEnd.Register(Stop);
            await body(_stop.Token);
        }
    }
}
