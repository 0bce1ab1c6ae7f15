using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the card album runs; it greets the player with pop-ups. Without it no event pays packs, for none could be opened.</summary>
    public bool HasAlbum { get; set; }

    private static void RemovePacks(JsonNode? node)
    {
        if (node is JsonArray rewards)
            rewards.RemoveAll(reward => reward is JsonObject item && $"{item["type"]}" == "pack");
        foreach (var child in node switch { JsonObject members => members.Select(member => member.Value), JsonArray items => items, _ => [] })
            RemovePacks(child);
    }

    private void RemoveAlbum(JsonObject calendar)
    {
        if (HasAlbum)
            return;

        var events = calendar["events"]!.AsObject();
        foreach (var (name, _) in events.Where(entry => $"{entry.Value!["type"]}" == "seasonal_album").ToList())
            events.Remove(name);
        RemovePacks(calendar);
    }
}
