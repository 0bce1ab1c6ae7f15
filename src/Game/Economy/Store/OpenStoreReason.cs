namespace Oravine.Game.Economy.Store;

/// <summary>What brought the player to the store. Kept by number.</summary>
public enum OpenStoreReason
{
    AddSlot = 0,
    Merger = 1,
    Propeller = 2,
    Claw = 3,
    Restart = 4,
    Revive = 5,
    CoinVisualizer = 6,
    Play = 7,
    Refill = 8,
    Magnet = 14,
    BombPrebooster = 15,
    JokerPrebooster = 16,
    ExtraSkateboardPrebooster = 17,
    PromotionsOutOfCoins = 18,
    AreYouSure = 19,
    TicketTimer = 20,
    NavigationBar = 21,
    DynamicMiniGame = 23,
}
