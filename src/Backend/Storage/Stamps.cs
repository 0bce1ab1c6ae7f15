namespace Oravine.Backend.Storage;

/// <summary>Timestamps that only ever grow, even within one millisecond, across restarts and when the clock is set back.</summary>
internal sealed class Stamps(Database database, TimeProvider time) : IService
{
    /// <summary>The time in milliseconds, or one more than the last stamp if that is greater.</summary>
    public long Next()
    {
        var stamp = Math.Max(time.NowMs(), database.Number($"SELECT stamp FROM last_stamp")!.Value + 1);
        database.Execute($"UPDATE last_stamp SET stamp = {stamp}");
        return stamp;
    }
}

internal sealed class StampTables : ITables
{
    public string Feature => "stamps";

    public IReadOnlyList<string> Steps => ["CREATE TABLE last_stamp (stamp INTEGER NOT NULL); INSERT INTO last_stamp VALUES (0)"];
}
