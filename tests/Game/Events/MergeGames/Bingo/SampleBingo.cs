/*
 * Builds a small bingo definition as JSON for tests that need a sound one to start from. Config
 * puts together items, chains, board and cards, and lets the caller change the result; Read turns
 * it into the game's config class, and Create wraps it in live event data on top of SampleEvent.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>A small bingo event: two chains of three, a producer in the middle, and two cards of three rows whose prizes are 50 coins each.</summary>
internal static class SampleBingo
{
    public const string Coins = """[{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 50 }]""";

    /// <summary>
    /// The general settings come from SampleEvent; the type and the config are replaced, so the
    /// change sees bingo JSON and not that of SampleEvent.
    /// </summary>
    public static MiniGameLiveOpData Create(TestGame game, Action<JObject>? change = null)
    {
        var data = SampleEvent.Create(game, MiniGameConst.BingoMergeGameSubtype);
        return data with { EventType = MiniGameConst.BingoMergeGameType, Config = new(data.Config!.GeneralSettings, Config(change)) };
    }

    public static JObject Config(Action<JObject>? change = null)
    {
        var config = JObject.Parse($$"""
            {
              "costPerTap": 1, "minEnergyAmountForBadge": 5,
              "powerBoost": { "powerBoostEnabled": true, "multipliers": [{ "multiplier": 1 }, { "multiplier": 2 }] },
              "levels": [{{Card("L1")}}, {{Card("L2")}}]
            }
            """);
        // It starts with a comma because it is appended to the members that SampleEvent.Item
        // writes.
        const string outputs = """, "produceCapability": { "enabled": true, "items": [{ "itemId": "b1", "numItemsInCycle": 3 }, { "itemId": "c1", "numItemsInCycle": 2 }] }""";
        string[] chains = ["b", "c"];
        // The producer is added last, which makes it items[6]; the paths in BingoValidationTests
        // count on this.
        config["items"] = new JArray(chains.SelectMany(Members).Select(id => SampleEvent.Item(id)).Append(SampleEvent.Item("p", 2, outputs)));
        // Chain indexes start at 0, while the names start at 1: b1 has index 0 and b3 index 2.
        config["chains"] = new JObject(chains.Select(chain => new JProperty(chain,
            new JArray(Members(chain).Index().Select(entry => new JObject { ["index"] = entry.Index, ["itemId"] = entry.Item })))));
        config["board"] = new JArray(Enumerable.Range(0, 5).Select(row => new JArray(Enumerable.Range(0, 5).Select(column =>
            row == 2 && column == 2 ? new JObject { ["itemId"] = "p" } : new JObject()))));
        // The change comes last, so it finds the whole definition and nothing overwrites it.
        change?.Invoke(config);
        return config;
    }

    public static BingoMergeGameConfigData Read(JObject config) => config.ToObject<BingoMergeGameConfigData>()!;

    private static IEnumerable<string> Members(string chain) => Enumerable.Range(1, 3).Select(level => $"{chain}{level}");

    private static string Card(string id)
    {
        // Odd cells ask for c2 and even ones for b2, five and four on a card. The ids c1 to c9
        // name cells here, apart from the items c1 to c3.
        var cells = Enumerable.Range(1, 9).Select(index => $$"""{ "cellId": "c{{index}}", "index": {{index}}, "itemId": "{{(index % 2 == 0 ? "b2" : "c2")}}", "rewards": {{Coins}} }""");
        return $$"""{ "levelId": "{{id}}", "size": 3, "cells": [{{string.Join(',', cells)}}], "rowColumnRewards": {{Coins}}, "diagonalRewards": {{Coins}}, "boardRewards": {{Coins}} }""";
    }
}
