namespace Oravine.Game.Interface.Widgets;

/// <summary>How particles are fitted to a sprite.</summary>
public sealed record ParticleSystemSettings(ParticleSystem ParticleSystem)
{
    /// <summary>Whether a larger sprite gets more particles.</summary>
    public bool DynamicMaxParticles { get; init; }

    /// <summary>The areas that belong to the ends of <see cref="MaxParticlesRange"/>.</summary>
    public (float Least, float Most) SpriteAreaRange { get; init; } = (1, 100);

    public (int Least, int Most) MaxParticlesRange { get; init; } = (10, 100);
}

/// <summary>Lets particles come from all over a sprite, whatever its size.</summary>
public sealed class ParticleSpriteRectConstraint(SpriteRenderer? spriteRendererTarget, IReadOnlyList<ParticleSystemSettings> particleSystems) : Component, ILateUpdate
{
    /// <summary>Whether the sprite is watched each frame.</summary>
    public bool LiveUpdate { get; set; }

    public void LateUpdate()
    {
        if (!LiveUpdate)
            return;
        UpdateEmitterSize();
        UpdateMaxParticles();
    }

    public void UpdateEmitterSize()
    {
        var size = SpriteSize(includeScale: true);
        var radius = MathF.Min(size.X, size.Y) / 2;
        foreach (var settings in particleSystems)
        {
            var particles = settings.ParticleSystem;
            particles.Shape = particles.Shape switch
            {
                SphereShape => new SphereShape(radius),
                CircleShape circle => circle with { Radius = radius },
                BoxShape box => box with { Size = new(size, 1) },
                ConeShape cone => cone with { Radius = radius },
                var other => other,
            };
        }
    }

    public void UpdateMaxParticles()
    {
        var size = SpriteSize(includeScale: false);
        foreach (var settings in particleSystems.Where(settings => settings.DynamicMaxParticles))
        {
            var (areas, counts) = (settings.SpriteAreaRange, settings.MaxParticlesRange);
            var part = areas.Least == areas.Most ? 0 : Math.Clamp((size.X * size.Y - areas.Least) / (areas.Most - areas.Least), 0, 1);
            settings.ParticleSystem.Maximum = (int)MathF.Round(counts.Least + (counts.Most - counts.Least) * part);
        }
    }

    protected override void OnEnable()
    {
        if (spriteRendererTarget.Exists() && particleSystems.Count > 0)
            return;
        Log.Error($"ParticleSpriteRectConstraint requires SpriteRenderer and at least one ParticleSystem. ({Owner})");
        Enabled = false;
    }

    private Vector2 SpriteSize(bool includeScale)
    {
        if (spriteRendererTarget is not { Sprite: not null } target)
            return Vector2.One;
        var scale = target.Owner.Scale;
        return includeScale ? target.Size * new Vector2(scale.X, scale.Y) : target.Size;
    }
}
