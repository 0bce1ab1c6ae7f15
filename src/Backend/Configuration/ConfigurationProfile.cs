using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Configuration;

/// <summary>The one profile that all players have: its timestamp grows with each new version of the configuration, and they are told.</summary>
internal sealed class ConfigurationProfile(GameConfigDocument config, Database database, Stamps stamps, Pushes pushes) : ITicking
{
    public const string Name = "everybody";

    public void Tick() => Refresh();

    /// <summary>Notices an edit, also one that was read since the last tick, and returns the present timestamp.</summary>
    public long Refresh()
    {
        var version = config.Value.Version;
        if (database.Text($"SELECT version FROM config_version") == version)
            return database.Number($"SELECT changed_at FROM config_version")!.Value;

        var stamp = stamps.Next();
        database.Execute($"UPDATE config_version SET version = {version}, changed_at = {stamp}");
        pushes.SendToAll("config-updated", new { profileName = Name, profileVersion = stamp });
        return stamp;
    }
}

internal sealed class ConfigurationTables : ITables
{
    public string Feature => "configuration";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE config_version (version TEXT NOT NULL, changed_at INTEGER NOT NULL); INSERT INTO config_version VALUES ('', 0)"];
}
