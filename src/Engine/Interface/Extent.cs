namespace Oravine.Engine.Interface;

/// <summary>
/// How long something wants to be along one axis: at least, by preference, and as a share of what is left over.
/// A negative part means "no opinion".
/// </summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    public static readonly Extent Unknown = new(-1, -1, -1);

    /// <summary>These parts, and the other's where there is no opinion here.</summary>
    public Extent Or(Extent other) => new(
        Min < 0 ? other.Min : Min,
        Preferred < 0 ? other.Preferred : Preferred,
        Flexible < 0 ? other.Flexible : Flexible);
}

/// <summary>A component that has a say in the size of its element; the highest priority that has an opinion holds.</summary>
public interface ILayoutOpinion
{
    /// <summary>The element's own wishes count as 0, or as 1 where they are set by hand.</summary>
    int LayoutPriority { get; }

    Extent Measure(Axis axis);
}
