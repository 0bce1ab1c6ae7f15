namespace Oravine.Engine.Motion;

/// <summary>A figure made of scene objects, whose animations are clips.</summary>
public sealed class ClipSkeleton : MovingComponent, ISkeleton
{
    private readonly Dictionary<string, Clip> _clips = [];
    private readonly Queue<SkeletonEntry> _queue = new();
    private ClipState? _state;

    public IReadOnlyList<string> AnimationNames => [.. _clips.Keys];

    public SkeletonEntry? Current { get; private set; }

    public float TimeScale { get; set; } = 1f;

    public ClipSkeleton Add(Clip clip)
    {
        _clips[clip.Name] = clip;
        return this;
    }

    public SkeletonEntry SetAnimation(string name, bool loops)
    {
        _queue.Clear();
        var entry = Make(name, loops, 0f);
        Begin(entry);
        return entry;
    }

    public SkeletonEntry AddAnimation(string name, bool loops, float delay = 0f)
    {
        var entry = Make(name, loops, delay);
        if (Current == null)
            Begin(entry);
        else
            _queue.Enqueue(entry);
        return entry;
    }

    public void ClearTrack()
    {
        _queue.Clear();
        (Current, _state) = (null, null);
    }

    protected override void Advance(float seconds)
    {
        if (Current is not { } entry || _state == null)
            return;

        var left = seconds * TimeScale;
        if (entry.Delay > 0f)
        {
            entry.Delay -= left;
            left = -entry.Delay;
            if (left <= 0f)
                return;
        }

        var loops = _state.NormalizedTime;
        _state.Advance(left * entry.TimeScale);
        if (MathF.Floor(_state.NormalizedTime) <= MathF.Floor(loops))
            return;

        // The last pose stays until something else plays.
        entry.RaiseEnded();
        if (entry == Current && _queue.TryDequeue(out var next))
            Begin(next);
    }

    private SkeletonEntry Make(string name, bool loops, float delay) => _clips.TryGetValue(name, out var clip)
        ? new(name, clip.Length, loops, delay)
        : throw new ArgumentException($"'{Owner.Name}' has no animation '{name}'");

    private void Begin(SkeletonEntry entry)
    {
        Current = entry;
        _state = new(entry.Name, _clips[entry.Name], Owner) { Loops = entry.Loops };
    }
}
