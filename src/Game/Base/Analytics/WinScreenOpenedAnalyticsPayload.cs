namespace Oravine.Game.Base.Analytics;

/// <summary>What a win screen showed.</summary>
/// <param name="RewardCoins">What the level brought, before it was multiplied.</param>
/// <param name="TotalCoins">All that the player saw.</param>
/// <param name="AdCoins">What was offered for a video.</param>
public sealed record WinScreenOpenedAnalyticsPayload(int RewardCoins, int Multiplier, int TotalCoins, int AdCoins, string PlacementName)
{
    public int ExtraCoins => TotalCoins - RewardCoins;
}
