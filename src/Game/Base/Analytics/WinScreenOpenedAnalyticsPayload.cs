namespace Oravine.Game.Base.Analytics;

/// <summary>What a win screen showed.</summary>
/// <param name="RewardCoins">What the level brought, before it was multiplied.</param>
/// <param name="TotalCoins">All that the player saw.</param>
/// <param name="AdCoins">What was offered for a video.</param>
public sealed record WinScreenOpenedAnalyticsPayload(int RewardCoins, int Multiplier, int TotalCoins, int AdCoins, string PlacementName)
{
    public int ExtraCoins => TotalCoins - RewardCoins;

    /// <summary>What the golden tile quest adds.</summary>
    public IReadOnlyDictionary<string, object?>? GaeParameters { get; init; }

    public string? CurrentUnlockItemName { get; init; }

    public int CurrentUnlockItemProgress { get; init; }

    public int CurrentUnlockItemTarget { get; init; }
}
