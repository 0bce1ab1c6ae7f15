using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Sales;
using Oravine.Game.Tests.Base.Analytics.Catalogue;

namespace Oravine.Game.Tests.LiveOps;

public sealed class SaleTests : IDisposable
{
    private const string Id = "sale-20270301";
    private const long Minute = 60_000;

    private static readonly DateTime End = new(2027, 3, 2, 0, 0, 0, DateTimeKind.Utc);

    private readonly TestGame _game = new() { Level = 12 };
    private readonly Shop _shop = new();

    public SaleTests()
    {
        _game.Bind = bind =>
        {
            bind.Instance<IIapService>(_shop).OnlyFor<SkuPriceMatcher>();
            bind.Instance<ISaleParentAnalyticsProvider>(new Pass());
        };
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["sale"] = JsonNode.Parse("""
            { "type": "sale", "runs": [{ "day": 1, "days": 1 }], "data": { "config": { "parentSchedulerName": "test-pass", "sale": {
              "items": [{ "position": 1, "multiplier": 0.33 }, { "position": 2, "multiplier": 0.951 }],
              "settings": { "time_frame_minutes": 1, "cooldown_in_minutes": 2, "max_amount": 3, "show_ribbon_on_badge": true } } } } }
            """));
    }

    private SaleStatus? Status => _game.Get<ISaleStatusProvider>().TryGet("test-pass", out var status) ? status : null;

    private ISaleProvider Prices => _game.Get<ISaleProvider>();

    private List<JToken> Sent(string action) =>
        [.. _game.Network.Sent.Distinct().Select(Json.Tree).Where(frame => (string?)frame["action"] == action && frame.ToString().Contains(Id)).Select(frame => frame["payload"]!)];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(10, "1+ 1- 1- 2+ 2- 2- 3+")]
    [InlineData(5, "1+ 1- 1- 2+")]
    public void Windows_and_pauses_follow_each_other_and_the_last_window_ends_the_sale(int minutesToEnd, string minutes)
    {
        var began = Start(minutesToEnd).ActivatedAt;
        var seen = new List<string>();
        for (; Status is { } status; _game.Skip(TimeSpan.FromMinutes(1)))
        {
            Assert.Equal(status.IsWindowOpen, Prices.IsStillValid("test-pass", "ten", "seven"));
            seen.Add($"{status.Cycle}{(status.IsWindowOpen ? '+' : '-')}");
        }

        Assert.Equal(minutes, string.Join(' ', seen));
        _game.Run(1);
        var end = Assert.Single(Sent("endEvent"));
        Assert.Equal((true, "timer_end", began), ((bool)end["isCompleted"]!, (string)end["reason"]!, (long)end["runStart"]!));
    }

    [Fact]
    public void A_restart_keeps_the_cycle_and_neither_activates_nor_ends_the_sale()
    {
        var began = Start(10).ActivatedAt;
        _game.Skip(TimeSpan.FromMinutes(2));
        _game.Restart();
        _game.RunUntil(() => Status != null);
        Assert.Equal((1, false), (Status!.Cycle, Status.IsWindowOpen));
        _game.Skip(TimeSpan.FromMinutes(1));
        Assert.Equal((began + 3 * Minute, true), (Status.WindowStart, Status.IsWindowOpen));
        Assert.Equal((1, 0), (Sent("activate").Count, Sent("endEvent").Count));

        var stored = Json.Tree(File.ReadAllText(Directory.GetFiles(_game.DataFolder, "SalesAllDataModel*", SearchOption.AllDirectories).Min()!))["Events"]![Id]!;
        var end = End.ToUnixTimeMilliseconds();
        Assert.Equal((began, end, end + 86_400_000), ((long)stored["ActivatedAt"]!, (long)stored["EndDate"]!, (long)stored["Ttl"]!));
        Assert.Equal(["sale_active", "sale_cooldown"], _game.Events("sale_").Select(report => report.Name));
        Assert.Equal((0.33, "test-pass"), _game.Events("sale_active").Select(report => ((double)report["sale_ratio"]!, (string)report["event_id"]!)).Single());
    }

    [Theory]
    [InlineData("purchased_all")]
    [InlineData("no_sku_found")]
    public void A_purchase_or_the_want_of_a_cheaper_product_ends_it_for_good(string reason)
    {
        Start(10);
        SignalBus.Get<SalePurchasedSignal>().Invoke("another-pass");
        if (reason == "purchased_all")
            SignalBus.Get<SalePurchasedSignal>().Invoke("test-pass");
        else
            Prices.Apply<SaleOffer>("test-pass", [new("one")]);
        _game.Run(1);
        Assert.Equal(reason, (string)Assert.Single(Sent("endEvent"))["reason"]!);

        _game.Restart();
        Assert.False(_game.Get<ILiveOpsService>().IsEventActive(Id));
    }

    [Fact]
    public void A_silent_backend_is_asked_again_after_a_minute()
    {
        _game.ExpectError($"[Sales] activation failed for event {Id}: timeout");
        _game.Network.Loses = frame => frame.Contains("\"activate\"") && frame.Contains(Id);
        _game.Date = End.AddHours(-10);
        _game.Start().Run(58);
        var first = _game.Network.Sent.Count(frame => frame.Contains("getAllEvents"));
        _game.Network.Loses = _ => false;
        _game.RunUntil(() => Status != null);
        Assert.Equal((first + 1, 0), (_game.Network.Sent.Count(frame => frame.Contains("getAllEvents")), Sent("endEvent").Count));
    }

    [Fact]
    public void Positions_count_offers_for_real_money_and_the_badge_rounds_up()
    {
        var status = Start(10);
        Offer[] offers = [new(null), new("ten"), new("ten")];
        var priced = Prices.Apply("test-pass", offers);
        Assert.Equal([offers[0], new("seven", new(Id, 35, status.WindowEnd, true, false, false)), offers[2]], priced);
        Assert.Same(offers, Prices.Apply("another-pass", offers));
    }

    [Theory]
    [InlineData("ten", 0.3f, null, "seven", false)]
    [InlineData("ten", 0.29f, null, "eight", false)]
    [InlineData("ten", 0.1f, null, null, true)]
    [InlineData("ten", 0.3f, "seven", "eight", false)]
    [InlineData("ten", 0.2f, "eight", null, false)]
    [InlineData("ten", 0.3f, "ten", null, false)]
    [InlineData("noads-ten", 0.5f, null, "noads-nine", false)]
    [InlineData("unknown", 0.3f, null, null, false)]
    public void The_match_is_the_cheapest_of_its_kind_that_the_store_has_for_less(string sku, float discount, string? withdrawn, string? match, bool isHopeless)
    {
        var matcher = new SkuPriceMatcher(_shop);
        matcher.SetProducts(Shop.Ladder);
        _shop.GetInAppModel(withdrawn ?? "")?.availableToPurchase = false;
        Assert.Equal((match != null, match, isHopeless), (matcher.TryMatch(sku, discount, out var found, out var noSkuFound), found, noSkuFound));
    }

    [Fact]
    public void Reports_tell_of_one_offer_directly_and_of_several_only_in_the_list()
    {
        const SaleAnalyticsFields all = (SaleAnalyticsFields)15;
        var offer = new SaleAnalyticsPosition(0, "s", true, false, 0.125f, "ten", 9.99, 12.99);
        Assert.Equal(
            "s True false 0.12 2 1 9.99  ten",
            SentEvents.Read(SaleAnalyticsParams.Create([offer], 2, 1999, 0, all),
                "sale_id sale_enabled in_sale sale_ratio sale_cycle sale_duration_left price_point_usd original_price_point_usd key_sku_1"));
        Assert.Equal(" True 0 - -", SentEvents.Read(
            SaleAnalyticsParams.Create([offer, offer], 2, 0, 5000, all), "sale_id sale_enabled sale_duration_left price_point_usd key_sku_1"));
        Assert.Equal(
            """[{"position":0,"sale_id":"s","sale_enabled":true,"in_sale":false,"sale_ratio":0.12}]""", SaleAnalyticsParams.SerializePositions([offer], false));
    }

    private SaleStatus Start(int minutesToEnd)
    {
        _game.Date = End.AddMinutes(-minutesToEnd);
        _game.Start().RunUntil(() => Status != null);
        _game.Get<ISkuPriceMatcher>().SetProducts(Shop.Ladder);
        return Status!;
    }

    private sealed record Offer(string? Sku, SaleOfferDiscount? Discount = null) : ISaleableOffer<Offer>
    {
        public bool IsRealMoney => Sku != null;

        public Offer WithSale(string saleSku, SaleOfferDiscount discount) => new(saleSku, discount);
    }

    private sealed class Pass : ISaleParentAnalyticsProvider
    {
        public bool TryGet(string? appliedEventId, [NotNullWhen(true)] out SaleParentAnalytics? parent)
        {
            parent = new(appliedEventId, "pass", null, [new(0, null, false, false, null, "ten", 10, 10)]);
            return true;
        }
    }

    // In the player's currency "dear" costs more than its price in dollars lets expect.
    private sealed class Shop : IIapService
    {
        public static readonly (string Sku, float Price)[] Ladder = [("ten", 10), ("one", 1), ("dear", 7.5f), ("seven", 7), ("eight", 8), ("noads-nine", 9), ("noads-ten", 10)];

        public IReadOnlyDictionary<string, InAppModel> InAppModels { get; } =
            Ladder.ToDictionary(product => product.Sku, product => new InAppModel { id = product.Sku, localizedPrice = product.Sku == "dear" ? 11 : (decimal)product.Price });

        public InAppModel? GetInAppModel(string id) => InAppModels.GetValueOrDefault(id);

        public void RegisterInAppModel(string id, InAppModel model) => throw new NotSupportedException();

        public void BuyProduct(PurchaseActions purchaseActions) => throw new NotSupportedException();

        public bool IsAwaited(string id) => false;

        public double GetDollarEquivalent(string id) => 0;

        public void RegisterRemoteProduct(string sku, float usdPrice) { }
    }
}
