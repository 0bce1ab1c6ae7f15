/*
 * Holds the settings of three particle effects for a chest. None plays when enabled, so whoever
 * shows one has to start it. Blast and RisingSparks come as finished elements, while Halo is a
 * bare system that ChestController wraps to let it pop in.
 */
namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>The light that comes out of an opening chest.</summary>
internal static class ChestParticles
{
    /// <summary>
    /// Particles go from full size at birth to nothing at the end of their life.
    /// </summary>
    private static readonly Curve Shrinking = Curve.Linear(0, 1, 1, 0);

    public static ParticleElement Blast() => new(new()
    {
        Bursts = [new(0, 60)], Shape = new CircleShape(90), Life = (0.5f, 1.1f), StartSpeed = (300, 900), Drag = 1.6f, StartSize = (20, 52),
        PlaysOnEnable = false, StartColor = Palette.Yellow, SizeOverLife = Shrinking,
    });

    /// <summary>
    /// Loops, so it runs until it is stopped, unlike the single burst of Blast.
    /// </summary>
    public static ParticleElement RisingSparks() => new(new()
    {
        Loops = true, Rate = 12, Shape = new BoxShape(new(300, 20, 0), new(0, 1, 0)), Life = (0.8f, 1.4f), StartSpeed = (120, 260), StartSize = (14, 32),
        PlaysOnEnable = false, StartColor = Palette.Cream, SizeOverLife = Shrinking,
    });

    /// <summary>Soft lights that drift out from behind the chest.</summary>
    public static ParticleSystem Halo() => new()
    {
        Loops = true, Rate = 14, Shape = new CircleShape(280, 220), Life = (1f, 1.6f), StartSpeed = (40, 110), StartSize = (24, 56), PlaysOnEnable = false,
        StartColor = Palette.Yellow.WithAlpha(0.7f), SizeOverLife = Shrinking,
    };
}
