using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Rewards;

/// <summary>Tells the game what chests look like and which rewards wait, and hears which it has claimed.</summary>
internal sealed class RewardTopics(RewardAssetsDocument assets, HeldRewards held, Compensations compensations, OwnedStates states) : ITopics
{
    private const string Topic = "reward-service";

    public void Map(Topics topics)
    {
        topics.Answer(Topic, "getConfig", _ => assets.Value);
        topics.Answer(Topic, "getRewards", GetRewards);
        topics.Hear(Topic, "acknowledgeRewards", frame => held.Acknowledge(frame.PlayerId, frame.Read<Acknowledgement>().Ids));
    }

    private object GetRewards(Frame frame)
    {
        compensations.GrantTo(frame.PlayerId);
        return states.Reply(frame.PlayerId, HeldRewards.Domain);
    }

    private sealed record Acknowledgement(HashSet<string?> Ids);
}
