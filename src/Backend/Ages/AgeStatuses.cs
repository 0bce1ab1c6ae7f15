using Oravine.Backend.Http;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Ages;

internal sealed class AgeTables : ITables
{
    public string Feature => "ages";

    public IReadOnlyList<string> Steps => ["CREATE TABLE age_statuses (player TEXT NOT NULL PRIMARY KEY, status TEXT NOT NULL)"];
}

/// <summary>Keeps whether each player is a minor, as the device or a verification service has found.</summary>
internal sealed class AgeStatuses(Database database, Pushes pushes) : ICalls
{
    /// <summary>The page of a verification service; none is attached unless the office names one.</summary>
    public string? Page { get; set; }

    public void Map(Routes routes)
    {
        routes.Get("api/v1/users/{userId}/age-status", _ => new { url = Page });
        routes.PostRepeatable("api/v1/users/{userId}/age-status", Hear);
    }

    public string Of(string playerId) => database.Text($"SELECT status FROM age_statuses WHERE player = {playerId}") ?? "NOT_SET";

    /// <summary>Takes the outcome of a visit to the page, and tells the waiting game.</summary>
    public void Decide(string playerId, string status, string? ageCategory, string? method)
    {
        if (IsDecision(status))
            Store(playerId, status);
        pushes.Send(playerId, "ageVerification", new { status, ageCategory, method });
    }

    private static bool IsDecision(string? status) => status is "MINOR" or "AGE_NOT_RESTRICTED";

    private object Hear(Call call)
    {
        var status = call.Read<Report>().Status;
        Store(call.CallerId, IsDecision(status) ? status! : throw Refusal.BadRequest("This is no age status"));
        return new { };
    }

    private void Store(string playerId, string status) => database.Execute($"INSERT OR REPLACE INTO age_statuses VALUES ({playerId}, {status})");

    private sealed record Report(string? Status = null);
}
