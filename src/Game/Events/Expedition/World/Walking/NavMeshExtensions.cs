namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Measures ways, and looks for them from several starts.</summary>
public static class NavMeshExtensions
{
    public static float GetTotalDistance(NavMeshPath navMeshPath)
    {
        var distance = 0f;
        for (var i = 1; i < navMeshPath.Corners.Count; i++)
            distance += Vector3.Distance(navMeshPath.Corners[i - 1], navMeshPath.Corners[i]);
        return distance;
    }

    public static Vector2 GetEndOfPath(NavMeshPath? navMeshPath) =>
        navMeshPath is { Corners: [.., var end] } ? new(end.X, end.Y) : Vector2.Zero;

    /// <summary>Whether the way leads all the way there.</summary>
    public static bool CanReachDestinationOnNavMesh(NavMeshAgent? agent, Vector2 destination, out NavMeshPath navMeshPath)
    {
        navMeshPath = new();
        return agent.Exists() && agent.CalculatePath(new(destination, 0), navMeshPath) && navMeshPath.Status == NavMeshPathStatus.PathComplete;
    }

    public static bool HasValidPath(Vector3 origin, Vector3 destination, int areaMask, out NavMeshPath path) =>
        NavMesh.CalculatePath(origin, destination, areaMask, path = new());

    /// <summary>Below, above, to the left and to the right.</summary>
    public static Vector3[] GetFourPointOffsets(float offset) => [new(0, -offset, 0), new(0, offset, 0), new(-offset, 0, 0), new(offset, 0, 0)];

    /// <summary>Where no way begins at the origin, the shortest of those that begin around it.</summary>
    public static bool TryFindPath(
        Vector3 origin, Vector3 destination, float originOffset, float maxSampleDistance, int areaMask, out NavMeshPath path)
    {
        if (HasValidPath(origin, destination, areaMask, out path))
            return true;

        var shortest = float.MaxValue;
        foreach (var offset in GetFourPointOffsets(originOffset))
        {
            if (!NavMesh.SamplePosition(origin + offset, maxSampleDistance, out var start) || !HasValidPath(start, destination, areaMask, out var candidate)
                || GetTotalDistance(candidate) is var distance && distance >= shortest)
                continue;
            (path, shortest) = (candidate, distance);
        }

        return shortest < float.MaxValue;
    }
}
