using Oravine.Engine.Graphics;
using Oravine.Engine.Maths;
using Oravine.Engine.Native;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;
using Oravine.Engine.Time;

namespace Oravine.Engine.Hosting;

/// <summary>
/// Runs the game without a window: a fresh world on the calling thread, whose clocks move only with its steps.
/// Give it a window to watch it.
/// </summary>
public partial class HeadlessHost : IDisposable
{
    public const double FrameSeconds = 1.0 / 60;

    private readonly SynchronizationContext? _former = SynchronizationContext.Current;
    private readonly List<LogLine> _log = [];

    /// <summary>Starts with empty storage, or with what the named folder holds.</summary>
    public HeadlessHost(string? dataFolder = null)
    {
        InvariantCulture.UseOnAllThreads();
        // No run of a test outlives the machine.
        AtomicFile.IsDurable = false;
        UserKey.Current = [];
        OpenSurroundings(dataFolder);
        Dice.Seed(1);
        Dice.Apart = new(1);
        Platform.Reset();
        Stage.Open(new Clock(followsMachine: false) { Zone = TimeZoneInfo.Utc });
        Log.Received += Remember;
    }

    public Clock Clock => Stage.Clock;

    /// <summary>Shows every frame, each of them for as long as a player would see it. Nothing else changes.</summary>
    public Window? Window { get; set; }

    /// <summary>Whether pictures are painted, though there may be no window. A long game goes much faster without.</summary>
    public bool PaintsPictures { get => Pixels.AreSeen; set => Pixels.AreSeen = value; }

    /// <summary>Every line that was logged since this host began.</summary>
    public IReadOnlyList<LogLine> Logged
    {
        get
        {
            lock (_log)
                return _log.ToList();
        }
    }

    /// <summary>Drops what was logged so far.</summary>
    public void ForgetLog()
    {
        lock (_log)
            _log.Clear();
    }

    public virtual void Step(double seconds = FrameSeconds)
    {
        if (Window == null)
            Stage.Step(seconds);
        else
            Show(Window, seconds);
    }

    /// <summary>Steps frame by frame for a time.</summary>
    public void Run(double seconds)
    {
        for (var left = seconds; left > 1e-9; left -= FrameSeconds)
            Step(Math.Min(left, FrameSeconds));
    }

    /// <summary>Steps until the condition holds; fails when it takes longer than the limit in game seconds.</summary>
    public void RunUntil(Func<bool> condition, double limit = 30)
    {
        for (var passed = 0.0; !condition(); passed += FrameSeconds)
        {
            if (passed > limit)
                throw new TimeoutException($"Still not so after {limit} s");
            Step();
        }
    }

    /// <summary>Steps until the task has ended, and fails as it failed. Gives other threads their time; the limit counts real seconds.</summary>
    public void Finish(Task task, double limit = 120)
    {
        var started = Environment.TickCount64;
        while (!task.IsCompleted)
        {
            if (Environment.TickCount64 - started > limit * 1000)
                throw new TimeoutException($"The task has not ended after {limit} s");
            Step();
            if (!task.IsCompleted)
                Thread.Sleep(0);
        }

        task.GetAwaiter().GetResult();
    }

    public T Finish<T>(Task<T> task, double limit = 120)
    {
        Finish((Task)task, limit);
        return task.Result;
    }

    public virtual void Dispose()
    {
        Stage.Close();
        CloseSurroundings();
        PaintsPictures = true;
        Log.Received -= Remember;
        SynchronizationContext.SetSynchronizationContext(_former);
        GC.SuppressFinalize(this);
    }

    /// <summary>Ends the world and begins the next run of the program, on the named folder. The date and the log go on.</summary>
    protected void Reopen(string dataFolder)
    {
        var next = new Clock(followsMachine: false) { Zone = Clock.Zone, UtcNow = Clock.UtcNow };
        Stage.Close();
        CloseSurroundings();
        OpenSurroundings(dataFolder);
        Platform.Reset();
        Stage.Open(next);
    }

    private static void Show(Window window, double seconds) => window.ShowFrame(_ => Stage.Step(seconds));

    private void Remember(LogLine line)
    {
        lock (_log)
            _log.Add(line);
    }
}
