namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Switches all obstacles at or below an object. It looks for them once, until it is told to look again.</summary>
public sealed class NavMeshObstacleHelper(SceneObject source)
{
    private IReadOnlyList<NavMeshObstacle>? _obstacleComponents;

    public IReadOnlyList<NavMeshObstacle> GetAvailableObstacleComponents() => _obstacleComponents ??= source.GetAllBelow<NavMeshObstacle>();

    public void SetAvailableBlocksEnabled(bool enabled)
    {
        foreach (var obstacle in GetAvailableObstacleComponents())
            obstacle.Enabled = enabled;
    }

    public void ResetObstacleComponents() => _obstacleComponents = null;
}
