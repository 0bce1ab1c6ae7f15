using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MergeGames.Producers;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The parts of a merge chain event whose rules show best without a board.</summary>
public sealed class MergeProducerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_deck_is_dealt_to_its_end_survives_a_restart_and_is_dropped_by_a_new_tier()
    {
        List<MainProducerTierData> tiers =
        [
            new() { MainItems = [new() { ItemId = "a", Count = 2 }, new() { ItemId = "b", Count = 1 }] },
            new() { TierIndex = 1, MainItems = [new() { ItemId = "c", Count = 2 }] },
        ];
        var state = new ProducerCycleState();
        var first = Cycle(tiers, state);
        List<string?> dealt = [first.GetNextMainItemId(0)];
        first.SaveState(state);
        var second = Cycle(tiers, Json.Read<ProducerCycleState>(Json.Write(state))!);
        dealt.AddRange([second.GetNextMainItemId(0), second.GetNextMainItemId(0)]);
        Assert.Equal(["a", "a", "b"], dealt.Order());

        second.GetNextMainItemId(0);
        Assert.Equal(["c", "c", "c"], Enumerable.Range(0, 3).Select(_ => second.GetNextMainItemId(7)));
        Assert.NotEqual("c", second.GetNextMainItemId(0));
    }

    [Fact]
    public void A_bonus_comes_with_its_last_tap_and_begins_all_counts_anew()
    {
        var cycle = Cycle([new() { MainItems = [], BonusItems = [new() { ItemId = "two", NumOfTaps = 2 }, new() { ItemId = "five", NumOfTaps = 5 }, new() { ItemId = "never" }] }], new(), roll: 0.99);
        string Tap(int multiplier = 1, bool isPaid = true)
        {
            var bonuses = string.Join(' ', cycle.GetBonusItemIdsForTap(0, multiplier));
            if (isPaid)
                cycle.CommitSuccessfulTap(0, multiplier);
            return bonuses;
        }

        Assert.Equal(["", "two", "", "two", "", "two"], Enumerable.Range(0, 6).Select(_ => Tap()));
        Tap();
        Assert.Equal("two", Tap(isPaid: false));
        Assert.Equal(("", "two"), (Tap(multiplier: 2), Tap(multiplier: 2)));
        Assert.Equal(2, cycle.GetBonusItemCountForNextTap(0));
    }

    [Fact]
    public void The_button_goes_round_the_unlocked_multipliers_and_a_chain_s_end_is_not_boosted()
    {
        var state = new StateDataProvider();
        var stored = new MergeChainGameStateData { MultiplierBalance = { SelectedMultiplier = 3, UnlockedMultiplier = 2 } };
        state.Initialize(stored);
        var boost = new MergeGameMultiplierProvider("event", state, unlockAllMultipliers: false);
        List<MultiplierConfig> multipliers = [new() { Multiplier = 1, ItemId = "a1" }, new() { Multiplier = 2, UnlockLevel = 3 }, new() { Multiplier = 4, UnlockLevel = 5 }];
        boost.Initialize(new() { Enabled = true, Multipliers = multipliers },
            new() { ["a"] = [.. Enumerable.Range(0, 5).Select(level => new Game.Events.Merge.Model.ChainItemData { Index = level, ItemId = $"a{level + 1}" })] });
        Assert.Equal(1, boost.SelectedMultiplier);

        List<int> selected = [];
        for (var press = 0; press < 3; press++)
        {
            boost.SetNextMultiplier();
            selected.Add(boost.SelectedMultiplier);
        }

        Assert.Equal([2, 1, 2], selected);
        Assert.Equal((("a4", 2), ("a5", 1), ("x", 1)), (boost.GetMultipliedItemData("a3"), boost.GetMultipliedItemData("a5"), boost.GetMultipliedItemData("x")));
        boost.SetMultiplier(4);
        Assert.Equal((("a5", 4), ("a4", 1)), (boost.GetMultipliedItemData("a3"), boost.GetMultipliedItemData("a4")));
        boost.SetMaxMultiplier(3);
        Assert.Equal(2, boost.SelectedMultiplier);
        Assert.ThrowsAny<Exception>(() => boost.Update(new() { Multipliers = [new() { Multiplier = 2 }, new() { Multiplier = 2 }] }, []));
    }

    [Fact]
    public void A_reward_is_kept_at_the_place_of_its_order_also_where_older_states_have_none()
    {
        List<OrderData> Orders(params int[] coins) => [.. "abc".Zip(coins, (id, amount) => Json.Read<OrderData>(
            $$"""{ "orderId": "{{id}}", "items": ["{{id}}"], "rewards": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{amount}} }] }""")!)];
        var state = new StateDataProvider();
        state.Initialize(Json.Read<MergeChainGameStateData>("""{ "orders_balance": { "completed_orders": ["a", "b", "c"], "claimed_orders": ["a", "b"], "claimed_rewards": [] } }""")!);
        var orders = new MergeChainOrdersController("event", _logger);
        orders.Initialize(Orders(1, 2, 3), state);
        Assert.Equal(("c", 1), (orders.GetLastCompletedOrderWithReward()!.OrderId, orders.UnclaimedOrdersAmount));
        Assert.True(orders.TryClaimOrder("c"));
        Assert.False(orders.TryClaimOrder("c"));

        // As it is read again.
        var again = new StateDataProvider();
        again.Initialize(new() { OrdersBalance = Json.Read<OrdersBalanceData>(Json.Write(state.OrdersBalance))! });
        var later = new MergeChainOrdersController("event", _logger);
        later.Initialize(Orders(9, 9, 9), again);
        Assert.Equal([9, 9, 3], later.GetClaimedOrderRewards().Values.Select(model => model.GenericRewardsData!.Rewards[0].Amount));
        orders.Deinitialize();
        later.Deinitialize();
    }

    [Theory]
    [InlineData("A B C", "A C", 2)]
    [InlineData("A B C", "", 0)]
    [InlineData("", "A", 0)]
    public void As_many_areas_are_open_as_triggers_are_completed(string triggers, string completed, int open) => Assert.Equal(
        open, LockedAreaController.CountRevealedAreas([.. triggers.Split(' ').Select(id => new TriggerItemData { ItemId = id })], [.. completed.Split(' ')]));

    [Theory]
    [InlineData("{}", "items")]
    [InlineData("""{ "items": [{}], "board": [[]] }""", "board_row")]
    [InlineData("""{ "items": [{}], "board": [[{}]], "chains": { "a": [] } }""", "chain")]
    [InlineData("""{ "items": [{}], "board": [[{}]], "chains": { "a": [{}] }, "orders": { "orders": [{ "items": ["a", "b"] }] } }""", "order_items")]
    [InlineData("""{ "items": [{}], "board": [[{}]], "chains": { "a": [{}] }, "orders": { "orders": [{ "items": ["a"] }] } }""", "PowerBoostConfig.Multipliers are null")]
    [InlineData("""{ "items": [{}], "board": [[{}]], "chains": { "a": [{}] }, "orders": { "orders": [{ "items": ["a"] }] }, "powerBoost": {} }""", "")]
    public void A_definition_says_what_it_lacks(string json, string missing) =>
        Assert.Equal((missing == "", missing), MergeChainGameUtils.Validate(Json.Read<MergeChainGameConfigData>(json)));

    [Theory]
    [InlineData("null")]
    [InlineData("{ \"rewardItems\": null }")]
    public void A_second_producer_that_is_not_described_makes_nothing(string json) =>
        Assert.Empty(Json.Read<MergeChainGameConfigData>($$"""{ "secondaryProducer": {{json}} }""")!.SecondaryProducerConfig.RewardItems);

    private ProducerCycleController Cycle(List<MainProducerTierData> tiers, ProducerCycleState state, double roll = 0)
    {
        var cycle = new ProducerCycleController(_logger, () => roll);
        cycle.Initialize(tiers, state);
        return cycle;
    }
}
