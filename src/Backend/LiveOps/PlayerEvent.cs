using System.Text.Json.Nodes;

namespace Oravine.Backend.LiveOps;

/// <summary>One run of a calendar entry as one player has it.</summary>
internal sealed class PlayerEvent(string playerId, CalendarEntry entry, Run run)
{
    private const string IdPlaceholder = "{eventId}";

    public string PlayerId => playerId;

    public CalendarEntry Entry => entry;

    public Run Run => run;

    public string Id { get; } = entry.IdOf(run);

    public DateTimeOffset? ActivatedAt { get; set; }

    /// <summary>The player's own members of the data, such as "state", "config" or "status". Each replaces the calendar's.</summary>
    public JsonObject Own { get; init; } = [];

    /// <summary>Grows with each saving.</summary>
    public long Stamp { get; set; }

    /// <summary>The data as the game gets them.</summary>
    public JsonObject Describe()
    {
        var data = new JsonObject();
        Overlay(data, WithId(entry.Data));
        Overlay(data, WithId(run.Data ?? []));
        data["startDate"] = run.Start.ToUnixTimeMilliseconds();
        data["endDate"] = run.End.ToUnixTimeMilliseconds();
        if (entry.IsPromotion)
            data["type"] = entry.Type;
        else
            (data["eventId"], data["eventType"], data["status"]) = (Id, entry.Type, ActivatedAt == null ? "ELIGIBLE" : "ACTIVE");
        Overlay(data, Own);
        entry.Kind.Complete(this, data);
        return data;
    }

    /// <summary>Its entry in the list "events" or "promotions".</summary>
    public object ToListed() => entry.IsPromotion
        ? new { id = Id, type = entry.Type, config = Describe(), eventTimeStamp = Stamp }
        : new { eventId = Id, eventType = entry.Type, data = Describe() };

    private static void Overlay(JsonObject data, JsonObject members)
    {
        foreach (var (name, value) in members)
            data[name] = value?.DeepClone();
    }

    private JsonObject WithId(JsonObject data) => JsonNode.Parse(Json.Write(data).Replace(IdPlaceholder, Json.Write(Id)[1..^1]))!.AsObject();
}
