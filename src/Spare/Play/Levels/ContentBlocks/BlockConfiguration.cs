using Oravine.Game.LiveOps;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>A block that is no pack, with a look of its own.</summary>
public sealed record SpecialBlockData(string Id, string BlockNameKey, string RemoteAssetPath);

/// <summary>The theme that the backend gives the blocks.</summary>
public sealed record ContentBlocksRemoteData(LiveOpThemeData? Theme);

/// <summary>A block whose look ships with the game.</summary>
/// <param name="Theme">Its picture.</param>
/// <param name="Background">The key of its background's template.</param>
public sealed record BlockConfiguration(string Id, string BlockNameKey, string Theme, string ThemeAssetName, string Background, List<string> Items);
