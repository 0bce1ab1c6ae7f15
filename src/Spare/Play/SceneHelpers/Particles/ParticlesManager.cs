using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Play.SceneHelpers.Particles;

/// <summary>Keeps a scene's particles ready, with the colours and timings that go with them.</summary>
public sealed class ParticlesManager : Component
{
    private const int MergeParticles = 10;
    private const int GoldenTrails = 4;

    private PoolController _goldenTileCollectGoldennessAnimationPool = null!;

    public ParticleColorSo ParticleColorSo { get; } = SettingsFile.Load<ParticleColorSo>("particles/colors");

    public ParticleAnimationSo ParticleAnimationSo { get; } = SettingsFile.Load<ParticleAnimationSo>("particles/animation");

    public PoolController MergeAnimPool { get; private set; } = null!;

    /// <summary>Lets the gold of a collected tile fly to its counter.</summary>
    public void CreateGoldenTileCollectGoldennessAnimation(Vector3 spawnPosition, Vector3 targetPosition, Action? callback)
    {
        var trail = _goldenTileCollectGoldennessAnimationPool.CreateObject().Get<MovingParticleSystemController>()!;
        trail.Initialize(_goldenTileCollectGoldennessAnimationPool);
        trail.MoveToTargetPosition(spawnPosition, targetPosition, callback);
    }

    protected override void OnCreate()
    {
        var particles = ParticleContainer.DefaultParticles;
        MergeAnimPool = MakePool("MergeParticles", particles.TileMergeParticle, MergeParticles);
        _goldenTileCollectGoldennessAnimationPool = MakePool(
            "GoldenTileCollectGoldennessAnimationPool", particles.GoldenTileCollectGoldennessAnimationPrefab, GoldenTrails);
    }

    private PoolController MakePool(string name, Func<SceneObject> template, int size)
    {
        var place = new SceneObject(name);
        Owner.Add(place);
        return new(template, size, place);
    }
}
