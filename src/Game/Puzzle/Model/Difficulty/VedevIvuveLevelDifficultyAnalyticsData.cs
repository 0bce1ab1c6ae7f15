namespace Oravine.Game.Puzzle.Model.Difficulty;

/// <summary>What was taken out of a level to make it easier, and what it held before.</summary>
public sealed class VedevIvuveLevelDifficultyAnalyticsData
{
    /// <summary>Whether locked jellies were taken out in place of glued shooters.</summary>
    public bool IsSkipConnectedActivated { get; set; }

    public float? ConnectedDecreasePercentage { get; set; }
    public float? HiddenDecreasePercentage { get; set; }
    public float? IceCubeDecreasePercentage { get; set; }
    public float? WeightDecreasePercentage { get; set; }
    public float? YinYangDecreasePercentage { get; set; }
    public float? LockedJellyDecreasePercentage { get; set; }
    public float? CrateDecreasePercentage { get; set; }

    public int ConnectedRemovedNumber { get; set; }
    public int HiddenRemovedNumber { get; set; }
    public int IceRemovedNumber { get; set; }
    public int WeightRemovedNumber { get; set; }
    public int YinYangRemovedNumber { get; set; }
    public int LockedJellyRemovedNumber { get; set; }
    public int CrateRemovedNumber { get; set; }

    public int InitialConnectedShooters { get; set; }
    public int InitialHiddenShooters { get; set; }
    public int InitialIceCubeShooters { get; set; }
    public int InitialWeightBlockers { get; set; }
    public int InitialYinYangPairs { get; set; }
    public int InitialLockedJellyCount { get; set; }
    public int InitialCrateBlockers { get; set; }
}

/// <summary>What one step of making a level easier did.</summary>
public readonly record struct VedevIvuveLevelDifficultyPreprocessingStats(int BlockersRemovedCount);
