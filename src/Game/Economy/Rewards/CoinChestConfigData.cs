using Oravine.Game.Base.Common;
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
public sealed class CoinChestConfigData : ConfigurationData<CoinChestConfigDataModel, CoinChestConfigData>
{
    private const int LastGenerousLevel = 6;

    /// <summary>Draws the contents of one chest.</summary>
    public static List<GiftData> GetGiftDatas()
    {
        var isFirst = PlayerData.Progress <= LastGenerousLevel;
        var coins = isFirst ? Model.firstChestCoin : Math.Max(Model.minimumGiftBoxCoin, (Model.targetPlayerCoin - PlayerData.Coin) / 2);
        List<GiftData> gifts = [new(coins, 0, GiftType.Coin)];
        if (isFirst && LifeSystemData.IsLife)
            gifts.Add(new(Model.firstChestLimitlessLifeDuration, 0, GiftType.LimitlessLife));
        if (BoosterFor(Dice.Apart.Next(100)) is var (booster, count))
            gifts.Add(new(count, (int)booster, GiftType.Booster));
        return GiftManager.UniteCoinsGiftDataList(GiftManager.ConvertGiftDataToLockedBoosterGiftDatas(gifts));
    }

    private static (BoosterType, int)? BoosterFor(int draw)
    {
        if (draw <= Model.shuffleRatio)
            return (BoosterType.Claw, Model.shuffleCount);
        if (draw <= Model.shuffleRatio + Model.superUndoRatio)
            return (BoosterType.Merger, Model.superUndoCount);
        return draw <= Model.shuffleRatio + Model.superUndoRatio + Model.undoRatio ? (BoosterType.Propeller, Model.undoCount) : null;
    }
}
