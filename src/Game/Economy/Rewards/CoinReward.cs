namespace Oravine.Game.Economy.Rewards;

/// <summary>Coins for something that the player did, and how many times over they count.</summary>
public sealed record CoinReward(int Amount, int Multiplier = 1)
{
    public int Total => Amount * Multiplier;
}
