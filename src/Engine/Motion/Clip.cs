using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>One number of one object that a clip moves along a curve.</summary>
public sealed record ClipTrack(string Path, Curve Curve, Action<SceneObject, float> Set);

/// <summary>Calls a method, open by <see cref="CallableByNameAttribute"/>, on the components of the animated object.</summary>
/// <remarks>A skeleton raises it in place of that, with the values.</remarks>
public readonly record struct ClipEvent(float Time, string Method, int Whole = 0, float Number = 0f, string Text = "");

/// <summary>
/// A named animation: curves over seconds for objects that are found by their path below the animated one. An empty
/// path means that one itself.
/// </summary>
public sealed class Clip(string name, float length, bool loops = false)
{
    private readonly List<ClipTrack> _tracks = [];
    private readonly List<ClipEvent> _events = [];

    public string Name => name;

    /// <summary>Seconds.</summary>
    public float Length => length;

    public bool Loops => loops;

    public IReadOnlyList<ClipTrack> Tracks => _tracks;

    public IReadOnlyList<ClipEvent> Events => _events;

    public Clip Track(string path, Curve curve, Action<SceneObject, float> set)
    {
        _tracks.Add(new(path, curve, set));
        return this;
    }

    public Clip X(string path, Curve curve) =>
        Track(path, curve, static (moved, value) => moved.Position = moved.Position with { X = value });

    /// <summary>Turns in the plane of the screen, in degrees.</summary>
    public Clip Turn(string path, Curve curve) =>
        Track(path, curve, static (moved, value) => moved.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * MathF.PI / 180f));

    public Clip Event(float time, string method, int whole = 0, float number = 0f, string text = "")
    {
        _events.Add(new(time, method, whole, number, text));
        return this;
    }
}
