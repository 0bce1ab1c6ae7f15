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
    private const string Term = "ttl";

    private static readonly string[] Marks =
        [Version, "sessionCount", "lastSession", "currentSession", "lastLocalSessionDateTime", "ecpmHistory", "adCountDaily", "lastDailyAdCountSyncTime"];

    /// <summary>The domain with the marks of a look, under its former version: what another machine has not sent yet is still newer. Null after more than a look.</summary>
    public static string? Mark(string? former, JsonElement state, DateTimeOffset now)
    {
        if (former == null)
            return null;

        var (before, after) = (JsonNode.Parse(former)!.AsObject(), JsonObject.Create(state)!);
        var looked = after.DeepClone().AsObject();
        Equate(looked, before, Marks);
        EquateTerms(looked, before, now.ToUnixTimeMilliseconds());
        if (looked["life"] is JsonObject lives && before["life"] is JsonObject livesBefore && CountOf(lives) >= CountOf(livesBefore))
            Equate(lives, livesBefore, "lifeCount", "refillStartTime");
        if (!JsonNode.DeepEquals(looked, before))
            return null;

        after[Version] = before[Version]?.DeepClone();
        return after.ToJsonString();
    }

    private static int? CountOf(JsonObject lives) => lives["lifeCount"] is JsonValue count && count.TryGetValue(out int number) ? number : null;

    // A start gives what is kept for a while another end, and clears away what has expired.
    private static void EquateTerms(JsonObject one, JsonObject other, long now)
    {
        foreach (var (name, value) in other)
        {
            if (value is not JsonObject record)
                continue;
            if (one[name] is JsonObject same)
                EquateTerms(same, record, now);
            else if (!one.ContainsKey(name) && record[Term] is JsonValue term && term.TryGetValue(out long end) && end <= now)
                one[name] = record.DeepClone();
        }

        if (one.ContainsKey(Term) && other.ContainsKey(Term))
            Equate(one, other, Term);
    }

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
