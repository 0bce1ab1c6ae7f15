using Newtonsoft.Json;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The rules for trading cards with friends.</summary>
public sealed class CardsTradingConfig
{
    /// <summary>Cards a day, as a whole number in a text.</summary>
    [JsonProperty("limit")]
    public string? Limit { get; set; }

    [JsonProperty("resetsAtUtc")]
    public string? ResetsAtUtc { get; set; }

    [JsonProperty("groupLink")]
    public string? GroupLink { get; set; }

    [JsonProperty("enabled")]
    public bool Enabled { get; set; }
}
