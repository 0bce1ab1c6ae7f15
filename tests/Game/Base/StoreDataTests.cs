/*
 * Checks what a purchase grants, what a cloud save may change, and the arithmetic of sales,
 * rounding and the daily limit on a button. Much of the state is static, so the constructor loads
 * the store anew and puts in its own catalogue of two products for each test. Gifts go to a
 * recording proxy in the container, and time comes from the host's clock.
 */
using System.Reflection;
using Oravine.Engine.Hosting;
using Oravine.Engine.Injection;
using Oravine.Engine.Storage;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;
using Xunit;
using CallRecorder = Oravine.Game.Tests.Base.Analytics.RemoteContentLogListenerTests.CallRecorder;

namespace Oravine.Game.Tests.Base;

public sealed class StoreDataTests : IDisposable
{
    private const string Product = """{"id":"box","coin":1000,"hint":2,"life":2,"limitedShuffle":15,"freeTickets":3}""";

    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.CreateRootContext();
    private readonly IGiftManager _gifts = DispatchProxy.Create<IGiftManager, CallRecorder>();

    public StoreDataTests()
    {
        _game.Instance(_gifts);
        StoreData.LoadData();
        // Both entries hold the same goods, so any difference in what they grant comes from the
        // key they are bought under.
        StoreData.NewInAppModels = Json.Read<StoreDataModel>($$$"""{"newInAppModels":{"box":{{{Product}}},"qiro.noads":{{{Product}}}}}""")!.newInAppModels;
    }

    /// <summary>
    /// The generated proxy derives from CallRecorder as well as implementing the interface, which
    /// is what makes this cast work.
    /// </summary>
    private List<string> Granted => ((CallRecorder)(object)_gifts).Calls;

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
        // An unknown product must neither throw nor grant; the count below would show it.
        StoreData.ApplyPurchase("unknown", useQueue: false);
        string[] goods = [$"{coins}, type : 0, giftType : Coin", "2, type : 0, giftType : Booster", "7200, type : 0, giftType : LimitlessLife", "15, type : 1, giftType : LimitedBooster"];
        // Zip stops at the shorter list, so without this check a missing or surplus gift would go
        // unnoticed. Two lives arrive as 7200 seconds, an hour for each, and a sale makes 1500 of
        // 1000 coins.
        Assert.Equal(goods.Length, Granted.Count);
        Assert.All(goods.Zip(Granted), pair => Assert.StartsWith($"ClaimGiftData {{amount : {pair.First}}}", pair.Second));
        // Tickets do not pass through the gift manager; they are added to the player's model
        // directly.
        Assert.Equal(3, PlayerData.Instance.model.freeTicket);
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
        // Of the two purchases in the save only the box remains, and the empty catalogue does not
        // replace the two products from the constructor.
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
        // Both ends belong to the sale: at its start 28800 seconds are left, at exactly eight
        // hours 0, and a second outside either end gives -1.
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
        // The step comes from the highest fromAmount that the amount reaches: 99 uses 10, 151 uses
        // 50, 1234 uses 100. An exact multiple such as 150 stays as it is both ways.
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
            // The offer is read before the impression is counted, so the third round finds the
            // limit of two reached. Twelve hours later the count has started afresh and the fourth
            // is offered again.
            if (i == 2)
                _host.Clock.Steady += TimeSpan.FromHours(12);
        }

        Assert.Equal([true, true, false, true], offered);
        Assert.Equal(400, TimedRewardedButtonsData.GetRewardAmount(100));
    }
}
