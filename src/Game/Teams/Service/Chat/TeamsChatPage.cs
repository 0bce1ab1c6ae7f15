using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Chat;

/// <summary>A page of the backend's history, read whole before anything is changed by it.</summary>
/// <param name="Items">Null in place of one that cannot be read.</param>
internal sealed record TeamsChatPage(int Version, List<TeamsChatPage.Item?> Items, JObject? Sync, int? RetentionFloor, int? NextEndOffset, long? ServerTime)
{
    /// <summary>Null for a malformed page, and for that of another channel.</summary>
    public static TeamsChatPage? Read(JObject? history, string channelId) => UnlessMalformed(() =>
    {
        if (history?["stats"] is not JObject stats || (string?)stats["channelId"] != channelId || history["messages"] is not JArray messages)
            return null;

        var sync = history["sync"] as JObject;
        return new TeamsChatPage(
            (int?)stats["version"] ?? 0,
            [.. messages.Select(message => message is JObject item ? UnlessMalformed(() => ReadItem(item)) : null)],
            sync,
            (int?)(sync == null ? history["minimumRetainedOffset"] : sync["retentionFloor"]),
            (int?)history["nextEndOffset"],
            (long?)sync?["serverTime"]);
    });

    /// <summary>The offsets of which the page tells everything; null unless its window is sound and holds all its items.</summary>
    public (int Start, int End)? Window()
    {
        if (Whole("sessionFloor") is not { } floor || Whole("rangeStart") is not { } start || Whole("rangeEnd") is not { } end
            || Whole("highWatermark") is not { } high || Whole("nextStart") is not { } next
            || Sync!["complete"] is not JValue { Value: bool isComplete } || ServerTime is null or < 1)
            return null;

        var isRange = start >= 1 && end >= start - 1 && high >= end && floor == start;
        var leadsOn = isComplete ? end == high && next == 0 : next <= high && next == end + 1 && next > start;
        var holdsItems = Items.TrueForAll(item => item is { Id.Length: > 0, HasOffset: true } && item.Offset >= start && item.Offset <= end);
        return isRange && leadsOn && holdsItems ? (start, end) : null;

        int? Whole(string name) => Sync?[name] is { Type: JTokenType.Integer } number && (double)number is >= 0 and <= int.MaxValue ? (int)number : null;
    }

    private static T? UnlessMalformed<T>(Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return null;
        }
    }

    private static Item ReadItem(JObject item)
    {
        var content = item["content"] as JObject ?? [];
        var message = new TeamChatMessage
        {
            Id = (string?)item["id"] ?? "",
            Text = (item["content"] as JValue)?.Value as string ?? (string?)content["text"] ?? "",
            Offset = (int?)item["offset"] ?? 0,
            Version = (int?)item["version"] ?? 0,
            SenderId = (string?)item["senderId"],
            SenderName = TeamsResponseParser.DisplayName((string?)item["senderName"]),
            SenderProfile = content["senderProfile"] is JObject profile ? TeamsResponseParser.ParseAvatar(profile, (string?)profile["nickName"]) : null,
            CreatedAt = (long?)item["createdAt"] ?? 0,
            ExpiresAt = (long?)item["expiresAt"] ?? 0,
            IsSystem = (string?)content["type"] == "system",
            EventType = (string?)content["eventType"],
            AffectedUserId = (string?)content["affectedUserId"],
            LeaderOnly = (bool?)content["leaderOnly"] == true,
        };
        return new(message, item["offset"]?.Type == JTokenType.Integer, (bool?)item["deleted"] == true);
    }

    /// <summary>A message, or the news that it was deleted.</summary>
    public sealed record Item(TeamChatMessage Message, bool HasOffset, bool IsDeleted)
    {
        public string Id => Message.Id;

        public int Offset => Message.Offset;
    }
}
