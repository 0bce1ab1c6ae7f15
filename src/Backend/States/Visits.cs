using System.Text.Json;
using System.Text.Json.Nodes;

namespace Oravine.Backend.States;

/// <summary>
/// Tells who has only looked at the game from who has gone on with it. A look leaves marks, too: when the player came, and what the time has
/// brought. They make nobody's state old.
/// </summary>
internal static class Visits
{
    private const string Version = "version";

    private static readonly string[] Marks =
        [Version, "sessionCount", "lastSession", "currentSession", "lastLocalSessionDateTime", "ecpmHistory", "adCountDaily", "lastDailyAdCountSyncTime"];

    /// <summary>The domain with the marks of a look, under its former version: what another machine has not sent yet is still newer. Null after more than a look.</summary>
    public static string? Mark(string? former, JsonElement state)
    {
        if (former == null)
            return null;

        var (before, now) = (JsonNode.Parse(former)!.AsObject(), JsonObject.Create(state)!);
        var looked = now.DeepClone().AsObject();
        Equate(looked, before, Marks);
        if (looked["life"] is JsonObject lives && before["life"] is JsonObject livesBefore && CountOf(lives) >= CountOf(livesBefore))
            Equate(lives, livesBefore, "lifeCount", "refillStartTime");
        if (!JsonNode.DeepEquals(looked, before))
            return null;

        now[Version] = before[Version]?.DeepClone();
        return now.ToJsonString();
    }

    private static int? CountOf(JsonObject lives) => lives["lifeCount"] is JsonValue count && count.TryGetValue(out int number) ? number : null;

    private static void Equate(JsonObject one, JsonObject other, params string[] members)
    {
        foreach (var member in members)
        {
            one.Remove(member);
            if (other.TryGetPropertyValue(member, out var value))
                one[member] = value?.DeepClone();
        }
    }
}
