namespace Oravine.Game.Home.Consent;

/// <summary>Bounds the wait for an outside service by the game's own clock.</summary>
internal static class TimeLimit
{
    /// <summary>False when the time is up first, or the token is cancelled. The task runs on.</summary>
    public static async Task<bool> EndsWithin(this Task task, double seconds, CancellationToken token = default)
    {
        var deadline = Stage.Clock.RealTime + seconds;
        if (!task.IsCompleted)
            await Wait.Until(() => task.IsCompleted || token.IsCancellationRequested || Stage.Clock.RealTime >= deadline);
        return task.IsCompleted;
    }
}
