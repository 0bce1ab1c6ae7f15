namespace Oravine.Game.Play.SceneHelpers.Particles;

/// <summary>The particles that a scene keeps in pools.</summary>
public sealed record ParticleContainer(Func<SceneObject> TileMergeParticle, Func<SceneObject> GoldenTileCollectGoldennessAnimationPrefab)
{
    public static ParticleContainer DefaultParticles { get; } = new(BuildMerge, BuildGoldenTrail);

    private static ParticleRenderer Sparkles => new() { Sprite = Pictures.Get("icons/sparkle", 64), Glows = true };

    private static SceneObject BuildMerge()
    {
        var burst = new ParticleSystem
        {
            PlaysOnEnable = false, Duration = 0.1f, Bursts = [new(0, 14)], Shape = new CircleShape(0.3f),
            Life = (0.3f, 0.5f), StartSpeed = (2, 4), StartSize = (0.25f, 0.5f), Drag = 4,
        };
        return new("Merge") { burst, Sparkles, new ParticleSystemController(burst) };
    }

    private static SceneObject BuildGoldenTrail()
    {
        var trail = new ParticleSystem
        {
            PlaysOnEnable = false, Loops = true, IsLocal = false, Rate = 60, Shape = new CircleShape(0.15f),
            Life = (0.25f, 0.45f), StartSpeed = (0.2f, 0.8f), StartSize = (0.2f, 0.45f), StartColor = Color.Hex("#FFD53E"),
        };
        return new("Golden trail") { trail, Sparkles, new MovingParticleSystemController(trail) };
    }
}
