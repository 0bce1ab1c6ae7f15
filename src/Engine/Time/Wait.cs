using Oravine.Engine.Scenes;

namespace Oravine.Engine.Time;

/// <summary>Waits that end inside the frame function, on the main thread, in the order in which they began.</summary>
public static class Wait
{
    private static readonly WaitList Update = new();
    private static readonly WaitList Late = new();
    private static readonly WaitList End = new();
    private static readonly WaitList Closing = new();

    /// <summary>Ends in the next frame. For code that another thread has posted it is still the same one, since that runs before the frame's waits end.</summary>
    public static Task NextFrame(CancellationToken token = default) => Update.Add(static () => true, token);

    /// <summary>One frame is enough for the layout, wherever in a frame the wait began.</summary>
    public static Task Frames(int count, CancellationToken token = default)
    {
        var last = Stage.Clock.Frame + count;
        return Update.Add(() => Stage.Clock.Frame >= last, token);
    }

    /// <summary>Game time; stands still while the time scale is 0. Even no time at all costs one frame.</summary>
    public static Task Seconds(double seconds, CancellationToken token = default)
    {
        var end = Stage.Clock.Time + seconds;
        return Update.Add(() => Stage.Clock.Time >= end, token);
    }

    public static Task UnscaledSeconds(double seconds, CancellationToken token = default)
    {
        var end = Stage.Clock.UnscaledTime + seconds;
        return Update.Add(() => Stage.Clock.UnscaledTime >= end, token);
    }

    public static Task RealSeconds(double seconds, CancellationToken token = default)
    {
        var end = Stage.Clock.RealTime + seconds;
        return Update.Add(() => Stage.Clock.RealTime >= end, token);
    }

    /// <summary>Tests the condition once a frame, first in the frame after this call.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default) => Update.Add(condition, token);

    /// <summary>The same for so many seconds of game time at most. False when they are over and the condition does not hold.</summary>
    public static async Task<bool> UntilAtMost(double seconds, Func<bool> condition, CancellationToken token = default)
    {
        var end = Stage.Clock.Time + seconds;
        await Update.Add(() => condition() || Stage.Clock.Time >= end, token);
        return condition();
    }

    public static Task LateUpdate(CancellationToken token = default) => Late.Add(static () => true, token);

    public static Task EndOfFrame(CancellationToken token = default) => End.Add(static () => true, token);

    /// <summary>The last moment at which a change still reaches the disk together with all others of this frame.</summary>
    public static Task FrameClosing() => Closing.Add(static () => true, CancellationToken.None);

    /// <summary>Ends with the last task, or fails with the first that does; the others run on.</summary>
    public static async Task AllOrFirstFailure(IEnumerable<Task> tasks)
    {
        var running = tasks.ToList();
        while (running.Count > 0)
        {
            var ended = await Task.WhenAny(running);
            running.Remove(ended);
            await ended;
        }
    }

    /// <summary>
    /// Works on another thread; what follows the await is on the main thread again. The task ends in a frame, so nobody may
    /// block on it, and never after the end of the world that began it.
    /// </summary>
    public static Task<T> OnWorker<T>(Func<T> work, CancellationToken token = default) => MainThread.Expect(Task.Run(work, token), work);

    public static Task<T> OnWorker<T>(Func<Task<T>> work) => MainThread.Expect(Task.Run(work), work);

    public static Task OnWorker(Action work, CancellationToken token = default) => MainThread.Expect(Task.Run(() =>
    {
        work();
        return true;
    }, token), work);

    internal static void ResumeUpdate() => Update.Resume();

    internal static void ResumeLateUpdate() => Late.Resume();

    internal static void ResumeEndOfFrame() => End.Resume();

    // Twice, for who notices a change here may wait for this moment once more.
    internal static void ResumeFrameClosing()
    {
        Closing.Resume();
        Closing.Resume();
    }

    internal static void Clear()
    {
        Update.Clear();
        Late.Clear();
        End.Clear();
        Closing.Clear();
    }
}
