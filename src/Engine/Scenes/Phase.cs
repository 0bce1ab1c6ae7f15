namespace Oravine.Engine.Scenes;

/// <summary>The container's part in a frame.</summary>
public interface ITicks
{
    void Tick();

    void LateTick();

    void FixedTick();
}

/// <summary>A moment of the frame to which other parts of the engine add their work, in a fixed order.</summary>
public sealed class Phase
{
    private readonly List<(int Order, Action Work)> _work = [];

    public void Add(Action work, int order = 0)
    {
        var index = _work.FindIndex(other => other.Order > order);
        _work.Insert(index < 0 ? _work.Count : index, (order, work));
    }

    public void Remove(Action work) => _work.RemoveAll(entry => entry.Work == work);

    internal void Run()
    {
        for (var i = 0; i < _work.Count; i++)
            Stage.Guard(_work[i].Work, static work => work());
    }
}

/// <summary>The moments of <see cref="Stage.Step"/> that belong to other parts of the engine.</summary>
public static class Phases
{
    /// <summary>Raw presses and releases, then pointer handlers, then keys.</summary>
    public static readonly Phase Input = new();

    /// <summary>Tweens, clips, animators, particles.</summary>
    public static readonly Phase Motion = new();

    /// <summary>Tweens that run after all late updates.</summary>
    public static readonly Phase LateMotion = new();

    /// <summary>Places changed rectangles; last, hooks that want to know the final places.</summary>
    public static readonly Phase Layout = new();

    public static readonly Phase Draw = new();
}
