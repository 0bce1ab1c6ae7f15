using Oravine.Engine.Storage;
using Oravine.Engine.Time;

namespace Oravine.Engine.Scenes;

/// <summary>
/// The one running world. The window and the headless host both call <see cref="Step"/>, so what a test sees is
/// what a player sees.
/// </summary>
public static partial class Stage
{
    private static double _fixedTime;

    public static Clock Clock { get; private set; } = new(followsMachine: false);

    /// <summary>The container's ticks, called inside the frame; none until an application has started.</summary>
    public static ITicks? Ticks { get; set; }

    /// <summary>Whom the frame has called last: for other threads that wonder why it takes so long.</summary>
    public static object? Running { get; internal set; }

    /// <summary>Raised when the world is torn down, so that whoever keeps state beside it can let go.</summary>
    public static event Action? Closed;

    /// <summary>Runs one frame: everything that happens, in the order in which it happens.</summary>
    public static void Step(double seconds)
    {
        Clock.Advance(seconds);
        MainThread.BeginFrame();
        Platform.RaiseWaitingEvents();
        RunFixedSteps();
        Phases.Input.Run();
        MainThread.Drain();
        Wait.ResumeUpdate();
        StartNew();
        Run(Ticks, static ticks => ticks.Tick());
        Updates.Run();
        Phases.Motion.Run();
        Run(Ticks, static ticks => ticks.LateTick());
        StartNew();
        LateUpdates.Run();
        Phases.LateMotion.Run();
        Wait.ResumeLateUpdate();
        Phases.Layout.Run();
        Phases.Draw.Run();
        Wait.ResumeEndOfFrame();
        FinishDestroying();
        FrameFiles.EndFrame();
    }

    /// <summary>Begins an empty world on the calling thread.</summary>
    public static void Open(Clock clock)
    {
        Close();
        MainThread.Claim();
        Clock = clock;
        _fixedTime = 0;
        Scenes = new();
    }

    /// <summary>Ends the world: all objects are destroyed, all waits forgotten.</summary>
    public static void Close()
    {
        Scenes.Clear();
        FinishDestroying();
        Ticks = null;
        Closed?.Invoke();
        Wait.Clear();
        ClearLists();
        Running = null;
    }

    private static void RunFixedSteps()
    {
        _fixedTime += Clock.Delta;
        while (_fixedTime >= Clock.FixedDelta)
        {
            _fixedTime -= Clock.FixedDelta;
            Run(Ticks, static ticks => ticks.FixedTick());
            FixedUpdates.Run();
        }
    }

    private static void Run<T>(T? target, Action<T> call) where T : class
    {
        if (target != null)
            Guard(target, call);
    }

    /// <summary>Runs a callback whose failure must stop neither the frame nor the others.</summary>
    internal static void Guard<T>(T target, Action<T> call)
    {
        // A value would be copied to the heap for this.
        if (!typeof(T).IsValueType)
            Running = target;
        try
        {
            call(target);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }
}
