using Newtonsoft.Json;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>A pack of levels as the backend describes it.</summary>
public sealed class CollectionScreenContentPackData
{
    [JsonProperty("fromLevel")]
    public int FromLevel { get; set; }

    [JsonProperty("index")]
    public int Index { get; set; }

    [JsonProperty("name")]
    public string? Name { get; set; }

    /// <summary>Milliseconds since 1970; none for a pack that is released.</summary>
    [JsonProperty("releaseTime")]
    public long? ReleaseTime { get; set; }

    [JsonProperty("stickerUrl")]
    public string? StickerUrl { get; set; }

    [JsonProperty("background")]
    public BackgroundRefs? Background { get; set; }

    [JsonIgnore]
    public string? BackgroundAssetRef => Background?.AndroidRef;
}

/// <summary>The bundle of a pack's lobby background on each platform.</summary>
public sealed class BackgroundRefs
{
    [JsonProperty("androidRef")]
    public string? AndroidRef { get; set; }

    [JsonProperty("iosRef")]
    public string? IosRef { get; set; }
}

/// <summary>Gives the packs of the backend's configuration.</summary>
public interface IContentPacksConfigurationResolver
{
    List<CollectionScreenContentPackData>? CollectionScreenPacksConfig { get; }
}
