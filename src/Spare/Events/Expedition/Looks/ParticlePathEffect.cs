namespace Oravine.Game.Events.Expedition.Looks;

/// <summary>Something that runs along a way through points.</summary>
public interface IPathEffect
{
    /// <summary>Offsets from where a particle begins. Reading gives a copy.</summary>
    IReadOnlyList<Vector3> PathNodes { get; set; }
}

/// <summary>Leads the particles of the system beside it along a way, once through their lives.</summary>
public sealed class ParticlePathEffect : Component, IPathEffect, ILateUpdate
{
    private Vector3[] _pathNodes = [];
    private MotionPath? _cachedPathSpline;

    /// <summary>Where on the way a particle is, by the part of its life that is over.</summary>
    public Curve PathPositionCurve { get; init; } = Curve.Linear();

    /// <summary>How much the way counts against the particle's own movement.</summary>
    public Curve PathBlendCurve { get; init; } = new(new CurveKey(0, 1));

    public IReadOnlyList<Vector3> PathNodes
    {
        get => [.. _pathNodes];
        set => (_pathNodes, _cachedPathSpline) = ([.. value], null);
    }

    /// <summary>None without nodes.</summary>
    public MotionPath? PathSpline => _pathNodes.Length == 0 ? null : _cachedPathSpline ??= new(_pathNodes);

    public void LateUpdate()
    {
        if (PathSpline is not { } path || Get<ParticleSystem>() is not { } system)
            return;

        // Particles in the world count from its middle, the way from this object.
        var shift = system.IsLocal ? Vector3.Zero : Owner.WorldPosition;
        foreach (ref var particle in system.Living)
        {
            var part = particle.Life > 0 ? particle.Age / particle.Life : 1;
            var blend = PathBlendCurve.Evaluate(part);
            var point = path.At(PathPositionCurve.Evaluate(part)) - shift;
            particle.Position = Vector3.Lerp(particle.Position, particle.Origin + point, blend);
            particle.Velocity *= 1 - blend;
        }
    }
}
