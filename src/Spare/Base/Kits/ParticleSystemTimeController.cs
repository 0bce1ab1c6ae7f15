using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Base.Kits;

/// <summary>Runs a particle effect at the component's own speed for as long as it lives.</summary>
public sealed class ParticleSystemTimeController : TimeScaledComponent
{
    private float? _previousPlaybackSpeed;

    public ParticleSystem? ParticleSystem { get; set; }

    protected override void OnCreate()
    {
        if (ParticleSystem == null)
            return;
        _previousPlaybackSpeed = ParticleSystem.Speed;
        ParticleSystem.Speed *= TimeScale;
    }

    protected override void OnDestroy()
    {
        if (_previousPlaybackSpeed is { } speed && ParticleSystem.Exists())
            ParticleSystem.Speed = speed;
    }
}
