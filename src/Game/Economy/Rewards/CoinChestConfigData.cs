using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

/// <summary>The names of boosters are from older ones.</summary>
public sealed class CoinChestConfigDataModel : DataModel
{
    /// <summary>The won levels from one chest to the next.</summary>
    public int giftPeriod = 10;

    // A chest of the first levels.
    public int firstChestCoin = 200;
    public int firstChestLimitlessLifeDuration = 1800;

    /// <summary>Later chests hold what the player lacks to this.</summary>
    public int targetPlayerCoin = 200;

    public int minimumGiftBoxCoin = 20;

    // How likely each booster is beside the others, and how many of it there are.
    public int shuffleRatio = 30;
    public int undoRatio = 30;
    public int superUndoRatio = 30;
    public int shuffleCount = 2;
    public int undoCount = 3;
    public int superUndoCount = 2;
}

/// <summary>What chests of coins hold.</summary>
public sealed class CoinChestConfigData : ConfigurationData<CoinChestConfigDataModel, CoinChestConfigData>;
