using Newtonsoft.Json.Linq;
using Oravine.Backend.Reports;
using Oravine.Game.Base.Analytics.InHouse;

namespace Oravine.Harness;

/// <summary>An analytics event as the backend has got it.</summary>
public sealed record ReportedEvent(string Name, JObject Parameters)
{
    public JToken? this[string parameter] => Parameters[parameter];
}

/// <summary>What the game has told the backend about itself.</summary>
public sealed partial class TestGame
{
    /// <summary>The events that have arrived so far, oldest first; all, or those whose names begin so.</summary>
    public List<ReportedEvent> Events(string name = "") =>
    [
        .. from line in Backend.Server.Office.Reports(ReportKind.Analytics).Select(Json.Tree)
           let reported = new ReportedEvent((string)line["event"]!, (JObject)line["msg"]!)
           where reported.Name != "device_info" && reported.Name.StartsWith(name, StringComparison.Ordinal)
           select reported,
    ];

    /// <summary>The lines "name|value|dimensions" of one metric that have arrived so far.</summary>
    public List<string> Metrics(string name) =>
        [.. Backend.Server.Office.Reports(ReportKind.Metric).Where(line => line.StartsWith($"{name}|", StringComparison.Ordinal))];

    /// <summary>Lets as much time pass as events and metrics wait at most for their next batch.</summary>
    public void SendReports() => Skip(TimeSpan.FromSeconds(VRLog.DispatchIntervalSeconds + 1));
}
