using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>One gift. The backend adds who sent it, and for which request.</summary>
public class BaseGiftData(string type, string id, string name, int amount)
{
    /// <summary>Made by the sender; the receiver records the gift as claimed under it.</summary>
    [JsonProperty("id")] public string Id { get; } = id;

    [JsonProperty("requestId")] public string? RequestId { get; init; }

    [JsonProperty("senderHashedId")] public string? SenderHashedId { get; init; }

    [JsonProperty("teamSender")] public FriendUserDataPayload? TeamSender { get; init; }

    [JsonProperty("type")] public string Type { get; } = type;

    /// <summary>The item within its type, such as a card's id.</summary>
    [JsonProperty("name")] public string Name { get; } = name;

    [JsonProperty("amount")] public int Amount { get; } = amount;
}

public sealed class SendGiftData(long ttl, string type, string id, string name, int amount) : BaseGiftData(type, id, name, amount)
{
    /// <summary>When it expires, in milliseconds of the server's clock.</summary>
    [JsonProperty("ttl")] public long Ttl { get; } = ttl;
}

public sealed record SendGiftsPayload(
    [property: JsonProperty("targetUserId")] string TargetUserId,
    [property: JsonProperty("gifts")] IReadOnlyList<SendGiftData> Gifts,
    [property: JsonProperty("source")] string Source);

/// <param name="FromUser">The sender's hashed id.</param>
public sealed record ReceivedGiftData(string Source, string? FromUser, BaseGiftData Gift);

public sealed record ReceivedGiftsPayload(List<ReceivedGiftData>? Gifts);

public sealed record AckPayload([property: JsonProperty("AppliedGifts")] List<AckItem>? AppliedGifts);

public sealed record AckItem([property: JsonProperty("Id")] string Id);

public sealed class GiftsReceivedSignal : Signal<ReceivedGiftsPayload>;

/// <summary>The first gifts since the start have come, and are held.</summary>
public sealed class PendingGiftsReceivedSignal : Signal;

public sealed class FriendSelectedSignal : Signal<FriendDataModel>;
