/*
 * Keeps an element's scale and visibility in step with its particle system; PopIn builds on
 * Activate, and Deactivate undoes both.
 */
namespace Oravine.Game.Play.Winning;

/// <summary>Light that springs up behind a prize.</summary>
public sealed class PopInParticle : Element
{
    private readonly ParticleSystem _particleSystem;

    public PopInParticle(ParticleSystem particleSystem) : base("Sunburst")
    {
        (_particleSystem, Active) = (particleSystem, false);
        Add(new ParticleElement(particleSystem));
    }

    public void PopIn(float delay, float duration)
    {
        Activate();
        // Has to follow Activate, which sets the scale to one. The particles already play during
        // the delay, unseen at scale zero.
        Scale = default;
        this.ScaleTo(1, duration).Delay(delay).Unscaled();
    }

    public void Activate()
    {
        // Ends a PopIn that is still growing, which would otherwise go on changing the scale set
        // below.
        Tweens.Kill(this);
        (Scale, Active) = (Vector3.One, true);
        _particleSystem.Play();
    }

    public void Deactivate()
    {
        Tweens.Kill(this);
        // Clearing removes the particles still in flight, so the next Activate starts without
        // leftovers.
        _particleSystem.Stop(clear: true);
        Active = false;
    }
}
