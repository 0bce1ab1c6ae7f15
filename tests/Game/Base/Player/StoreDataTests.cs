using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Tests.Base.Player;

public sealed class StoreDataTests : IDisposable
{
    private const string Product = """{"id":"box","coin":1000,"hint":2,"life":2,"limitedShuffle":15,"freeTickets":3}""";

    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.CreateRootContext();
    private readonly Earnings _earned = new();

    public StoreDataTests()
    {
        _game.Instance<IEarnedEventDecorator>(_earned);
        StoreData.LoadData();
        StoreData.NewInAppModels = Json.Read<StoreDataModel>($$$"""{"newInAppModels":{"box":{{{Product}}},"qiro.noads":{{{Product.Replace("box", "qiro.noads")}}}}}""")!.newInAppModels;
    }

    private IEnumerable<string> Granted => _earned.Requests.Select(request => request.GiftData!).Select(gift => $"{gift.amount} {gift.giftType} {gift.type}");

    public void Dispose()
    {
        _game.Dispose();
        _host.Dispose();
    }

    [Theory]
    [InlineData(false, 1000)]
    [InlineData(true, 1500)]
    public void A_purchase_gives_all_that_the_product_holds_and_more_coins_in_a_sale(bool inSale, int coins)
    {
        StoreData.PlayerActivityTrackRecord.inSale = inSale;
        StoreData.ApplyPurchase("box", useQueue: false);
        StoreData.ApplyPurchase("unknown", useQueue: false);
        Assert.Equal([$"{coins} Coin 0", "2 Booster 0", "7200 LimitlessLife 0", "15 LimitedBooster 1"], Granted);
        Assert.Equal(3, PlayerData.Instance.model.freeTicket);
    }

    [Fact]
    public void What_was_bought_is_the_players_at_once_and_shows_when_it_arrives()
    {
        LifeSystemData.LooseLife(2);
        StoreData.PlayerActivityTrackRecord.inSale = true;
        StoreData.ApplyPurchase("box", useQueue: true);
        var claw = BoosterData.Instance.model.InventoryData[BoosterType.Claw];
        Assert.Equal((1500, 0), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        Assert.Equal((2, TimeSpan.FromMinutes(15)), (BoosterData.Instance.model.InventoryData[BoosterType.Merger].Amount, claw.TimeLimitedDuration));
        Assert.False(LifeSystemData.IsInLimitlessLife());

        _host.Finish(_game.Resolve<IGiftManager>().ClaimPendingGifts());

        // The last of them may still be in the air.
        _host.Run(1);
        Assert.Equal((1500, 1500), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        Assert.Equal((7200, 5), (LifeSystemData.GetTimeLeftForLimitlessLife(), LifeSystemData.CurrentLifeCount));
        LifeSystemData.LooseLife();
        Assert.Equal(5, LifeSystemData.CurrentLifeCount);
    }

    [Fact]
    public void A_pack_of_the_dynamic_store_is_given_and_reported()
    {
        var pack = new InAppModel { id = "box", packId = "pack", giftData = [new(100, 0, GiftType.Coin), new(2, (int)BoosterType.Claw, GiftType.Booster)] };
        StoreData.PlayerActivityTrackRecord.inSale = true;
        StoreData.ApplyDynamicPurchase(new("pack", "box", IsSpecialOffer: false, [], [], PurchaseTime: 0), pack, "V2", useQueue: false);

        Assert.Equal(["150 Coin 0", "2 Booster 1"], Granted);
        var reported = _earned.Requests[^1].Payload.ExtraInfoStreaming;
        Assert.Equal(("pack", "Store", 150, 0), (reported["product_name"], reported["source"], reported["reward_coins"], reported["reward_life"]));
    }

    [Fact]
    public void Freedom_from_ads_is_no_bag_of_coins()
    {
        StoreData.ApplyPurchase("qiro.noads", useQueue: true);
        Assert.Empty(Granted);
        Assert.True(PlayerData.NoAdsPurchased);
    }

    [Fact]
    public void The_cloud_brings_the_history_but_neither_the_catalogue_nor_the_freedom_from_ads()
    {
        StoreData.Instance.SaveRemoteData(
            """{"newInAppModels":{},"playerActivityTrackRecord":{"buyHistory":[{"inAppModel":{"id":"qiro.noads"}},{"inAppModel":{"id":"box","order":4}}]}}""",
            RemoteDataContractResolver.Settings);
        Assert.Equal(4, Assert.Single(StoreData.PlayerActivityTrackRecord.buyHistory).inAppModel.Order);
        Assert.Equal(2, StoreData.NewInAppModels.Count);
    }

    [Theory]
    [InlineData(-1, -1)]
    [InlineData(0, 8 * 3600)]
    [InlineData(8 * 3600, 0)]
    [InlineData(8 * 3600 + 1, -1)]
    public void A_sale_lasts_its_hours(int sinceStart, int left)
    {
        StoreData.PlayerActivityTrackRecord.saleStartTime = _host.Clock.LocalNow.AddSeconds(-sinceStart);
        Assert.Equal(left, StoreData.GetRemainingSaleDurationInSeconds());
    }

    [Theory]
    [InlineData(99, 100, 90)]
    [InlineData(150, 150, 150)]
    [InlineData(151, 200, 150)]
    [InlineData(1234, 1300, 1200)]
    public void Rewards_are_rounded_up_and_prices_down(int amount, int reward, int price)
    {
        var rules = Json.Read<GlobalRoundingConfigDataModel>(
            """{"roundingRules":[{"fromAmount":0,"roundToAmount":10},{"fromAmount":100,"roundToAmount":50},{"fromAmount":1000,"roundToAmount":100}]}""")!;
        Assert.Equal((reward, price), (GlobalRoundingCalculator.RoundReward(rules, amount), GlobalRoundingCalculator.RoundPrice(rules, amount)));
    }

    [Fact]
    public void The_button_for_more_coins_is_offered_so_often_a_day()
    {
        TimedRewardedButtonsData.Config = new() { impressionsPerDay = 0 };
        Assert.False(TimedRewardedButtonsData.ShouldShowRewardedButton());
        TimedRewardedButtonsData.Config = new() { impressionsPerDay = 2, winEarningRewardedCoeff = 7 };
        var offered = new List<bool>();
        for (var i = 0; i < 4; i++)
        {
            offered.Add(TimedRewardedButtonsData.ShouldShowRewardedButton());
            TimedRewardedButtonsData.OnImpression();
            if (i == 2)
                _host.Clock.Steady += TimeSpan.FromHours(12);
        }

        Assert.Equal([true, true, false, true], offered);
        Assert.Equal(400, TimedRewardedButtonsData.GetRewardAmount(100));
    }

    private sealed class Earnings : IEarnedEventDecorator
    {
        public List<InventoryUpdateRequest> Requests { get; } = [];

        public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request) => Requests.Add(request);
    }
}
