/*
 * Adapts a particle effect to the item it plays on, by its trigger shape, size and path. Init on
 * the extension component takes the settings and passes them to the movers and scale fitters below
 * it, each of which may leave out an axis.
 */
namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>Fits an effect to an item.</summary>
public sealed record ExpeditionParticleEffectExtensionSettings
{
    /// <summary>Where the effect's particles end.</summary>
    public HitShape? ParticleEffectCollider { get; init; }

    /// <summary>The way of the effect's moving parts, in the effect's own space.</summary>
    public IReadOnlyList<Vector3> InteractionEffectPoints { get; init; } = [];

    public PathKind InteractionEffectTweenPathType { get; init; }

    /// <summary>In seconds.</summary>
    public float ParticleEffectMovementDuration { get; init; }

    /// <summary>
    /// One on both axes leaves the size as it is, and Init then skips the fitters.
    /// </summary>
    public Vector2 InteractionEffectScaleMultipliers { get; init; } = Vector2.One;
}

/// <summary>Takes the item's settings on for an effect.</summary>
public sealed class ExpeditionParticleEffectExtensionComponent : Component
{
    /// <summary>
    /// Kept so that OnDestroy can remove the shape's object along with the effect.
    /// </summary>
    private HitShape? _particleEffectCollider;

    public void Init(ExpeditionParticleEffectExtensionSettings settings)
    {
        _particleEffectCollider = settings.ParticleEffectCollider;
        if (_particleEffectCollider.Exists())
            SetTriggers(_particleEffectCollider);

        var (scaleX, scaleY) = (settings.InteractionEffectScaleMultipliers.X, settings.InteractionEffectScaleMultipliers.Y);
        if (scaleX != 1 || scaleY != 1)
        {
            foreach (var fitter in GetAllBelow<ExpeditionParticleScaleFitter>())
                fitter.DoScale(scaleX, scaleY);
        }

        // Without points the movers are not started, and the duration and path type have no
        // effect.
        if (settings.InteractionEffectPoints.Count == 0)
            return;
        // The points are turned into world space once, here, so the path does not follow the
        // effect if it moves afterwards.
        Vector3[] path = [.. settings.InteractionEffectPoints.Select(Owner.ToWorld)];
        foreach (var mover in GetAllBelow<ExpeditionParticleMover>())
            mover.DoMove(path, settings.ParticleEffectMovementDuration, settings.InteractionEffectTweenPathType);
    }

    /// <summary>
    /// The shape hangs beside the effect, not below it, so it would outlive the effect if it were
    /// not destroyed here.
    /// </summary>
    protected override void OnDestroy() => _particleEffectCollider?.Owner.Destroy();

    private void SetTriggers(HitShape collider)
    {
        collider.Owner.SetParent(Owner.Parent);
        // Only particle systems that already use a trigger get the shape, and its object is
        // switched on only if there is at least one.
        foreach (var particles in GetAllBelow<ParticleSystem>().Where(particles => particles.HasTrigger))
        {
            particles.Trigger = collider;
            collider.Owner.Active = true;
        }
    }
}

/// <summary>A part of an effect that moves along the item's way.</summary>
public sealed class ExpeditionParticleMover : Component
{
    public bool EnableMovementByX { get; init; } = true;

    public bool EnableMovementByY { get; init; } = true;

    public void DoMove(IReadOnlyList<Vector3> path, float movementDuration, PathKind pathType)
    {
        if (!EnableMovementByX && !EnableMovementByY)
            return;

        var place = Owner.WorldPosition;
        // A disabled axis keeps the mover's present place. At (5, 1) with Y disabled, the point
        // (2, 3, 0) becomes (2, 1, 0). Z comes from the path in either case.
        Vector3[] own = [.. path.Select(point => new Vector3(EnableMovementByX ? point.X : place.X, EnableMovementByY ? point.Y : place.Y, point.Z))];
        Owner.MoveAlong(own, movementDuration, pathType);
    }
}

/// <summary>A part of an effect that grows with the item.</summary>
public sealed class ExpeditionParticleScaleFitter : Component
{
    public bool EnableScaleByX { get; init; } = true;

    public bool EnableScaleByY { get; init; } = true;

    /// <summary>
    /// Multiplies the present scale, so calls add up: a factor of 2 on X gives 2 after one call and
    /// 4 after two. Z is left alone.
    /// </summary>
    public void DoScale(float scaleXMultiplier, float scaleYMultiplier) =>
        Owner.Scale *= new Vector3(EnableScaleByX ? scaleXMultiplier : 1, EnableScaleByY ? scaleYMultiplier : 1, 1);
}
