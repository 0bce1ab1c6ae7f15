using System.Text.Json;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.States;

/// <summary>Stores the state domains that the game sends, and hands them back.</summary>
internal sealed class StateTopics(StateStore states, All<IStateListener> listeners, Pushes pushes) : ITopics
{
    private const string Topic = "requestsAggregator";

    public void Map(Topics topics)
    {
        topics.Answer(Topic, "getStates", Get);
        topics.Answer(Topic, "putStates", Put);
    }

    private StatesReply Get(Frame frame)
    {
        var reply = new StatesReply([], []);
        foreach (var domain in frame.Read<GetRequest>().Nses.Distinct())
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
        foreach (var (domain, state) in frame.Read<PutRequest>().States)
        {
            if (state.ValueKind != JsonValueKind.Object)
                throw Refusal.BadRequest($"The domain \"{domain}\" isn't an object");
            foreach (var listener in listeners.Where(listener => listener.Domain == domain))
                listener.OnState(frame.PlayerId, state);
            states.Put(frame.PlayerId, domain, state.GetRawText());
        }

        pushes.SendToOthers(frame.Sender, "played-elsewhere", new { });
        return new StatesReply([], []);
    }

    private sealed record GetRequest(string?[] Nses);

    private sealed record PutRequest(Dictionary<string, JsonElement> States);

    private sealed record StatesReply(Dictionary<string, JsonElement> States, List<object> Failed);
}
