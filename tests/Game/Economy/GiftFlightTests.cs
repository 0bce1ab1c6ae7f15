using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;

namespace Oravine.Game.Tests.Economy;

public sealed class GiftFlightTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    public GiftFlightTests()
    {
        _game.Run(2);
        PlayerData.Coin = 1000;
    }

    private static InventoryUpdatePayload Payload => InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Collection);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Coins_arrive_in_seven_pieces()
    {
        GiftManager.QueueGiftData(new(70, 0, GiftType.Coin), Payload);
        GiftManager.QueueGiftData(new(30, 0, GiftType.Coin), Payload);
        List<int> shown = [PlayerData.CoinExcludingQueue];
        using var listening = new Subscriptions().On(
            handler => EventManager.OnCoinArrived += handler, handler => EventManager.OnCoinArrived -= handler, () => shown.Add(PlayerData.CoinExcludingQueue));

        _game.Finish(_game.Get<IGiftManager>().ClaimPendingGifts());
        _game.Run(0.2);
        Assert.Equal([1000, 1014, 1028, 1042, 1056, 1070, 1084, 1100], shown);
    }

    [Fact]
    public void A_kill_in_mid_flight_loses_nothing_and_gives_nothing_twice()
    {
        GiftManager.QueueGiftData(new(100, 0, GiftType.Coin), Payload);
        GiftManager.QueueGiftData(new(5400, 0, GiftType.LimitlessLife), Payload);
        CollectibleAnimationManager.Instance.StartToAnimate();
        _game.Run(0.4);
        Assert.InRange(PlayerData.CoinExcludingQueue, 1001, 1099);
        Assert.False(LifeSystemData.IsInLimitlessLife());

        _game.Kill();
        _game.Start();
        _game.Run(4);
        Assert.Equal((1100, 1100), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        Assert.InRange(LifeSystemData.GetTimeLeftForLimitlessLife(), 5380, 5400);
    }

    [Fact]
    public void Chests_open_newest_first_and_then_their_gifts_fly()
    {
        List<GiftType> arrived = [];
        using var listening = new Subscriptions().On(SignalBus.Get<CollectibleArrivedSignal>(), gift => arrived.Add(gift.giftType));
        GiftManager.QueueChest([new(40, 0, GiftType.Coin), new(2, 1, GiftType.Booster), new(600, 0, GiftType.MultiplierBy2)], ChestType.CoinChest, Payload);
        GiftManager.QueueChest([new(60, 0, GiftType.Coin)], ChestType.ContentChest, Payload);
        var isDone = false;
        CollectibleAnimationManager.Instance.GiveAllGiftsRecursive(() => isDone = true);
        foreach (var amount in (string[])["60", "40"])
        {
            _game.Run(2.5);
            Assert.Equal((amount, 1000), (_game.Text("Amount"), PlayerData.CoinExcludingQueue));
            _game.Press("CLAIM");
        }

        _game.Run(4);
        Assert.Equal((true, 1100), (isDone, PlayerData.CoinExcludingQueue));
        Assert.Equal([GiftType.Booster, GiftType.MultiplierBy2], arrived);
    }

    [Fact]
    public void Only_locked_boosters_become_coins()
    {
        var price = _game.Get<IPriceService>().GetBoosterPrice(BoosterType.Propeller);
        List<GiftData> gifts = [new(1, (int)BoosterType.Claw, GiftType.Booster), new(2, (int)BoosterType.Propeller, GiftType.Booster), new(10, 0, GiftType.Coin)];
        var paid = GiftManager.UniteCoinsGiftDataList(GiftManager.ConvertGiftDataToLockedBoosterGiftDatas(gifts));
        Assert.Equal([(GiftType.Coin, 2 * price + 10), (GiftType.Booster, 1)], paid.Select(gift => (gift.giftType, gift.amount)));
    }
}
