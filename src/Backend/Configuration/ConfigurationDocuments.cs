using System.Security.Cryptography;

namespace Oravine.Backend.Configuration;

/// <summary>What designers set for all players. Each start of the server reads it once.</summary>
internal sealed class ConfigurationDocuments(string contentFolder)
{
    /// <summary>What the game must know before a player logs in.</summary>
    public string Client { get; } = File.ReadAllText(Path.Combine(contentFolder, "client-config.json"));

    public string Game { get; } = File.ReadAllText(Path.Combine(contentFolder, "game-config.json"));

    /// <summary>The words that players may not show to each other.</summary>
    public string Profanity { get; } = File.ReadAllText(Path.Combine(contentFolder, "profanity.json"));

    /// <summary>Changes whenever the game's document does.</summary>
    public string Version { get; } =
        Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(Path.Combine(contentFolder, "game-config.json"))))[..16];

    /// <summary>When that was, in milliseconds since 1970.</summary>
    public long Timestamp { get; } =
        new DateTimeOffset(File.GetLastWriteTimeUtc(Path.Combine(contentFolder, "game-config.json"))).ToUnixTimeMilliseconds();
}
