/*
 * Holds the badge settings in the shape that Newtonsoft.Json reads, with one switch for the whole
 * set and another on each badge.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Home.Profile;

/// <summary>The badges that a player can earn.</summary>
public sealed class BadgeConfigDataModel
{
    public string? Version { get; set; }

    /// <summary>
    /// Stays null when the JSON leaves it out, as the other lists here do, so check before looping.
    /// </summary>
    [JsonProperty("badgeConfigs")]
    public List<BadgeConfig>? BadgeConfigs { get; set; }

    [JsonProperty("enabled")]
    public bool Enabled { get; set; }

    [JsonProperty("goldsByRank")]
    public List<int>? GoldsByRank { get; set; }
}

/// <summary>One badge with its ranks.</summary>
public sealed class BadgeConfig
{
    [JsonProperty("badgeType")]
    public string? BadgeType { get; set; }

    [JsonProperty("enabled")]
    public bool Enabled { get; set; }

    [JsonProperty("segments")]
    public List<int>? Segments { get; set; }
}
