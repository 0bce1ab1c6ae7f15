using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

/// <summary>The chat of each team. Its messages are numbered from 1, and only the newest are kept.</summary>
internal sealed class TeamChat(Database database, TeamStore store, TeamRules rules, TeamClock clock, TeamNews news, PlayerProfiles profiles) : IService
{
    private const int PageSize = 200;
    private const long Minute = 60_000;
    private const long Lifetime = 90 * 24 * 60 * Minute;

    /// <summary>A message whose id is known is a repetition, and does nothing.</summary>
    public void Say(string hash, string teamId, string messageId, string text)
    {
        store.RequireMember(hash, teamId);
        if (database.Number($"SELECT 1 FROM team_messages WHERE id = {messageId}") != null)
            return;
        if (string.IsNullOrWhiteSpace(text) || text.EnumerateRunes().Count() > rules.LongestMessage)
            throw TeamRefusals.InvalidInput($"Enter a message of up to {rules.LongestMessage} characters.");

        var recent = database.Number($"SELECT count(*) FROM team_messages WHERE sender = {hash} AND event IS NULL AND created_at > {clock.Now - Minute}");
        if (recent >= rules.MessagesPerMinute)
            throw TeamRefusals.TooSoon("You are writing too fast. Please wait a moment.");
        Add(teamId, messageId, hash, text, eventType: null);
    }

    /// <summary>Tells the team what has happened to a player: the sentence follows the player's name.</summary>
    public void Announce(string teamId, string hash, string eventType, string sentence) =>
        Add(teamId, AccountStore.NewId(), hash, $"{(profiles.Of(hash).NickName is { Length: > 0 } name ? name : "Player")} {sentence}", eventType);

    /// <summary>The reporter sees the message no more, and after enough reports nobody does.</summary>
    public void Report(string hash, string teamId, string messageId)
    {
        store.RequireMember(hash, teamId);
        var sender = database.Text($"SELECT sender FROM team_messages WHERE id = {messageId} AND team = {teamId} AND event IS NULL");
        if (sender == null || sender == hash)
            throw TeamRefusals.InvalidInput("Only other players' messages can be reported.");

        database.Execute($"INSERT OR IGNORE INTO team_message_reports VALUES ({messageId}, {hash})");
        if (database.Number($"SELECT count(*) FROM team_message_reports WHERE message = {messageId}") < rules.ReportsToRemove)
            return;

        database.Execute($"UPDATE team_messages SET is_removed = 1 WHERE id = {messageId}");
        database.Execute($"UPDATE teams SET chat_version = chat_version + 1 WHERE id = {teamId}");
        news.ChatChanged(teamId);
    }

    /// <summary>A page that tells everything of its range: what it lacks is gone.</summary>
    /// <param name="start">Null for the newest <paramref name="initialLimit"/> messages.</param>
    /// <param name="end">Where the first page saw the chat end, so that all pages agree on it.</param>
    public object History(string hash, string teamId, int initialLimit, int? start, int? end)
    {
        store.RequireMember(hash, teamId);
        var (newest, version) =
            database.Query($"SELECT chat_offset, chat_version FROM teams WHERE id = {teamId}", row => (row.GetInt32(0), row.GetInt32(1)))[0];
        if (initialLimit < 1 || start < 1 || start > newest + 1 || end < start - 1 || end > newest)
            throw TeamRefusals.InvalidRange;

        var retentionFloor = Math.Max(1, newest - rules.MessagesKept + 1);
        var rangeStart = Math.Max(retentionFloor, start ?? newest - initialLimit + 1);
        var highWatermark = Math.Max(rangeStart - 1, end ?? newest);
        var rangeEnd = Math.Min(highWatermark, rangeStart + PageSize - 1);
        var complete = rangeEnd == highWatermark;
        var nextStart = complete ? 0 : rangeEnd + 1;
        return new
        {
            stats = new { channelId = teamId, version },
            messages = Messages(hash, teamId, rangeStart, rangeEnd),
            sync = new { sessionFloor = rangeStart, rangeStart, rangeEnd, highWatermark, nextStart, complete, retentionFloor, serverTime = clock.Now },
        };
    }

    private void Add(string teamId, string messageId, string sender, string text, string? eventType)
    {
        var (place, version) = database.Query(
            $"UPDATE teams SET chat_offset = chat_offset + 1, chat_version = chat_version + 1 WHERE id = {teamId} RETURNING chat_offset, chat_version",
            row => (row.GetInt32(0), row.GetInt32(1)))[0];
        database.Execute($"INSERT INTO team_messages VALUES ({messageId}, {teamId}, {place}, {version}, {sender}, {text}, {eventType}, {clock.Now}, 0)");
        database.Execute($"DELETE FROM team_messages WHERE team = {teamId} AND place <= {place - rules.MessagesKept}");
        news.ChatChanged(teamId);
    }

    // The name and the picture are the sender's present ones, and never what a game claims.
    private List<object> Messages(string viewer, string teamId, int first, int last)
    {
        var stored = database.Query(
            $"""
            SELECT id, place, version, sender, text, event, created_at FROM team_messages
            WHERE team = {teamId} AND place BETWEEN {first} AND {last} AND NOT is_removed AND created_at > {clock.Now - Lifetime}
                AND id NOT IN (SELECT message FROM team_message_reports WHERE reporter = {viewer})
            ORDER BY place
            """,
            row => new Message(
                row.GetString(0), row.GetInt32(1), row.GetInt32(2), row.GetString(3), row.GetString(4), row.GetValue(5) as string, row.GetInt64(6)));
        var senders = stored.Select(message => message.Sender).Distinct().ToDictionary(sender => sender, profiles.Of);
        return stored.ConvertAll(message => Describe(message, senders[message.Sender]));
    }

    private static object Describe(Message message, PlayerProfile sender) => new
    {
        id = message.Id,
        offset = message.Place,
        version = message.Version,
        senderId = sender.Hash,
        senderName = sender.NickName,
        createdAt = message.CreatedAt,
        expiresAt = message.CreatedAt + Lifetime,
        content = message.Event == null
            ? (object)new { type = "text", text = message.Text, senderProfile = sender.ToDisplayData() }
            : new { type = "system", text = message.Text, eventType = message.Event, affectedUserId = sender.Hash },
    };

    private sealed record Message(string Id, int Place, int Version, string Sender, string Text, string? Event, long CreatedAt);
}
