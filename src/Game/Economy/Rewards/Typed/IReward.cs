namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>Something that the player has won, which knows how to grant itself.</summary>
public interface IReward : IRewardType, IRewardMultiplier, IApplier
{
    string GetDisplayText();
}

public interface IRewardType
{
    /// <summary>Rewards with the same key are shown as one.</summary>
    string GetRewardUniqString();

    RewardType GetRewardType();
}

public interface IRewardMultiplier
{
    int Multiplier { get; set; }

    int GetTotalMultiplier();

    /// <summary>Multiplies: twice x2 is x4.</summary>
    void AddMultiplier(int multiplier);
}

public interface IApplier
{
    /// <summary>Grants it.</summary>
    void Apply();
}

public interface IAmountReward : IReward
{
    int Amount { get; set; }

    int GetTotalAmount();
}

public interface ITimeBasedReward : IReward
{
    TimeSpan rewardDuration { get; set; }

    int GetTotalSeconds();
}

/// <summary>A reward that its counter shows only as its icons land.</summary>
public interface IRewardDataQueue
{
    /// <summary>Takes the place of <see cref="IApplier.Apply"/>: do not call both.</summary>
    void AddToQueue();

    void RemoveFromQueue(int amount);

    void RemoveFromQueue();
}

/// <summary>The names are keys: of the lobby's groups, and of the icons' templates.</summary>
public enum RewardType
{
    BasicTile = 1,
    LimitlessLife = 2,
    Life = 3,
    Coin = 4,
    Lotus = 5,
    Theme = 6,
    Chest = 7,
    PreBooster = 8,
    QiroPassCup = 9,
    WinScreenLevelWin = 10,
    GoldenTournamentTile = 11,
    TreasureHuntTile = 12,
    QiroMasterCrown = 13,
    KoiFishLevelWin = 14,
    BoosterPropeller = 15,
    BoosterClaw = 16,
    BoosterMerger = 17,
    MultiplierBy2 = 18,
    LimitedBoosterPropeller = 19,
    LimitedBoosterClaw = 20,
    LimitedBoosterMerger = 21,
    BoosterAddSlot = 22,
    LimitedBoosterAddSlot = 23,
    DynamicCurrency = 24,
}
