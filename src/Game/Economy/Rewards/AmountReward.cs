namespace Oravine.Game.Economy.Rewards;

/// <summary>So much of something, and how many times over it counts.</summary>
public abstract record AmountReward(int Amount, int Multiplier)
{
    public int Total => Amount * Multiplier;
}

/// <summary>Coins for something that the player did.</summary>
public sealed record CoinReward(int Amount, int Multiplier = 1) : AmountReward(Amount, Multiplier);
