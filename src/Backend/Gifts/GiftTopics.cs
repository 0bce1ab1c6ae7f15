using Oravine.Backend.Accounts;
using Oravine.Backend.Cards;
using Oravine.Backend.Friends;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Gifts;

/// <summary>Hands out a player's gifts, and takes those that friends send each other.</summary>
internal sealed class GiftTopics(GiftPost post, Friendships friendships, CardCollections cards) : ITopics, IReconnectListener
{
    private const string Topic = "gifts-service";
    private const int MostGifts = 20;
    private const int LongestText = 128;

    // Only the backend itself may give under these.
    private static readonly string[] OwnSources = ["mass_comp", "teams_cards"];

    public void Map(Topics topics)
    {
        topics.Hear(Topic, "getAll", frame => post.PushWaiting(frame.Sender));
        topics.Hear(Topic, "ack", frame => frame.Read<Acknowledgement>().AppliedGifts.ForEach(gift => post.Acknowledge(frame.PlayerId, gift?.Id)));
        topics.Hear(Topic, "send", Send);
    }

    public void OnReconnected(Connection connection) => post.PushWaiting(connection);

    private static bool IsShort(string text) => text.Length is > 0 and <= LongestText;

    private void Send(Frame frame)
    {
        var (sender, sending) = (AccountStore.HashOf(frame.PlayerId), frame.Read<Sending>());
        if (!friendships.Of(sender).Contains(sending.TargetUserId))
            throw Refusal.Forbidden("Gifts go to friends only");
        if (!IsShort(sending.Source) || OwnSources.Any(own => sending.Source.StartsWith(own, StringComparison.Ordinal))
            || sending.Gifts.Count is 0 or > MostGifts)
            throw Refusal.BadRequest($"Send 1 to {MostGifts} gifts from a source of the game");

        foreach (var gift in sending.Gifts)
        {
            if (gift is not { Amount: > 0 } || !IsShort(gift.Id) || !IsShort(gift.Type) || !IsShort(gift.Name))
                throw Refusal.BadRequest("A gift needs an id, a type, a name and an amount");
            if (gift.Type == "card" && !cards.TrySend(frame.PlayerId, gift.Name, gift.Amount))
                throw Refusal.Forbidden("A card can be given only by who has it");
            post.Give(sending.TargetUserId, sending.Source, sender, gift.Id, new { gift.Id, gift.Type, gift.Name, gift.Amount, senderHashedId = sender }, gift.Ttl);
        }
    }

    private sealed record Sending(string TargetUserId, string Source, List<Gift?> Gifts);

    private sealed record Gift(string Id, string Type, string Name, int Amount, long? Ttl = null);

    private sealed record Acknowledgement(List<Applied?> AppliedGifts);

    private sealed record Applied(string? Id = null);
}
