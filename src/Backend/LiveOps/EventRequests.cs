using System.Text.Json.Nodes;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.LiveOps;

/// <summary>What the game asks about its events: the list, some of them, an activation, an end.</summary>
internal sealed class EventRequests(PlayerEvents events, EventNews news, Pushes pushes) : ITopics, ICalls
{
    // The game takes these over from an activation without asking whether they are there.
    private static readonly string[] AlwaysInActivation = ["state", "config", "analytics"];

    public void Map(Topics topics)
    {
        topics.Answer("events", "getAllEvents", GetAll);
        topics.Hear("events", "eventsById", GetSome);
        topics.Hear("promotions", "endPromotion", End);

        // The setting "use-adapter-service-communication" chooses between these two.
        foreach (var topic in (string[])["liveops-service", "events"])
        {
            topics.Hear(topic, "activate", Activate);
            topics.Hear(topic, "endEvent", End);
        }
    }

    public void Map(Routes routes) => routes.PostRepeatable("api/v1/users/{userId}/liveops/activate", call =>
        events.Activate(call.CallerId, call.Read<Activation>().EventId) != null ? new { } : throw Refusal.NotFound("The player has no such event"));

    private static object[] ToList(IEnumerable<PlayerEvent> listed, bool promotions) =>
        [.. listed.Where(each => each.Entry.IsPromotion == promotions).Select(each => each.ToListed())];

    private static JsonObject ActivationData(PlayerEvent activated)
    {
        var data = activated.Describe();
        foreach (var name in AlwaysInActivation.Where(name => !data.Any(member => member.Key.Equals(name, StringComparison.OrdinalIgnoreCase))))
            data[name] = new JsonObject();
        return activated.Entry.Kind.ForActivation(data);
    }

    private object GetAll(Frame frame)
    {
        news.RefreshFor(frame.Sender);
        news.Watch(frame.Sender);
        var listed = events.Listed(frame.PlayerId);
        return new { events = ToList(listed, promotions: false), promotions = ToList(listed, promotions: true) };
    }

    private void GetSome(Frame frame)
    {
        var ids = frame.Read<Selection>().Events;
        var chosen = events.Listed(frame.PlayerId).Where(listed => ids.Contains(listed.Id));
        pushes.Send(frame.Sender, "liveops-service", new { events = ToList(chosen, promotions: false) });
    }

    private void Activate(Frame frame)
    {
        var eventId = frame.Read<Activation>().EventId;
        var activated = events.Activate(frame.PlayerId, eventId);
        var data = activated == null ? [] : ActivationData(activated);
        pushes.Send(frame.Sender, "liveopsActivation", new { eventId, isActive = activated != null, data });
    }

    // An unknown id is no fault: the game also ends the promotions that it makes up itself.
    private void End(Frame frame)
    {
        var ending = frame.Read<Ending>();
        var id = ending.EventId ?? ending.PromotionId ?? throw Refusal.BadRequest("No event is named");
        if (events.Find(frame.PlayerId, id) is { } ended)
            events.End(ended, frame.Payload);
    }

    private sealed record Selection(string?[] Events);

    private sealed record Activation(string EventId);

    private sealed record Ending(string? EventId = null, string? PromotionId = null);
}
