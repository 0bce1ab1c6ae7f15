using System.Globalization;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Economy;

/// <summary>What stands in the shipped store is worth its place, and its tags are true.</summary>
public sealed class ShippedStoreTests
{
    // A booster, ten minutes of one without end, or half an hour of unlimited lives.
    private const int CoinsOfAGift = 200;

    private static readonly JToken Store = Json.Tree(File.ReadAllText(ContentFolder.File("backend/game-config/store.json")));

    // The first special offer can be bought only once.
    private static readonly List<Pack> Packs =
    [
        .. from pack in Store["storeV2_display"]!["packs"]!
           where (string?)pack["packId"] != (string?)Store["storeV2_display"]!["funnelOffers"]![0]!["packId"]
           select new Pack((string)pack["packId"]!, Price(pack), [.. pack["giftItems"]!.GroupBy(KindOf, AmountOf).Select(gifts => (gifts.Key, gifts.Sum()))]),
    ];

    private static IEnumerable<JToken> Shelves => Store["storeV2_display"]!["storeDisplay"]!;

    [Fact]
    public void No_pack_is_beaten_by_one_that_costs_no_more() => Assert.All(Packs, pack =>
        Assert.DoesNotContain(Packs, other => other != pack && other.Price <= pack.Price && pack.Gifts.All(gift => other.Of(gift.Kind) >= gift.Amount)));

    [Fact]
    public void The_best_offer_brings_most_for_its_price()
    {
        var best = (string?)Assert.Single(Shelves, entry => (string?)entry["labelOfferWith"] == "Best Offer")["packId"];
        Assert.Equal(Packs.MaxBy(pack => pack.Worth / pack.Price)!.Id, best);
    }

    [Fact]
    public void A_coin_pack_brings_as_much_more_as_it_says()
    {
        var handful = Packs.Where(pack => pack.Gifts.Count == 1).MinBy(pack => pack.Price)!;
        Assert.All(Shelves.Where(entry => entry["moreText"] != null), entry =>
        {
            var pack = Packs.Find(pack => pack.Id == (string?)entry["packId"])!;
            var more = 100 * (pack.Worth / pack.Price / (handful.Worth / handful.Price) - 1);
            Assert.InRange(more, double.Parse(((string)entry["moreText"]!).Trim('+', '%'), CultureInfo.InvariantCulture), double.MaxValue);
        });
    }

    private static double Price(JToken pack) => (double)Store["hardCurrencyProducts"]!["realCurrencyProducts"]![(string)pack["sku"]!]!["price"]!;

    private static GiftType KindOf(JToken gift) => (GiftType)(int)gift["giftType"]!;

    private static double AmountOf(JToken gift) => (int)gift["amount"]! / (KindOf(gift) switch
    {
        GiftType.LimitlessLife => 1800.0,
        GiftType.LimitedBooster => 10,
        _ => 1,
    });

    private sealed record Pack(string Id, double Price, List<(GiftType Kind, double Amount)> Gifts)
    {
        public double Worth => Gifts.Sum(gift => gift.Amount * (gift.Kind == GiftType.Coin ? 1 : CoinsOfAGift));

        public double Of(GiftType kind) => Gifts.Find(gift => gift.Kind == kind).Amount;
    }
}
