namespace Oravine.Game.Events.Expedition.World.Walking;

public enum NavMeshPathStatus
{
    PathComplete = 0,

    /// <summary>Ends at the place nearest to the destination.</summary>
    PathPartial = 1,

    PathInvalid = 2,
}

/// <summary>A way over the ground.</summary>
public sealed class NavMeshPath
{
    /// <summary>The start first.</summary>
    public List<Vector3> Corners { get; } = [];

    public NavMeshPathStatus Status { get; internal set; } = NavMeshPathStatus.PathInvalid;
}

/// <summary>Answers questions about the ground of the chapter that is shown.</summary>
public static class NavMesh
{
    public const int AllAreas = -1;

    /// <summary>A point this near to the ground counts as on it.</summary>
    internal const float Touch = 0.1f;

    // All ground is of one kind.
    private const int Ground = 1;

    internal static WalkableArea? Area { get; set; }

    /// <summary>Finds the ground nearest to a point.</summary>
    public static bool SamplePosition(Vector3 point, float maxDistance, out Vector3 hit, int areaMask = AllAreas)
    {
        var found = (areaMask & Ground) == 0 ? null : Area?.FindNearest(new(point.X, point.Y), maxDistance);
        hit = found is { } place ? new(place, 0) : default;
        return found != null;
    }

    /// <summary>False when there is no way at all, not even a part of one.</summary>
    public static bool CalculatePath(Vector3 origin, Vector3 destination, int areaMask, NavMeshPath path)
    {
        path.Corners.Clear();
        path.Status = Area == null || (areaMask & Ground) == 0
            ? NavMeshPathStatus.PathInvalid
            : Area.FindWay(new(origin.X, origin.Y), new(destination.X, destination.Y), Touch, path.Corners);
        return path.Status != NavMeshPathStatus.PathInvalid;
    }
}
