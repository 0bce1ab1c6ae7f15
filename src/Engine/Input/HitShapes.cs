using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>A simple body or area that stands for its object when something is pointed at.</summary>
public abstract class HitShape : Component
{
    /// <summary>Whether a point of the world lies inside.</summary>
    public bool Contains(Vector3 world) => Enter(Owner.ToLocal(world), Vector3.UnitZ) == 0;

    protected override void OnEnable() => Picking.Add(this);

    protected override void OnDisable() => Picking.Remove(this);

    /// <summary>How far away a ray enters the shape, in its object's own space; none when it misses.</summary>
    internal abstract float? Enter(Vector3 origin, Vector3 direction);
}

/// <summary>A box around a point of its object, with the object's own directions.</summary>
public sealed class HitBox(Vector3 size, Vector3 center = default) : HitShape
{
    public Vector3 Size { get; set; } = size;

    public Vector3 Center { get; set; } = center;

    internal override float? Enter(Vector3 origin, Vector3 direction)
    {
        var low = Center - Size / 2 - origin;
        var high = Center + Size / 2 - origin;
        float enter = 0, leave = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (low[axis] > 0 || high[axis] < 0)
                    return null;
                continue;
            }

            float a = low[axis] / direction[axis], b = high[axis] / direction[axis];
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }

        return enter <= leave ? enter : null;
    }
}
