using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>A clip as it is played on one object.</summary>
public sealed class ClipState
{
    private readonly SceneObject _root;
    private readonly SceneObject?[] _targets;

    internal ClipState(string name, Clip clip, SceneObject root)
    {
        (Name, Clip, Loops, _root) = (name, clip, clip.Loops, root);
        _targets = [.. clip.Tracks.Select(track => track.Path.Length == 0 ? root : root.Find(track.Path))];
        for (var i = 0; i < _targets.Length; i++)
        {
            if (_targets[i] == null)
                Log.Warning($"Clip '{clip.Name}' finds no '{clip.Tracks[i].Path}' below '{root.Name}'");
        }
    }

    public string Name { get; }

    public Clip Clip { get; }

    /// <summary>Whether the state moves its objects at present.</summary>
    public bool Enabled { get; set; }

    /// <summary>Seconds since the clip's start; counts on through loops.</summary>
    public float Time { get; set; }

    public float NormalizedTime
    {
        get => Length > 0f ? Time / Length : 0f;
        set => Time = value * Length;
    }

    /// <summary>1 is the clip's own speed, 0 holds it, less than 0 plays it backwards.</summary>
    public float Speed { get; set; } = 1f;

    public float Length => Clip.Length;

    public bool Loops { get; set; }

    /// <summary>A clip that does not loop is over when it has reached its end, or its start when it runs backwards.</summary>
    public bool IsOver => !Loops && (Speed < 0f ? Time <= 0f : Time >= Length);

    /// <summary>Hears the clip's events in place of the object's components.</summary>
    internal Action<ClipEvent>? Heard { get; init; }

    internal void Advance(float seconds)
    {
        var from = Time;
        Time += seconds * Speed;
        if (!Loops)
            Time = Math.Clamp(Time, 0f, Length);
        Apply();
        if (Time > from)
            CallEvents(from, Time);
    }

    internal void Apply()
    {
        var time = Length <= 0f ? 0f : Loops ? Time - MathF.Floor(Time / Length) * Length : Time;
        for (var i = 0; i < _targets.Length; i++)
        {
            if (_targets[i] is { IsDestroyed: false } target)
                Clip.Tracks[i].Set(target, Clip.Tracks[i].Curve.Evaluate(time));
        }
    }

    // A step holds the events from its start up to, not including, its end; the last step of a clip holds its end too.
    private void CallEvents(float from, float to)
    {
        var isEnd = !Loops && to >= Length;
        for (var i = 0; i < Clip.Events.Count; i++)
        {
            var at = Clip.Events[i].Time;
            if (Loops && Length > 0f)
                at += MathF.Ceiling((from - at) / Length) * Length;
            if (at >= from && (at < to || isEnd))
                Tell(Clip.Events[i]);
        }
    }

    private void Tell(ClipEvent reached)
    {
        if (Heard != null)
            Heard(reached);
        else
            ClipEvents.Call(_root, reached.Method);
    }
}
