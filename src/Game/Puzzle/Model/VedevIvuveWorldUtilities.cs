namespace Oravine.Game.Puzzle.Model;

/// <summary>Questions about groups and places on the board.</summary>
public static class VedevIvuveWorldUtilities
{
    /// <summary>The hits that a group still takes; a member without health counts one.</summary>
    public static int GetGroupHealth(VedevIvuveWorld world, int groupId)
    {
        var health = 0;
        foreach (var member in world.GetEntitiesInGroup(groupId) ?? [])
            health += member.TryGetComponent<HealthComponent>(out var own) ? own.Health : 1;
        return health;
    }

    /// <summary>The middle of a cell at height y; fractions stand for places between cells. The scale is that of the object put there.</summary>
    public static Vector3 GridCoordToWorldPosition(float gridX, float gridY, Vector3 gridCenter, float cellSize, Vector3 objectScale, float y)
        => new(
            gridCenter.X + (gridX + 0.5f) * cellSize * objectScale.X,
            y,
            gridCenter.Z + (gridY + 0.5f) * cellSize * objectScale.Z);
}
