namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>The unlocks that are treated in a way of their own.</summary>
public static class FeatureUnlockNames
{
    public const string First = "firstItem";
    public const string Teams = "teams";
    public const string GoldenTiles = "gae";
    public const string SuperBooster = "vi_super_booster";
    public const string JourneyChest = "journeyChest";
    public const string TimeBasedBonus = "time_Based_Bonus";
}
