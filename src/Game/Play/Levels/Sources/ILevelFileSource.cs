namespace Oravine.Game.Play.Levels.Sources;

/// <summary>Where the text of a board comes from when the cache doesn't have it.</summary>
public interface ILevelFileSource
{
    /// <summary>The board's JSON; null when it can't be had.</summary>
    Task<string?> GetLevel(int index);

    /// <summary>Null when the source knows no such board.</summary>
    string? GetLevelAssetPath(int index);
}
