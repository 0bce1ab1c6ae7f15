namespace Oravine.Game.Base.Foundation;

/// <summary>Fades the picture behind the game in and out.</summary>
public sealed class BackGroundController : Component
{
    private const float FadeDuration = 1;

    private Element Canvas => (Element)Owner;

    /// <param name="initial">Whether it is there from the first moment.</param>
    public void Initialize(bool initial)
    {
        Canvas.Alpha = initial ? 1 : 0;
        if (!initial)
            Canvas.FadeTo(1, FadeDuration);
    }

    public Tween FadeOut() => Canvas.FadeTo(0, FadeDuration);

    /// <summary>Takes the picture's own particles away, for a theme that brings others.</summary>
    public void PrepareTheme()
    {
        foreach (var particles in Owner.GetAllBelow<ParticleSystem>())
            particles.Owner.Active = false;
    }
}
