namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>Says which template draws which chapter on the world map.</summary>
public sealed class WorldMapChapterConfiguration
{
    /// <summary>The configuration counts only when this is set.</summary>
    public string? FallbackChapterMap { get; init; }

    /// <summary>Names of templates by the asset keys or the ids of chapters.</summary>
    public Dictionary<string, string> ChapterMaps { get; init; } = [];
}
