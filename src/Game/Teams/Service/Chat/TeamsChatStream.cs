using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Service.Chat;

/// <summary>A row of the chat. Exactly one of its four contents is set.</summary>
public sealed record TeamsChatStreamItem(
    string Key, long CreatedAt, TeamChatMessage? Message = null, TeamLivesRequest? Lives = null, JoinRequestData? Join = null, TeamCardRequest? Card = null);

/// <summary>Puts messages and the three kinds of requests into the one list that the chat shows.</summary>
public static class TeamsChatStream
{
    /// <summary>The oldest first.</summary>
    public static List<TeamsChatStreamItem> Build(
        IEnumerable<TeamChatMessage> messages,
        IEnumerable<TeamLivesRequest> lives,
        IEnumerable<JoinRequestData>? joins,
        bool leader,
        long now,
        IEnumerable<TeamCardRequest>? cards = null)
    {
        var items = new List<TeamsChatStreamItem>();
        foreach (var message in messages.Where(message => leader || !message.LeaderOnly))
            items.Add(new($"message:{message.Id}", message.CreatedAt, Message: message));
        foreach (var request in lives.Where(request =>
            request is { IsPending: true, Own: true } || (request.Count < request.Capacity && now < request.ExpiresAt)))
            items.Add(new($"lives:{request.Id}", request.CreatedAt, Lives: request));
        foreach (var request in leader ? joins ?? [] : [])
            items.Add(new($"join:{request.RequestId}", request.CreatedAt, Join: request));
        foreach (var request in cards?.Where(request => now < request.ExpiresAt) ?? [])
            items.Add(new($"card:{request.Id}", request.CreatedAt, Card: request));

        items.Sort(Compare);
        return items;
    }

    /// <summary>The scroll offset at which the first visible row, or the nearest one that is left, stays where it was.</summary>
    /// <param name="previousOffsets">The top of each row, from the top of the content.</param>
    public static float RestoreAnchor(
        IReadOnlyList<TeamsChatStreamItem> previous,
        IReadOnlyList<float> previousOffsets,
        IReadOnlyList<TeamsChatStreamItem> current,
        IReadOnlyList<float> currentOffsets,
        float scroll,
        float visibleTopInset = 0)
    {
        if (previous.Count == 0 || current.Count == 0)
            return 0;

        var tops = new Dictionary<string, float>(current.Count);
        for (var i = 0; i < current.Count; i++)
            tops[current[i].Key] = currentOffsets[i];

        var first = TeamsChatScrollLayout.FirstVisible(previousOffsets, Math.Max(0, visibleTopInset) + scroll);
        foreach (var i in Enumerable.Range(first, previous.Count - first).Concat(Enumerable.Range(0, first).Reverse()))
        {
            if (tops.TryGetValue(previous[i].Key, out var top))
                return TeamsChatScrollLayout.RestoreAnchor(scroll, previousOffsets[i], top);
        }

        return scroll;
    }

    private static int Compare(TeamsChatStreamItem left, TeamsChatStreamItem right)
    {
        if (left.CreatedAt != right.CreatedAt)
            return left.CreatedAt.CompareTo(right.CreatedAt);

        return left.Message != null && right.Message != null && left.Message.Offset != right.Message.Offset
            ? left.Message.Offset.CompareTo(right.Message.Offset)
            : string.CompareOrdinal(left.Key, right.Key);
    }
}
