/*
 * Makes its owner follow the weighted mean of several objects. AddSource stores the owner's offset
 * and turn in the source's own frame, and LateUpdate carries them through each source's present
 * pose, averages the results and moves the owner there by Weight.
 */
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>Keeps its object where it stood relative to other objects, wherever it hangs in the hierarchy.</summary>
public sealed class ParentConstraint : Component, ILateUpdate
{
    private readonly List<Source> _sources = [];

    public bool IsOn { get; set; }

    public float Weight { get; set; } = 1f;

    public int SourceCount => _sources.Count;

    /// <summary>Adds an object to follow, from where the constrained one stands now.</summary>
    public void AddSource(SceneObject source, float weight = 1f)
    {
        // Undoing the source's rotation makes the offset turn with the source later on; source
        // scale plays no part.
        var turnedBack = Quaternion.Inverse(source.WorldRotation);
        _sources.Add(new(source, weight,
            Vector3.Transform(Owner.WorldPosition - source.WorldPosition, turnedBack), turnedBack * Owner.WorldRotation));
    }

    public void ClearSources() => _sources.Clear();

    public void LateUpdate()
    {
        if (!IsOn || Weight <= 0f)
            return;

        var (total, position, rotation) = (0f, Vector3.Zero, Quaternion.Identity);
        foreach (var source in _sources)
        {
            if (source.Followed.IsDestroyed || source.Weight <= 0f)
                continue;
            total += source.Weight;
            var turn = source.Followed.WorldRotation;
            position += (source.Followed.WorldPosition + Vector3.Transform(source.Offset, turn)) * source.Weight;
            // A running mean by share of the total so far: weights 1, 1, 2 give 1, 1/2, 1/2. The
            // first share of 1 replaces the identity.
            rotation = Quaternion.Slerp(rotation, turn * source.Turn, source.Weight / total);
        }

        // Without a counted source the owner stays put and nothing is divided by zero.
        if (total <= 0f)
            return;
        Owner.WorldPosition = Vector3.Lerp(Owner.WorldPosition, position / total, Weight);
        Owner.WorldRotation = Quaternion.Slerp(Owner.WorldRotation, rotation, Weight);
    }

    private readonly record struct Source(SceneObject Followed, float Weight, Vector3 Offset, Quaternion Turn);
}
