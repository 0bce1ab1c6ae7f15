using System.Text.Json;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Reports;

/// <summary>Takes in logs, metrics and analytics. The uploads need no token, for they begin before the login.</summary>
internal sealed class ReportIntake(ReportStore reports) : ICalls, ITopics
{
    private const string DoubledEnd = "\"time\":\"\"}}";

    public void Map(Routes routes)
    {
        routes.Post("api/v1/logger", call => Keep(ReportKind.Log, [Json.Write(call.Read<JsonElement>())]), Access.Anybody);
        routes.Post("api/v1/metric", call => Keep(ReportKind.Metric, Lines(call)), Access.Anybody);
        routes.Post("api/v1/analytics", call => Keep(ReportKind.Analytics, Lines(call).Select(WithoutExtraBrace)), Access.Anybody);
    }

    public void Map(Topics topics) =>
        topics.Hear("clientAnalyticsEvents", "send", frame => reports.Keep(ReportKind.SocketAnalytics, [frame.Payload.GetRawText()]));

    private static string[] Lines(Call call) => call.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    // The game ends each event with one brace too many.
    private static string WithoutExtraBrace(string line) => line.EndsWith(DoubledEnd, StringComparison.Ordinal) ? line[..^1] : line;

    private object Keep(ReportKind kind, IEnumerable<string> lines)
    {
        reports.Keep(kind, lines);
        return new { code = "OK" };
    }
}
