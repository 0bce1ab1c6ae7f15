using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    private static readonly JsonNode Coins = JsonNode.Parse("""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 30 }""")!;

    private void PayNoPacks(JsonObject calendar)
    {
        if (HasAlbum)
            return;
        // Each mission of the pass needs a reward.
        ReplacePacks(calendar["events"]!["season-pass"]);
        RemovePacks(calendar);
    }

    private static void ReplacePacks(JsonNode? node)
    {
        if (IsPack(node))
            node!.ReplaceWith(Coins.DeepClone());
        foreach (var child in ChildrenOf(node))
            ReplacePacks(child);
    }

    private static void RemovePacks(JsonNode? node)
    {
        if (node is JsonArray rewards)
            rewards.RemoveAll(IsPack);
        foreach (var child in ChildrenOf(node))
            RemovePacks(child);
    }

    private static bool IsPack(JsonNode? node) => node is JsonObject reward && $"{reward["type"]}" == "pack";

    private static JsonNode?[] ChildrenOf(JsonNode? node) => node switch { JsonObject members => [.. members.Select(member => member.Value)], JsonArray items => [.. items], _ => [] };
}
