using Oravine.Backend.Storage;

namespace Oravine.Backend.Sockets;

/// <summary>Remembers which frames of each socket session have arrived, and the replies to its recent requests.</summary>
internal sealed class Sessions(Database database, Stamps stamps) : IService
{
    public const int KeptPerPlayer = 8;
    public const int KeptReplies = 128;
    public const int KeptReplyBytes = 2 * Json.SizeLimit;

    private const int KeptGaps = 256;

    /// <returns>The highest index that has arrived in the session; 0 for a new one.</returns>
    public int Open(Connection connection)
    {
        var session = Find(connection);
        database.Execute($"UPDATE sessions SET opened_at = {stamps.Next()} WHERE number = {session.Number}");
        database.Execute($"""
            DELETE FROM sessions WHERE number IN
                (SELECT number FROM sessions WHERE player = {connection.PlayerId} ORDER BY opened_at DESC LIMIT -1 OFFSET {KeptPerPlayer})
            """);
        return session.LastIndex;
    }

    /// <summary>The key of the table "sessions", for what a feature keeps as long as a session lives.</summary>
    public long NumberOf(Connection connection) => Find(connection).Number;

    /// <summary>Notes the frame's index. A frame may overtake older ones that the game is about to send again, so gaps stay open.</summary>
    public (bool IsNew, int LastIndex) Enter(Frame frame)
    {
        var (number, lastIndex, gaps) = Find(frame.Sender);
        if (frame.Index <= lastIndex && !gaps.Remove(frame.Index))
            return (false, lastIndex);

        for (var skipped = Math.Max(lastIndex + 1L, frame.Index - KeptGaps); skipped < frame.Index; skipped++)
            gaps.Add((int)skipped);
        lastIndex = Math.Max(lastIndex, frame.Index);
        database.Execute($"UPDATE sessions SET last_index = {lastIndex}, gaps = {Json.Write(gaps.TakeLast(KeptGaps))} WHERE number = {number}");
        return (true, lastIndex);
    }

    /// <summary>The reply to an earlier try of the same request.</summary>
    public string? ReplyTo(Frame frame) => frame.RequestId == null
        ? null
        : database.Text($"SELECT reply FROM session_replies WHERE session = {Find(frame.Sender).Number} AND request = {frame.RequestId}");

    public void KeepReply(Frame frame, string reply)
    {
        if (frame.RequestId == null)
            return;

        var session = Find(frame.Sender).Number;
        database.Execute($"INSERT INTO session_replies VALUES ({session}, {frame.RequestId}, {reply})");
        // The newest reply stays, whatever its size.
        database.Execute($"""
            DELETE FROM session_replies WHERE rowid IN (
                SELECT rowid FROM (
                    SELECT rowid, row_number() OVER newest_first AS place, sum(octet_length(reply)) OVER newest_first AS size
                    FROM session_replies WHERE session = {session} WINDOW newest_first AS (ORDER BY rowid DESC))
                WHERE place > {KeptReplies} OR (place > 1 AND size > {KeptReplyBytes}))
            """);
    }

    private Session Find(Connection connection)
    {
        var known = database.Query(
            $"SELECT number, last_index, gaps FROM sessions WHERE player = {connection.PlayerId} AND id = {connection.SessionId}",
            row => new Session(row.GetInt64(0), row.GetInt32(1), Json.ReadStored<List<int>>(row.GetString(2))));
        if (known is [var session])
            return session;

        database.Execute($"INSERT INTO sessions (player, id, opened_at) VALUES ({connection.PlayerId}, {connection.SessionId}, {stamps.Next()})");
        return Find(connection);
    }

    private sealed record Session(long Number, int LastIndex, List<int> Gaps);
}

internal sealed class SessionTables : ITables
{
    public string Feature => "sessions";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE sessions (
            number INTEGER PRIMARY KEY, player TEXT NOT NULL, id TEXT NOT NULL, opened_at INTEGER NOT NULL,
            last_index INTEGER NOT NULL DEFAULT 0, gaps TEXT NOT NULL DEFAULT '[]', UNIQUE (player, id));
        CREATE TABLE session_replies (
            session INTEGER NOT NULL REFERENCES sessions ON DELETE CASCADE, request TEXT NOT NULL, reply TEXT NOT NULL,
            UNIQUE (session, request));
        """,
    ];
}
