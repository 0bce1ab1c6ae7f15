using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Economy.Rewards;

// Coins in place of boosters, and the chest of coins that comes every few levels.
public static partial class GiftManager
{
    private const int FirstChestLevel = 5;

    /// <summary>Changes and returns the list: its coins become one gift, at the front.</summary>
    public static List<GiftData> UniteCoinsGiftDataList(List<GiftData> giftDatas)
    {
        var coins = giftDatas.Where(IsCoins).Sum(gift => gift.amount);
        if (coins <= 0)
            return giftDatas;

        giftDatas.RemoveAll(IsCoins);
        giftDatas.Insert(0, new(coins, 0, GiftType.Coin));
        return giftDatas;
    }

    /// <summary>A booster that the player can't use yet becomes its price in coins.</summary>
    public static GiftData ConvertGiftDataToLockedBoosterGiftData(GiftData giftData)
    {
        var isLocked = LockedBoosterConfigData.Instance.model.isEnabled && giftData.giftType == GiftType.Booster && (BoosterType)giftData.type switch
        {
            BoosterType.Merger => !LockedBoosterConfigData.IsSuperUndoOpen(),
            BoosterType.Claw => !LockedBoosterConfigData.IsShuffleOpen(),
            BoosterType.Propeller => !LockedBoosterConfigData.IsUndoOpen(),
            _ => false,
        };
        return isLocked ? ConvertGiftDataToCoinGiftData(giftData) : giftData;
    }

    public static List<GiftData> ConvertGiftDataToLockedBoosterGiftDatas(IEnumerable<GiftData> giftDatas) =>
        [.. giftDatas.Select(ConvertGiftDataToLockedBoosterGiftData)];

    /// <summary>Boosters become their price in coins; other gifts stay.</summary>
    public static GiftData ConvertGiftDataToCoinGiftData(GiftData giftData) =>
        giftData.giftType == GiftType.Booster ? new(GiftUtil.GetValueOfGiftInCoin(giftData), 0, GiftType.Coin) : giftData;

    public static List<GiftData> ConvertGiftListToCoinGiftList(IEnumerable<GiftData> giftDatas) =>
        UniteCoinsGiftDataList([.. giftDatas.Select(ConvertGiftDataToCoinGiftData)]);

    /// <summary>How far the player is on the way to the next chest of coins.</summary>
    public static (int Position, int Period) GetCurrentProgressRatio()
    {
        var (progress, period) = (PlayerData.Progress, CoinChestConfigData.Instance.model.giftPeriod);
        return progress <= FirstChestLevel ? (progress, FirstChestLevel) : ((progress - FirstChestLevel - 1) % period + 1, period);
    }

    /// <summary>The level of the last chest of coins.</summary>
    public static int LowerLevel(int progress, int giftPeriod) =>
        progress < FirstChestLevel ? 0 : (progress - FirstChestLevel) / giftPeriod * giftPeriod + FirstChestLevel;

    public static List<GiftData> GetGiftDatas() => CoinChestConfigData.GetGiftDatas();

    /// <summary>As <see cref="GetGiftDatas"/>, and counts the chest as given.</summary>
    public static List<GiftData> GetGiftData()
    {
        var gifts = GetGiftDatas();
        PlayerData.GivenGiftCount++;
        return gifts;
    }

    public static bool IsGiftLimitlessLife() => PlayerData.GivenGiftCount == 0;

    private static bool IsCoins(GiftData gift) => gift.giftType == GiftType.Coin;
}
