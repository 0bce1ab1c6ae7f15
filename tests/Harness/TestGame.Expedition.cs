using System.Text.Json.Nodes;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the expedition and its tree run.</summary>
    public bool HasExpedition { get; set; }

    private void RemoveExpedition(JsonObject calendar)
    {
        var events = calendar["events"]!.AsObject();
        events["expedition"]?["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = HasLessons;
        foreach (var (name, entry) in events.ToList())
        {
            if (!HasExpedition && (string?)entry!["type"] is "expedition" or "tree")
                events.Remove(name);
        }
    }
}
