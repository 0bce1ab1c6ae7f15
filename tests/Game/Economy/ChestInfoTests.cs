using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Tests.Economy;

public sealed class ChestInfoTests
{
    [Fact]
    public void A_single_gift_needs_no_chest_and_coins_are_added_up()
    {
        var lives = new GiftData(3, 0, GiftType.Life);
        ChestInfo single = new([lives], ChestType.ChestGold), mixed = new([lives, new(20, 0, GiftType.Coin), new(30, 0, GiftType.Coin)], ChestType.ChestGold);

        Assert.Same(lives, single.GetGiftDataChestOrGiftData());
        Assert.Equal(new GiftDataKey(GiftType.GiftBox, 2), mixed.GetGiftDataChestOrGiftData().GetGiftDataKey());
        Assert.Equal((3, 50), (single.GetChestCoinEquivalent(), mixed.GetChestCoinEquivalent()));
    }
}
