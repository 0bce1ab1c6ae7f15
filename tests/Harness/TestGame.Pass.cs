using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the season pass and its sale run. Without the album its packs are coins.</summary>
    public bool HasPass { get; set; }

    // Each of its missions needs a reward.
    private static void ReplacePacks(JsonNode? node)
    {
        if (node is JsonObject reward && $"{reward["type"]}" == "pack")
            reward.ReplaceWith(JsonNode.Parse("""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 30 }"""));
        foreach (var child in node switch { JsonObject members => members.Select(member => member.Value).ToList(), JsonArray items => [.. items], _ => [] })
            ReplacePacks(child);
    }

    private void RemovePass(JsonObject calendar)
    {
        var events = calendar["events"]!.AsObject();
        if (HasPass && !HasAlbum)
            ReplacePacks(events["season-pass"]);
        if (HasPass)
            return;
        events.Remove("season-pass");
        events.Remove("season-pass-sale");
    }
}
