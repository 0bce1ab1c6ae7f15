using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Game.Economy.Rewards;

/// <summary>So much of something, and how many times over it counts.</summary>
public abstract class AmountReward(int amount = 0, int multiplier = 1) : IAmountReward
{
    public int Amount { get; set; } = amount;

    public int Multiplier { get; set; } = multiplier;

    public int Total => GetTotalAmount();

    public virtual int GetTotalAmount() => GetTotalMultiplier() * Amount;

    public virtual int GetTotalMultiplier() => Multiplier;

    public virtual void AddMultiplier(int multiplier) => Multiplier *= multiplier;

    public abstract void Apply();

    public virtual string GetRewardUniqString() => GetRewardType().ToString();

    public abstract RewardType GetRewardType();

    public virtual string GetDisplayText() => $"{GetTotalAmount()}";
}

/// <summary>Coins are the player's as soon as they are queued; landing only shows them.</summary>
public sealed class CoinReward(int amount, int multiplier = 1) : AmountReward(amount, multiplier), IRewardDataQueue
{
    public override RewardType GetRewardType() => RewardType.Coin;

    public override void Apply() => new CoinRewardApplyCommand(this).Execute();

    public void AddToQueue() => PlayerData.AddToCoinQueue(GetTotalAmount());

    public void RemoveFromQueue(int amount) => PlayerData.GetFromCoinQueue(amount);

    public void RemoveFromQueue() => RemoveFromQueue(GetTotalAmount());
}

/// <summary>Hides coins that were paid elsewhere. It never shows them again; the lobby's last flight does, with all other unseen coins.</summary>
public sealed class TimeBaseBonusReward(int amount, int multiplier) : AmountReward(amount, multiplier), IRewardDataQueue
{
    public override RewardType GetRewardType() => RewardType.Coin;

    public override void Apply() { }

    public void AddToQueue() => PlayerData.AddOnlyToCoinQueue(GetTotalAmount());

    public void RemoveFromQueue(int amount) { }

    public void RemoveFromQueue() { }
}

/// <summary>Lotus is paid as coins are.</summary>
public sealed class LotusReward(int amount, int multiplier = 1) : AmountReward(amount, multiplier), IRewardDataQueue
{
    public override RewardType GetRewardType() => RewardType.Lotus;

    public override void Apply() => PlayerData.AddToLotus(GetTotalAmount());

    public void AddToQueue() => PlayerData.AddToLotusQueue(GetTotalAmount());

    public void RemoveFromQueue(int amount) => PlayerData.GetFromLotusQueue(amount);

    public void RemoveFromQueue() => RemoveFromQueue(GetTotalAmount());
}

/// <summary>Only shows crowns; the league counts them itself.</summary>
public sealed class QiroMasterCrownReward(int amount, int multiplier = 1) : AmountReward(amount, multiplier)
{
    public override RewardType GetRewardType() => RewardType.QiroMasterCrown;

    public override void Apply() { }
}

/// <summary>Only shows a tile.</summary>
public sealed class BasicTileReward(int iconType) : AmountReward(1)
{
    public override RewardType GetRewardType() => RewardType.BasicTile;

    public override string GetRewardUniqString() => $"{GetRewardType()}-{iconType}";

    public override void Apply() { }
}
