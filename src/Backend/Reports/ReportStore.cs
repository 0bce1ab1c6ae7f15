using System.Text;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Reports;

/// <summary>What a game tells about itself. The numbers are stored.</summary>
public enum ReportKind
{
    /// <summary>An upload of log entries, as JSON.</summary>
    Log = 1,

    /// <summary>One line "name|value|dimensions".</summary>
    Metric = 2,

    /// <summary>One line of an uploaded batch, as JSON with "event" and "msg".</summary>
    Analytics = 3,

    /// <summary>The payload of an analytics event that came over the socket, as JSON.</summary>
    SocketAnalytics = 4,
}

/// <summary>Keeps the newest reports of each kind, up to a size.</summary>
internal sealed class ReportStore(Database database, TimeProvider time) : IService
{
    public const int BytesPerKind = 2_000_000;

    // What a row costs beside its text, so that a flood of short lines is bounded too.
    private const int RowBytes = 50;

    // A game sends some hundred. All other calls wait meanwhile.
    private const int RowsAtOnce = 1000;

    public void Keep(ReportKind kind, IEnumerable<string> reports)
    {
        // Each row notes how many bytes of its kind came before it.
        var total = database.Number($"SELECT position + size FROM reports WHERE kind = {kind} ORDER BY position DESC LIMIT 1") ?? 0;
        foreach (var report in reports.TakeLast(RowsAtOnce))
        {
            var size = Encoding.UTF8.GetByteCount(report) + RowBytes;
            database.Execute($"INSERT INTO reports VALUES ({kind}, {total}, {size}, {time.NowMs()}, {report})");
            total += size;
        }

        database.Execute($"DELETE FROM reports WHERE kind = {kind} AND position < {total - BytesPerKind}");
    }

    public IReadOnlyList<string> All(ReportKind kind) =>
        database.Query($"SELECT text FROM reports WHERE kind = {kind} ORDER BY position", row => row.GetString(0));
}

internal sealed class ReportTables : ITables
{
    public string Feature => "reports";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE reports (
            kind INTEGER NOT NULL, position INTEGER NOT NULL, size INTEGER NOT NULL, received_at INTEGER NOT NULL, text TEXT NOT NULL,
            PRIMARY KEY (kind, position))
        """,
    ];
}
