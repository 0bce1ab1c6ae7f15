namespace Oravine.Engine.Motion;

/// <summary>Plays clips by name, one after the other.</summary>
public sealed class ClipPlayer : MovingComponent
{
    private readonly List<ClipState> _states = [];
    private readonly Queue<ClipState> _queue = new();
    private readonly List<(string Name, Clip Clip)> _early = [];

    /// <summary>The clip that plays by itself when the object is switched on.</summary>
    public string? PlaysOnEnable { get; set; }

    public IReadOnlyList<ClipState> States
    {
        get
        {
            BindEarly();
            return _states;
        }
    }

    public bool IsPlaying
    {
        get
        {
            foreach (var state in _states)
            {
                if (state.Enabled)
                    return true;
            }

            return false;
        }
    }

    public ClipState? this[string name]
    {
        get
        {
            BindEarly();
            return _states.Find(state => state.Name == name);
        }
    }

    /// <summary>Adds a clip, or replaces the one of that name.</summary>
    public ClipPlayer Add(Clip clip, string? name = null)
    {
        _early.Add((name ?? clip.Name, clip));
        return this;
    }

    /// <summary>Plays one clip from where its state stands and stops all others.</summary>
    public bool Play(string name)
    {
        if (this[name] is not { } played)
            return false;

        _queue.Clear();
        Start(played);
        return true;
    }

    /// <summary>Plays a clip when the present one has ended.</summary>
    public bool PlayQueued(string name)
    {
        if (this[name] is not { } queued)
            return false;
        if (IsPlaying)
            _queue.Enqueue(queued);
        else
            Start(queued);
        return true;
    }

    public void Stop(string name) => Stop(this[name]);

    public void Stop()
    {
        _queue.Clear();
        foreach (var state in _states)
            Stop(state);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable != null)
            Play(PlaysOnEnable);
    }

    protected override void Advance(float seconds)
    {
        for (var i = 0; i < _states.Count; i++)
        {
            var state = _states[i];
            if (!state.Enabled)
                continue;
            state.Advance(seconds);
            if (!state.IsOver || !state.Enabled)
                continue;
            Stop(state);
            if (_queue.TryDequeue(out var next))
                Start(next);
        }
    }

    private void Start(ClipState played)
    {
        foreach (var other in _states)
        {
            if (other != played)
                Stop(other);
        }

        if (played.Speed < 0f && played.Time <= 0f)
            played.Time = played.Length;
        played.Enabled = true;
    }

    private static void Stop(ClipState? state)
    {
        if (state == null)
            return;
        state.Enabled = false;
        state.Time = 0f;
    }

    // The objects of a clip are looked up when it is first needed: then the whole tree stands.
    private void BindEarly()
    {
        foreach (var (name, clip) in _early)
        {
            _states.RemoveAll(state => state.Name == name);
            _states.Add(new(name, clip, Owner));
        }

        _early.Clear();
    }
}
