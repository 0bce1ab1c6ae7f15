namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>The experience that each size needs. The puzzle has no sizes, but the format of its snapshots holds the table.</summary>
public static class SinkwellXpUtility
{
    private static readonly int[] SizeXp = [0, 20, 70, 240, 620, 1100, 1800, 2500, 3200, 3900, 4700, 5500, 6300, 7100, 7900];

    public static IReadOnlyList<int> GetActiveSizeXp() => SizeXp;
}
