using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Accounts;

/// <summary>A player's account in a social network.</summary>
internal sealed record SocialId(string Provider, string Id);

/// <summary>All devices and players.</summary>
internal sealed class AccountStore(Database database, BackendOptions options) : IService
{
    /// <summary>The id by which other players know a player.</summary>
    public static string HashOf(string playerId) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(playerId)));

    /// <summary>For things whose id nothing depends on. Players and teams get theirs from <see cref="BackendOptions.NewId"/>.</summary>
    public static string NewId() => Guid.NewGuid().ToString("N");

    public IReadOnlyList<string> Players() => database.Query($"SELECT id FROM players ORDER BY rowid", row => row.GetString(0));

    public string? PlayerWithHash(string hash) => database.Text($"SELECT id FROM players WHERE hash = {hash}");

    public bool HasAccountAt(string provider, string playerId) =>
        database.Number($"SELECT 1 FROM social_ids WHERE provider = {provider} AND player = {playerId}") != null;

    /// <summary>Whether the player who was last on the device has this account.</summary>
    public bool IsLinkedOn(string deviceId, SocialId social) => OwnerOf(social) is { } owner && owner == PlayerOn(deviceId);

    /// <summary>The player who was last on the device, if that one has no account in any network.</summary>
    public string? GuestOn(string deviceId) =>
        database.Text($"SELECT player FROM devices WHERE id = {deviceId} AND player NOT IN (SELECT player FROM social_ids)");

    public void SaveDevice(string deviceId, string? facts) =>
        database.Execute($"INSERT INTO devices (id, facts) VALUES ({deviceId}, {facts}) ON CONFLICT DO UPDATE SET facts = excluded.facts");

    /// <summary>Finds the player by the social account, else by the device, else by the installation's id; else makes one.</summary>
    public string LogIn(string deviceId, string? qiroId, SocialId? social)
    {
        var playerId = (social == null ? null : OwnerOf(social)) ?? FindOrMake(deviceId, qiroId, social);
        database.Execute($"INSERT INTO devices (id, player) VALUES ({deviceId}, {playerId}) ON CONFLICT DO UPDATE SET player = excluded.player");
        return playerId;
    }

    private string? OwnerOf(SocialId social) => database.Text($"SELECT player FROM social_ids WHERE provider = {social.Provider} AND id = {social.Id}");

    private string? PlayerOn(string deviceId) => database.Text($"SELECT player FROM devices WHERE id = {deviceId}");

    private string FindOrMake(string deviceId, string? qiroId, SocialId? social)
    {
        var playerId = PlayerOn(deviceId)
            ?? database.Text($"SELECT id FROM players WHERE qiro_id = {qiroId} ORDER BY rowid");

        // A player has one account in each network, so a second one belongs to somebody else.
        if (playerId == null || (social != null && HasAccountAt(social.Provider, playerId)))
        {
            playerId = $"{options.NewId():N}";
            database.Execute($"INSERT INTO players VALUES ({playerId}, {HashOf(playerId)}, {qiroId}, {options.Time.NowMs()})");
        }

        if (social != null)
            database.Execute($"INSERT INTO social_ids VALUES ({social.Provider}, {social.Id}, {playerId})");
        return playerId;
    }
}

internal sealed class AccountTables : ITables
{
    public string Feature => "accounts";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE players (id TEXT PRIMARY KEY, hash TEXT NOT NULL UNIQUE, qiro_id TEXT, created_at INTEGER NOT NULL);
        CREATE INDEX players_by_qiro_id ON players (qiro_id);
        CREATE TABLE devices (id TEXT PRIMARY KEY, facts TEXT, player TEXT);
        CREATE TABLE social_ids (provider TEXT NOT NULL, id TEXT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (provider, id));
        """,
    ];
}
