namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>The light that comes out of an opening chest.</summary>
internal static class ChestParticles
{
    private static readonly Curve Shrinking = Curve.Linear(0, 1, 1, 0);

    public static ParticleElement Blast() => new(new()
    {
        Bursts = [new(0, 60)], Shape = new CircleShape(90), Life = (0.5f, 1.1f), StartSpeed = (300, 900), Drag = 1.6f, StartSize = (20, 52),
        PlaysOnEnable = false, StartColor = Palette.Yellow, SizeOverLife = Shrinking,
    });
}
