using Oravine.Backend.Http;

namespace Oravine.Backend.Sockets;

/// <summary>The socket messages that one feature hears.</summary>
internal interface ITopics : IService
{
    void Map(Topics topics);
}

/// <summary>Where features enter their messages. A handler runs in a transaction, once for each message however often it arrives.</summary>
internal sealed class Topics : IService
{
    private readonly Dictionary<(string Topic, string Action), Func<Frame, object>> _handlers = [];

    public Topics(IEnumerable<ITopics> features)
    {
        foreach (var feature in features)
            feature.Map(this);
    }

    /// <summary>What the handler returns is the reply, if the game wants one.</summary>
    public void Answer(string topic, string action, Func<Frame, object> handler)
    {
        if (!_handlers.TryAdd((topic, action), handler))
            throw new InvalidOperationException($"Two features hear {topic}/{action}");
    }

    /// <summary>If the game wants a reply all the same, it gets an empty object.</summary>
    public void Hear(string topic, string action, Action<Frame> handler) => Answer(topic, action, frame =>
    {
        handler(frame);
        return new { };
    });

    public object Handle(Frame frame) => _handlers.TryGetValue((frame.Topic, frame.Action), out var handler)
        ? handler(frame)
        : throw Refusal.NotFound("Nobody hears this topic and action");
}
