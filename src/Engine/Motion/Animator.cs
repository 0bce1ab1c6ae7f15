namespace Oravine.Engine.Motion;

/// <summary>
/// Shows one of several states, each a clip. States follow each other by <see cref="Play"/>, by triggers and
/// parameters, or at a clip's end. A switched-off animator keeps its state.
/// </summary>
public sealed class Animator : MovingComponent
{
    private readonly Dictionary<string, Clip> _clips = [];
    private readonly Dictionary<string, ClipState> _states = [];
    private readonly List<Transition> _transitions = [];
    private readonly Dictionary<string, float> _parameters = [];
    private readonly HashSet<string> _triggers = [];
    private string? _first;
    private Pose? _from;
    private float _mixed, _mixSeconds;

    /// <summary>Raised with a state's name whenever it is entered.</summary>
    public event Action<string>? StateEntered;

    public float Speed { get; set; } = 1f;

    /// <summary>The state that is shown now.</summary>
    public ClipState? State { get; private set; }

    /// <summary>Adds a state; the first one is shown from the start. After its end follows <paramref name="then"/>, if given.</summary>
    public Animator Add(Clip clip, string? name = null, string? then = null)
    {
        name ??= clip.Name;
        _clips[name] = clip;
        _first ??= name;
        if (then != null)
            _transitions.Add(new(name, then, static animator => animator.State!.IsOver));
        return this;
    }

    /// <summary>Goes to a state when a trigger is set, from one state or, without it, from any.</summary>
    public Animator On(string trigger, string to, string? from = null)
    {
        _transitions.Add(new(from, to, animator => animator._triggers.Remove(trigger)));
        return this;
    }

    /// <summary>Goes to a state when a condition over the parameters holds.</summary>
    public Animator When(Predicate<Animator> condition, string to, string? from = null)
    {
        _transitions.Add(new(from, to, condition));
        return this;
    }

    /// <summary>Shows a state from a part of its length on; false when there is none of that name.</summary>
    public bool Play(string name, float normalizedTime = 0f)
    {
        if (!_clips.TryGetValue(name, out var clip))
        {
            Log.Warning($"Animator of '{Owner.Name}' has no state '{name}'");
            return false;
        }

        if (!_states.TryGetValue(name, out var state))
            _states[name] = state = new(name, clip, Owner);
        State = state;
        _from = null;
        state.NormalizedTime = normalizedTime;
        StateEntered?.Invoke(name);
        return true;
    }

    public bool Has(string state) => _clips.ContainsKey(state);

    /// <summary>Whether one state is still blending into the next.</summary>
    public bool IsBlending => _from != null;

    /// <summary>As <see cref="Play"/>, but goes over to the state little by little.</summary>
    /// <param name="mix">How long that takes, as a part of the state's length.</param>
    public bool CrossFade(string name, float mix, float normalizedTime = 0f)
    {
        var from = new Pose(Owner);
        if (!Play(name, normalizedTime))
            return false;
        (_from, _mixed, _mixSeconds) = (from, 0f, mix * State!.Length);
        return true;
    }

    public void SetTrigger(string name) => _triggers.Add(name);

    public void SetFloat(string name, float value) => _parameters[name] = value;

    public void SetInt(string name, int value) => _parameters[name] = value;

    public float GetFloat(string name) => _parameters.GetValueOrDefault(name);

    public int GetInt(string name) => (int)GetFloat(name);

    /// <summary>Seconds of the first clip with that name, 0 when there is none.</summary>
    public float ClipLength(string clipName) => _clips.Values.FirstOrDefault(clip => clip.Name == clipName)?.Length ?? 0f;

    /// <summary>Seconds of a state's clip, 0 when there is none.</summary>
    public float StateLength(string state) => _clips.TryGetValue(state, out var clip) ? clip.Length : 0f;

    /// <summary>Moves on by so many seconds at once; 0 shows the present state.</summary>
    public void Update(float seconds)
    {
        State?.Advance(seconds * Speed);
        if (_from == null)
            return;
        _mixed += seconds * Speed;
        if (_mixed >= _mixSeconds)
            _from = null;
        else
            _from.Blend(_mixed / _mixSeconds);
    }

    /// <summary>Forgets triggers and parameters, and goes back to the first state.</summary>
    public void Rebind()
    {
        _triggers.Clear();
        _parameters.Clear();
        if (_first != null)
            Play(_first);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (State == null && _first != null)
            Play(_first);
    }

    protected override void Advance(float seconds)
    {
        Update(seconds);
        foreach (var transition in _transitions)
        {
            if ((transition.From != null && transition.From != State?.Name) || !transition.Condition(this))
                continue;
            Play(transition.To);
            break;
        }
    }

    private sealed record Transition(string? From, string To, Predicate<Animator> Condition);
}
