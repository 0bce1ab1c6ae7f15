/*
 * Plays particle effects for a scenario, either the effect itself or pooled copies hung below an
 * anchor. Both commands hand their references to a PooledParticles of their own, which takes a
 * copy, sets it up, plays it and polls until it can go back. Execute does not wait for any of
 * this, so a scenario moves on while particles still fly. Dispose returns the copies that are
 * still out.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Plays a particle effect in place, or copies of it from a pool.</summary>
public sealed class EmitParticlesCommand : SpeedBasedCommand
{
    private readonly PooledParticles _copies = new();

    [JsonProperty("_particleSystem")]
    public ProxyObjectSaver<ParticleSystem> ParticleSystem { get; set; } = new();

    [JsonProperty("_isPooled")]
    public bool IsPooled { get; set; }

    [JsonProperty("_pooledParticleAnchor")]
    public ProxyObjectSaver<SceneObject> PooledParticleAnchor { get; set; } = new();

    [JsonProperty("_poolContextConfiguration")]
    public ProxyObjectSaver<ObjectPoolContextConfiguration> PoolContextConfiguration { get; set; } = new();

    public override bool InjectCommand => IsPooled;

    protected override IReadOnlyList<IProxyObjectSaver> References => [ParticleSystem, PooledParticleAnchor, PoolContextConfiguration];

    /// <summary>
    /// Reads and writes the referenced effect itself, so that reference must have been found before
    /// the speed is touched.
    /// </summary>
    protected override float SpeedValue { get => ParticleSystem.Value!.Speed; set => ParticleSystem.Value!.Speed = value; }

    [Inject]
    public void Construct(IObjectPool objectPool) => _copies.Pool = objectPool;

    public override Task Execute()
    {
        _copies.Emit(ParticleSystem.Value!, IsPooled, PooledParticleAnchor.Value, PoolContextConfiguration.Value);
        return Task.CompletedTask;
    }

    public override void Dispose() => _copies.ReturnAll();
}

/// <summary>Gives pooled particles their colour.</summary>
public interface IParticleColorProvider
{
    Color GetColor();
}

/// <summary>Plays a particle effect, its pooled copies in the colour of another component.</summary>
public sealed class EmitColoredParticlesCommand : BaseCommand
{
    private readonly PooledParticles _copies = new();

    [JsonProperty("_particleSystem")]
    public ProxyObjectSaver<ParticleSystem> ParticleSystem { get; set; } = new();

    [JsonProperty("_isPooled")]
    public bool IsPooled { get; set; }

    [JsonProperty("_pooledParticleAnchor")]
    public ProxyObjectSaver<SceneObject> PooledParticleAnchor { get; set; } = new();

    [JsonProperty("_poolContextConfiguration")]
    public ProxyObjectSaver<ObjectPoolContextConfiguration> PoolContextConfiguration { get; set; } = new();

    [JsonProperty("_colorProvider")]
    public ProxyObjectSaver<Component> ColorProvider { get; set; } = new();

    public override bool InjectCommand => IsPooled;

    protected override IReadOnlyList<IProxyObjectSaver> References =>
        [ParticleSystem, PooledParticleAnchor, PoolContextConfiguration, ColorProvider];

    [Inject]
    public void Construct(IObjectPool objectPool) => _copies.Pool = objectPool;

    public override Task Execute()
    {
        _copies.Emit(ParticleSystem.Value!, IsPooled, PooledParticleAnchor.Value, PoolContextConfiguration.Value, ApplyColorIfNeeded);
        return Task.CompletedTask;
    }

    public override void Dispose() => _copies.ReturnAll();

    /// <summary>
    /// Runs as the prepare step of a pooled copy, after the anchor and the configuration were
    /// checked for null; an effect played in place keeps its colour.
    /// </summary>
    private void ApplyColorIfNeeded(SceneObject copy)
    {
        if (!ColorProvider.Value.Exists())
            return;
        // The effect's object name is the key here as well as in Pool.Get, so renaming that object
        // breaks both look-ups.
        var element = PoolContextConfiguration.Value!.PoolElements.Find(element => element.Key == ParticleSystem.Value!.Owner.Name);
        // An effect without an entry is treated like one whose entry leaves UseParentColor off.
        if (element is not { UseParentColor: true })
            return;

        if (ColorProvider.Value is not IParticleColorProvider provider)
        {
            Log.Warning($"'{ColorProvider.Value.Owner.Name}' does not implement IParticleColorProvider interface.", "scenario");
            return;
        }

        var color = provider.GetColor();
        // Switched-off systems are coloured too, so one that is switched on later does not show
        // the old colour.
        foreach (var system in copy.GetAllBelow<ParticleSystem>(inactive: true))
            system.StartColor = color;
    }
}

/// <summary>The copies of an effect that a command has taken from the pool; each goes back when its particles have died.</summary>
internal sealed class PooledParticles
{
    /// <summary>
    /// Holds a copy from the moment it is taken until Return; the context is kept because the pool
    /// needs the same id to take it back.
    /// </summary>
    private readonly List<(SceneObject Copy, string Context)> _copies = [];

    public IObjectPool? Pool { get; set; }

    /// <summary>
    /// With isPooled the work runs in a task of its own, so a missing anchor or configuration does
    /// not throw into the caller. Otherwise the effect restarts, and anchor, context and prepare
    /// are ignored.
    /// </summary>
    public void Emit(ParticleSystem effect, bool isPooled, SceneObject? anchor, ObjectPoolContextConfiguration? context, Action<SceneObject>? prepare = null)
    {
        if (isPooled)
        {
            PlayPooledParticle(effect, anchor, context, prepare).Forget("scenario");
            return;
        }

        effect.Stop();
        effect.Play();
    }

    public void ReturnAll()
    {
        // Return removes entries from the list, so the loop must run over a snapshot; changing the
        // list while it is enumerated would throw.
        foreach (var (copy, context) in _copies.ToList())
            Return(copy, context);
    }

    private async Task PlayPooledParticle(ParticleSystem effect, SceneObject? anchor, ObjectPoolContextConfiguration? context, Action<SceneObject>? prepare)
    {
        // Falls back to the root container when nothing was injected, and keeps what it finds for
        // later calls.
        Pool ??= Container.Root?.TryResolve<IObjectPool>();
        if (Pool == null)
        {
            Log.Error("Particles can't be emitted from the pool: no object pool in the container. There will be no particles; the flow goes on.", "scenario");
            return;
        }

        if (anchor == null || context == null)
            throw new InvalidOperationException("Pooled particles need an anchor and a pool configuration");
        if (Pool.Get<SceneObject>(context.Id, effect.Owner.Name) is not { } copy)
            return;

        // Listed before the set-up, so that ReturnAll still finds the copy if a later step throws.
        _copies.Add((copy, context.Id));
        copy.SetParent(anchor, keepWorld: false);
        // Placement is set anew because a pooled object can still carry the values of its last
        // use. The scale comes from the original effect.
        copy.Position = default;
        copy.Rotation = System.Numerics.Quaternion.Identity;
        copy.Scale = effect.Owner.Scale;
        copy.Active = true;
        // Comes before Play, so that the first particles already have the new colour.
        prepare?.Invoke(copy);

        var system = copy.GetBelow<ParticleSystem>() ?? throw new InvalidOperationException($"'{copy.Name}' has no particle system");
        system.Stop();
        system.Play();
        // Checked every 0.1 real seconds, so a copy can go back that much after its last particle
        // died. A destroyed copy ends the loop too.
        while (system.Exists() && system.IsAlive())
            await Wait.RealSeconds(0.1);
        Return(copy, context.Id);
    }

    /// <summary>
    /// Reached from the polling loop and from ReturnAll.
    /// </summary>
    private void Return(SceneObject copy, string context)
    {
        // Removing the entry comes first and decides the rest: no entry means the copy was already
        // handed back. A destroyed copy leaves the list but is not given to the pool.
        if (_copies.RemoveAll(entry => entry.Copy == copy) == 0 || !copy.Exists())
            return;
        // The copy may be switched off by now, so inactive systems are searched as well. Particles
        // and tweens are ended before the pool can hand the copy out again.
        copy.GetBelow<ParticleSystem>(inactive: true)?.Stop(clear: true);
        Tweens.Kill(copy);
        Pool!.Return(context, copy);
    }
}
