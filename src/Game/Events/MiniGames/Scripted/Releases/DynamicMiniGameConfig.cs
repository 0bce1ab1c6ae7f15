using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Scripted.Releases;

/// <summary>A scripted game as its event brings it along.</summary>
public sealed class DynamicMiniGameConfig
{
    private const int MaxCodeBytes = 0x100000;

    [JsonProperty("code")]
    public string Code { get; set; } = "";

    /// <summary>The code's SHA-256 in hexadecimal digits.</summary>
    [JsonProperty("hash")]
    public string Hash { get; set; } = "";

    [JsonProperty("type")]
    public string? Type { get; set; }

    /// <summary>The signed manifest, with the name of its key and the signature.</summary>
    [JsonProperty("release")]
    public JObject? Release { get; set; }

    /// <summary>Set once the release is known to be sound.</summary>
    [JsonIgnore]
    public JObject? VerifiedManifest { get; set; }

    /// <summary>What the script is told. The host itself reads "badgeSide" and "prewarm".</summary>
    [JsonProperty("parameters")]
    public JObject Parameters { get; set; } = [];

    /// <summary>Sets of rewards by their names.</summary>
    [JsonProperty("rewardCatalog")]
    public JObject RewardCatalog { get; set; } = [];

    /// <summary>Where the icon stands.</summary>
    [JsonIgnore]
    public IconContainerType BadgeSide =>
        Parameters["badgeSide"] is { Type: JTokenType.String } side && Enum.TryParse<IconContainerType>((string?)side, out var known) && Enum.IsDefined(known)
            ? known
            : IconContainerType.LobbyLeft;

    public static DynamicMiniGameConfig Parse(JToken? token)
    {
        if (token?.ToObject<DynamicMiniGameConfig>() is not { } config || string.IsNullOrWhiteSpace(config.Code))
            throw new ArgumentException("DynamicMiniGame code is missing.");
        if (Encoding.UTF8.GetByteCount(config.Code) > MaxCodeBytes)
            throw new ArgumentException("DynamicMiniGame code exceeds 1 MiB.");
        if (!ComputeHash(config.Code).Equals(config.Hash, StringComparison.OrdinalIgnoreCase))
            throw new ArgumentException("DynamicMiniGame code hash does not match its UTF-8 contents.");
        config.Parameters ??= [];
        config.RewardCatalog ??= [];
        return config;
    }

    public static string ComputeHash(string code) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(code)));
}
