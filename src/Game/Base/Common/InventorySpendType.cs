namespace Oravine.Game.Base.Common;

/// <summary>What was spent.</summary>
public enum InventorySpendType
{
    Coin = 0,
    Lotus = 1,
    Booster = 2,
    PreBooster = 3,
    LimitedBooster = 4,
    LimitedTimePreBooster = 5,
    VanityTokenCurrency = 6,
    Ticket = 7,
    MiniGameCurrency = 8,
    DynamicCurrency = 9,
}

/// <summary>Whether it was paid with coins or with what the player had.</summary>
public enum InventorySpendSource
{
    Coin = 0,
    Inventory = 1,
}
