using Newtonsoft.Json;

namespace Oravine.Game.Home.Profile;

/// <summary>The files that the game fetches by itself.</summary>
public sealed class ClientFiles
{
    [JsonProperty("profanity")]
    public ClientFilesData? ProfanityData { get; set; }
}

/// <summary>Where one such file is.</summary>
public sealed class ClientFilesData
{
    /// <summary>The path at the host of static files.</summary>
    [JsonProperty("url")]
    public string? Url { get; set; }
}
