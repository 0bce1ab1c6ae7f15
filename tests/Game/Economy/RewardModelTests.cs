using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Tests.Economy;

public sealed class RewardModelTests
{
    private const string Coins = """{"type":"basic","name":null,"rewardType":0,"subType":4,"min":5,"max":200,"amount":100}""";
    private const string Pack = """{"type":"pack","name":"gold","amount":3}""";
    private const string Chest = $$"""{"type":"chest","name":"a","amount":1,"giftItems":[{{Coins}},{"type":"chest","name":"b","amount":0,"giftItems":null}]}""";
    private const string Bundle = $$"""[{{Chest}},{{Pack}},{"type":"DynamicCurrency","name":"keys","amount":4},{{Coins}}]""";

    [Fact]
    public void Bundles_are_written_as_they_were_read()
    {
        Assert.Equal(Bundle, Json.Write(Read(Bundle)));

        var converter = new GenericRewardsJsonConverter();
        var list = $"[null,[{Coins}],null,[{Pack}]]";
        Assert.Equal(list, JsonConvert.SerializeObject(JsonConvert.DeserializeObject<List<GenericRewardsData>>(list, converter), converter));
    }

    [Fact]
    public void An_older_gift_is_read_as_a_configured_item()
    {
        var item = Assert.IsType<GenericRewardConfigData>(Assert.Single(Read("""[{"amount":3,"type":2,"giftType":0}]""").Rewards));
        Assert.Equal(("basic", 2, 0, 3, 3, 3), (item.Type, item.RewardType, item.SubType, item.Amount, item.Min, item.Max));
    }

    [Theory]
    [InlineData("[null]")]
    [InlineData("""[{"type":"pack","name":"gold"}]""")]
    [InlineData("""[{"type":"chest","giftItems":[null]}]""")]
    [InlineData("""[{"amount":3,"type":0,"giftType":19}]""")]
    public void A_bad_item_fails_the_whole_bundle(string json) => Assert.ThrowsAny<Exception>(() => Read(json));

    [Fact]
    public void Gifts_come_by_kind_or_in_order_and_merging_leaves_the_bundle_alone()
    {
        var bundle = Read(Bundle);
        bundle.Rewards[^1].Amount = 50;
        Assert.Equal("150 Coin, 1 Pack", Tell(RewardsUtil.GetAggregatedGiftsFromGenericRewards(bundle)));
        Assert.Equal("50 Coin, 100 Coin", Tell(RewardsUtil.GetNonAggregatedGiftsFromGenericRewards(bundle)));
        Assert.Equal([150, 3, 4], RewardsUtil.GetCollectablesAggregatedRewards(bundle.Rewards).Select(item => item.Amount));
        Assert.Equal("100 Coin, 50 Coin", Tell(RewardsUtil.GetOrderedNonAggregatedGiftsFromGenericRewards(bundle)));
    }

    [Fact]
    public void Packs_of_one_name_merge_where_the_first_stood()
    {
        var merged = RewardsUtil.AggregateByType(
            [new GenericRewardPackData("A", 2), GenericRewardConfigData.CreateBasic(9, "X"), new GenericRewardPackData("A", 3), new GenericRewardPackData("B", 1)]);
        Assert.Equal(["A5", "X9", "B1"], merged.Select(item => item.Name + item.Amount));
    }

    [Fact]
    public void A_report_names_the_first_chest_and_sums_each_currency()
    {
        var bundle = Read(Bundle);
        bundle.Rewards.AddRange([new GenericRewardData("dynamic", "keys", 0, 19, 4), new GenericRewardData("dynamic", "gems", 0, 19, 1), new GenericRewardData("dynamic", "keys", 0, 19, 6)]);
        Dictionary<string, object?> report = [];
        RewardsUtil.AddRewardsAnalytics(report, bundle, allRewards: true);
        Assert.Equal(("a", 200, 10, 1), (report["reward_chest"], report["reward_coins"], report["reward_keys"], report["reward_gems"]));
    }

    private static GenericRewardsData Read(string json) => Json.Read<GenericRewardsData>(json)!;

    private static string Tell(IEnumerable<GiftData> gifts) => string.Join(", ", gifts.Select(gift => $"{gift.amount} {gift.giftType}"));
}
