using System.Text.Json;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.States;

/// <summary>Stores the state domains that the game sends, and hands them back.</summary>
internal sealed class StateTopics(StateStore states, StateEditions editions, All<IStateListener> listeners, TimeProvider time) : ITopics
{
    private const string Topic = "requestsAggregator";

    public void Map(Topics topics)
    {
        topics.Answer(Topic, "getStates", Get);
        topics.Answer(Topic, "putStates", Put);
    }

    private StatesReply Get(Frame frame)
    {
        var asked = frame.Read<GetRequest>().Nses.ToHashSet();
        var reply = new StatesReply([], [], editions.Next(frame.PlayerId));

        // A game that starts asks for the whole state, which the other one may have written since it connected. A game that only looks something up stays behind.
        if (asked.IsSupersetOf(states.DomainsOf(frame.PlayerId)))
            frame.Sender.IsOutdated = false;
        foreach (var domain in asked)
        {
            if (states.Get(frame.PlayerId, domain ?? throw Refusal.BadRequest("A domain has no name")) is { } json)
                reply.States[domain] = JsonElement.Parse(json);
            else
                reply.Failed.Add(new { domain, error = new { status = 404, message = "" } });
        }

        return reply;
    }

    private StatesReply Put(Frame frame)
    {
        var sent = frame.Read<PutRequest>().States;
        if (frame.Sender.IsOutdated || !editions.IsUpToDate(frame))
            return Refuse(frame, sent.Keys);
        if (sent.Count == 0)
            return new StatesReply([], []);

        var hasGoneOn = false;
        foreach (var (domain, state) in sent)
        {
            if (state.ValueKind != JsonValueKind.Object)
                throw Refusal.BadRequest($"The domain \"{domain}\" isn't an object");
            foreach (var listener in listeners.Where(listener => listener.Domain == domain))
                listener.OnState(frame.PlayerId, state);
            var marked = Visits.Mark(states.Get(frame.PlayerId, domain), state, time.GetUtcNow());
            hasGoneOn |= marked == null;
            states.Put(frame.PlayerId, domain, marked ?? state.GetRawText());
        }

        if (hasGoneOn)
            editions.Enter(frame);
        return new StatesReply([], []);
    }

    // The player has gone on elsewhere while this game was starting, its line was down, or its window minimised. A game that sends no states asks only for this answer.
    private StatesReply Refuse(Frame frame, IEnumerable<string> domains)
    {
        editions.Outdate(frame.Sender);
        return new StatesReply([], [.. domains.DefaultIfEmpty("*").Select(domain => new { domain, error = new { status = 409, message = "The player has gone on elsewhere" } })]);
    }

    private sealed record GetRequest(string?[] Nses);

    private sealed record PutRequest(Dictionary<string, JsonElement> States);

    private sealed record StatesReply(Dictionary<string, JsonElement> States, List<object> Failed, StateEdition? Edition = null);
}
