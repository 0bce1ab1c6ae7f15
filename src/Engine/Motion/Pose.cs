using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>How a tree of objects stood at one moment: to come back to, or to blend over from.</summary>
internal sealed class Pose(SceneObject root)
{
    private readonly List<(SceneObject Part, Vector3 Position, Quaternion Rotation, Vector3 Scale, float Alpha)> _parts =
        [.. root.GetAllBelow<SceneObject>(inactive: true).Select(part => (part, part.Position, part.Rotation, part.Scale, (part as Element)?.Alpha ?? 1))];

    /// <summary>Puts everything between this pose, at 0, and how it stands now, at 1.</summary>
    public void Blend(float towardsNow)
    {
        foreach (var (part, position, rotation, scale, alpha) in _parts)
        {
            if (part.IsDestroyed)
                continue;
            part.Position = Vector3.Lerp(position, part.Position, towardsNow);
            part.Rotation = Quaternion.Slerp(rotation, part.Rotation, towardsNow);
            part.Scale = Vector3.Lerp(scale, part.Scale, towardsNow);
            if (part is Element element)
                element.Alpha = float.Lerp(alpha, element.Alpha, towardsNow);
        }
    }
}
