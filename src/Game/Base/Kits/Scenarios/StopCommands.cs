using Newtonsoft.Json;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Lets a particle effect die out: the one that stands there, or its pooled copies.</summary>
public sealed class StopParticlesCommand : BaseCommand
{
    [JsonProperty("_particleSystem")]
    public ProxyObjectSaver<ParticleSystem> ParticleSystem { get; set; } = new();

    [JsonProperty("_isPooled")]
    public bool IsPooled { get; set; }

    [JsonProperty("_pooledParticleAnchor")]
    public ProxyObjectSaver<SceneObject> PooledParticleAnchor { get; set; } = new();

    [JsonProperty("_poolContextConfiguration")]
    public ProxyObjectSaver<ObjectPoolContextConfiguration> PoolContextConfiguration { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [ParticleSystem, PooledParticleAnchor, PoolContextConfiguration];

    public override Task Execute()
    {
        if (!IsPooled)
            ParticleSystem.Value?.Stop();
        // Copies go back to their pool by themselves when their last particle has died.
        foreach (var copy in (IsPooled ? PooledParticleAnchor.Value?.GetAllBelow<ParticleSystem>() : null) ?? [])
            copy.Stop();
        return Task.CompletedTask;
    }
}

/// <summary>Stops an effect by its name, or a clip, and can wait afterwards.</summary>
public sealed class StopSoundCommand : DelayBasedCommand
{
    [JsonProperty("_soundFxType")]
    public SoundFxType SoundFxType { get; set; }

    [JsonProperty("_proxyAudioClip")]
    public ProxyObjectSaver<AudioClip> AudioClip { get; set; } = new();

    [JsonProperty("_useAudioClip")]
    public bool UseAudioClip { get; set; }

    /// <summary>Seconds; not stored.</summary>
    public float Delay { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [AudioClip];

    protected override float DelayValue { get => Delay; set => Delay = value; }

    public override Task Execute()
    {
        Stop();
        return Delay > 0 ? Wait.Seconds(Delay) : Task.CompletedTask;
    }

    public override void Stop()
    {
        if (UseAudioClip)
            SoundManager.Instance?.StopSoundFx(AudioClip.Value);
        else
            SoundManager.Instance?.StopSoundFx(SoundFxType);
    }
}
