using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>Turns gifts into typed rewards, and back.</summary>
public static class GiftDataToRewardConverter
{
    public static ChestReward GetReward(ChestInfo chest) => new(1, 1, chest.chestType, chest.giftList.ConvertAll(GetReward));

    /// <summary>Knows only coins: any other gift is logged, and taken for coins.</summary>
    public static IReward GetReward(GiftData gift)
    {
        if (gift.giftType != GiftType.Coin)
            Log.Error("Did not implemented to gift data to reward converter");
        return new CoinReward(gift.amount);
    }

    /// <summary>For showing a reward; null for one that has no gift.</summary>
    public static GiftData? GetGift(IReward reward) => reward switch
    {
        CoinReward coins => new(coins.GetTotalAmount(), 0, GiftType.Coin),
        LimitlessLifeReward lives => new(lives.GetTotalSeconds(), 0, GiftType.LimitlessLife),
        MultiplierBy2 doubling => new(doubling.GetTotalSeconds(), 0, GiftType.MultiplierBy2),
        BoosterReward boosters => new(boosters.GetTotalAmount(), (int)boosters.Booster, GiftType.Booster),
        BoosterTimeReward freeUse => new(freeUse.GetTotalMinute(), (int)freeUse.Booster, GiftType.LimitedBooster),
        _ => null,
    };
}
