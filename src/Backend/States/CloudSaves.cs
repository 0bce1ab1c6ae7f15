using Oravine.Backend.Http;
using Oravine.Backend.Storage;

namespace Oravine.Backend.States;

/// <summary>The player's whole data in one piece, from games that don't send them domain by domain.</summary>
internal sealed class CloudSaves(Database database) : IService
{
    /// <summary>0 when there is none.</summary>
    public int ProgressOf(string playerId) => (int)(database.Number($"SELECT progress FROM cloud_saves WHERE player = {playerId}") ?? 0);

    public CloudSave? Get(string playerId) =>
        database.Text($"SELECT json FROM cloud_saves WHERE player = {playerId}") is { } json ? Json.ReadStored<CloudSave>(json) : null;

    public void Put(string playerId, CloudSave save) =>
        database.Execute($"REPLACE INTO cloud_saves VALUES ({playerId}, {save.Progress}, {Json.Write(save)})");

    public void Delete(string playerId) => database.Execute($"DELETE FROM cloud_saves WHERE player = {playerId}");
}

/// <param name="Progress">The level that the player had reached.</param>
/// <param name="Data">Each area's document by its name.</param>
internal sealed record CloudSave(int Progress, Dictionary<string, string> Data);

internal sealed class CloudSaveTables : ITables
{
    public string Feature => "cloud saves";

    public IReadOnlyList<string> Steps => ["CREATE TABLE cloud_saves (player TEXT PRIMARY KEY, progress INTEGER NOT NULL, json TEXT NOT NULL)"];
}

internal sealed class CloudSaveCalls(CloudSaves saves) : ICalls
{
    private const string Path = "api/v1/users/{userId}/state/progress";

    public void Map(Routes routes)
    {
        routes.Get(Path, Require);
        routes.Get(Path + "/info", call => Summary(Require(call)));
        routes.Put(Path, call =>
        {
            var save = call.Read<CloudSave>();
            saves.Put(call.CallerId, save);
            return Summary(save);
        });
        routes.Delete(Path, call =>
        {
            saves.Delete(call.CallerId);
            return new { };
        });
    }

    private static object Summary(CloudSave save) => new { progress = save.Progress, forceFetch = false };

    private CloudSave Require(Call call) => saves.Get(call.CallerId) ?? throw Refusal.NotFound("The player has no saved progress");
}
