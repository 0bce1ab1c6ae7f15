using Oravine.Game.Events.Expedition.Looks;

namespace Oravine.Game.Events.Expedition.World.Motion;

/// <summary>Pins a node of a way to something in the scene, each time that it is switched on.</summary>
/// <param name="pathEffect">That of its own object when none is named.</param>
public class PathTransformAnchor(IPathEffect? pathEffect = null) : Component
{
    public SceneObject? Target { get; set; }

    /// <summary>Finds the target in the scene where there is none yet.</summary>
    public string TargetName { get; init; } = "";

    public int PathNodesIndex { get; init; }

    /// <param name="localSpace">The node counts from the object above this one.</param>
    public virtual void Set(bool localSpace, IList<Vector3> nodes)
    {
        if (!Target.Exists())
            Target = Stage.Find(TargetName);
        if (Target == null)
            return;
        nodes[PathNodesIndex] = localSpace && Owner.Parent is { } parent ? parent.ToLocal(Target.WorldPosition) : Target.WorldPosition;
    }

    protected override void OnEnable()
    {
        if ((pathEffect ?? Get<IPathEffect>()) is not { } path)
            return;
        List<Vector3> nodes = [.. path.PathNodes];
        Set(localSpace: false, nodes);
        path.PathNodes = nodes;
    }
}

public static class ParticlePathEffectExtensions
{
    /// <summary>Aims a way anew: its end comes to lie at the second point, and all but the first node move along.</summary>
    public static void ModifyParticlePathFromSecondNode(this IPathEffect path, Vector3 startPos, Vector3 endPos)
    {
        List<Vector3> nodes = [.. path.PathNodes];
        var shift = endPos - startPos - nodes[^1];
        shift.Z = 0;
        for (var i = 1; i < nodes.Count; i++)
            nodes[i] += shift;
        path.PathNodes = nodes;
    }
}
