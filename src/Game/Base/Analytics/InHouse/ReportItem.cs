namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>An event that waits for the backend's word that it has arrived.</summary>
/// <param name="MessageJSON">Its parameters, as the text of a JSON object.</param>
public sealed record ReportItem(string MessageJSON, string EventName, string? TimeString = null, string? Version = null)
{
    public override string ToString() => $$"""{"event":"{{EventName}}","msg":{{MessageJSON}},"time":"{{TimeString}}"}""";
}
