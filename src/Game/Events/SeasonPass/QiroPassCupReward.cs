using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Cups on the way through the season pass.</summary>
public sealed record QiroPassCupReward(int Amount, int Multiplier = 1) : AmountReward(Amount, Multiplier);
