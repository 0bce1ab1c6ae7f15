namespace Oravine.Game.Events.Expedition.World.Navigation;

/// <summary>A piece of a way that is shown.</summary>
public sealed record ExpeditionNavigationPathConfig(IReadOnlyList<Vector3> PathPoints, bool IsOriginHiddenByFog, bool IsEndHiddenByFog)
{
    /// <summary>The line lies over the fog into which it leads.</summary>
    public bool UseHigherSortingOrder => IsOriginHiddenByFog || IsEndHiddenByFog;

    public Vector3 PathOrigin => PathPoints.Count > 0 ? PathPoints[0] : default;

    public Vector3 PathEnd => PathPoints.Count > 0 ? PathPoints[^1] : default;
}

/// <summary>Draws the dots of a way, and can drop a pin.</summary>
public sealed class ExpeditionNavigationPathItem : Component
{
    private ExpeditionNavigationPathConfig? _pathConfig;

    /// <summary>Units of the world per second.</summary>
    public float PathDrawSpeed { get; init; } = 10;

    public int LowerSortingOrder { get; init; } = -2;

    public int HigherSortingOrder { get; init; } = 200;

    /// <summary>No dots so near to where a piece begins and ends.</summary>
    public float PathDrawBuffer { get; init; } = 1;

    public ParticleSystem? PathParticle { get; init; }

    public ParticleRenderer? RendererComponent { get; init; }

    public SceneObject? NavigationPin { get; init; }

    public void SetPathConfig(ExpeditionNavigationPathConfig pathConfig) => _pathConfig = pathConfig;

    public void SetSortingOrder(bool isHigher) => RendererComponent?.Order = isHigher ? HigherSortingOrder : LowerSortingOrder;

    public void DropNavigationPin() => NavigationPin?.Active = true;

    public bool TryEmitDotAtPosition(Vector3 position)
    {
        if (PathParticle is not { IsLive: true } || !ShouldDraw(position))
            return false;
        PathParticle.Emit(position);
        return true;
    }

    protected override void OnDisable()
    {
        if (NavigationPin.Exists())
            NavigationPin.Active = false;
    }

    // The pin may have been put somewhere else.
    protected override void OnDestroy() => NavigationPin?.Destroy();

    private bool ShouldDraw(Vector3 position)
    {
        if (_pathConfig is not { } path)
            return true;
        if (!path.IsOriginHiddenByFog && Vector3.Distance(position, path.PathOrigin) <= PathDrawBuffer)
            return false;
        return path.IsEndHiddenByFog || Vector3.Distance(position, path.PathEnd) > PathDrawBuffer;
    }
}
