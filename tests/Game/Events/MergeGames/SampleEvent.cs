using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>A small merge event: a chain from a1 to a6, an order for each but the first, and an item that feeds the second producer.</summary>
internal static class SampleEvent
{
    public const string Id = "sample_1";
    public const string Energy = "sample_energy";

    private const string Rewards = """[{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 50 }]""";

    public static MiniGameLiveOpData Create(TestGame game, string subType = MiniGameConst.MergeChainGameSubtype, Action<JObject>? change = null)
    {
        var now = game.Get<ITimeProvider>().ServerTimeInMilliseconds;
        return new()
        {
            EventId = Id, EventType = MergeChainLiveOpConst.MergeGameType, EventSubType = subType, Status = LiveOpConst.Active, IsFirstActivation = true,
            StartDate = now - 1, EndDate = now + 9_000_000, Settings = new(9), Theme = new("t", [new("popup", "none"), new("icon", "none")], null),
            Config = new(
                new() { InitialCurrency = 50, CurrencyType = nameof(GiftType.DynamicCurrency), DynamicCurrencyName = Energy, Stages = [new(0, 1, null)] }, Game(change)),
        };
    }

    public static JObject Item(string id, int mergeType = 0, string more = "") => JObject.Parse($$"""
        {
          "idCapability": { "enabled": true, "id": "{{id}}" }, "nameCapability": { "enabled": true, "name": "{{id}}" },
          "assetCapability": { "enabled": true, "assetKey": "{{id}}" }, "mergeCapability": { "enabled": true, "mergeType": {{mergeType}} }{{more}}
        }
        """);

    /// <summary>Two areas of a row each at the top, which the orders a3 and a5 open.</summary>
    public static void AddAreas(JObject config)
    {
        config["areaTriggers"] = JArray.Parse("""[{ "itemId": "a3", "boardScrollRows": 0 }, { "itemId": "a5", "boardScrollRows": 0 }]""");
        foreach (var row in new[] { 0, 1 })
        {
            foreach (var cell in config["board"]![row]!)
                cell["areaIndex"] = 2 - row;
        }
    }

    private static JObject Game(Action<JObject>? change)
    {
        var config = JObject.Parse($$"""
            {
              "minEnergyAmountForBadge": 5,
              "orders": { "orders": [{{string.Join(',', Enumerable.Range(2, 5).Select(Order))}}] },
              "powerBoost": { "powerBoostEnabled": true, "multipliers": [{ "multiplier": 1, "unlockLevel": 0, "itemId": "a1" }, { "multiplier": 2, "unlockLevel": 3, "itemId": "a4" }] },
              "mainProducerTiersData": [
                { "tierIndex": 0, "mainItems": [{ "itemId": "a1", "count": 3 }], "bonusItems": [{ "itemId": "up", "numOfTaps": 20 }] },
                { "tierIndex": 1, "mainItems": [{ "itemId": "a1", "count": 3 }], "bonusItems": [{ "itemId": "feed", "numOfTaps": 10 }] }
              ],
              "upgradeProducerItemId": "up",
              "secondaryProducer": { "feedItemId": "feed", "rewardItems": [{ "itemId": "a2", "count": 2 }] }
            }
            """);
        var feed = """, "resourceCapability": { "enabled": true, "rewards": [] }, "collectableCapability": { "enabled": true, "isCollectable": true }""";
        config["items"] = new JArray(Enumerable.Range(1, 6).Select(level => Item($"a{level}")).Append(Item("up", 2)).Append(Item("feed", 2, feed)));
        config["chains"] = new JObject { ["a"] = new JArray(Enumerable.Range(1, 6).Select(level => new JObject { ["index"] = level - 1, ["itemId"] = $"a{level}" })) };
        config["board"] = new JArray(Enumerable.Range(0, 7).Select(_ => new JArray(Enumerable.Range(0, 7).Select(_ => new JObject()))));
        change?.Invoke(config);
        return config;
    }

    private static string Order(int level) =>
        $$"""{ "orderId": "a{{level}}", "blockedBy": [{{(level == 2 ? "" : $"\"a{level - 1}\"")}}], "items": ["a{{level}}"], "rewards": {{Rewards}} }""";
}
