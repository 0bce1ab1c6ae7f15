using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>The canvases that come with the game: the key of a template for each tutorial id.</summary>
public sealed record TutorialAssetMap(Dictionary<string, string> AssetIdMap)
{
    /// <summary>A template in this folder is the canvas of the id that it is named by.</summary>
    public const string Folder = "Tutorials/Lobby/";

    public static TutorialAssetMap OfTemplates() =>
        new(Templates.Keys.Where(key => key.StartsWith(Folder, StringComparison.Ordinal)).ToDictionary(key => key[Folder.Length..]));
}

/// <summary>Finds the built-in canvas of a tutorial.</summary>
public sealed class TutorialAssetMapService(TutorialAssetMap map) : IService
{
    public TutorialAssetMap TutorialAssetMap => map;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync() => Task.CompletedTask;

    public string? GetTutorialCanvasRef(string key) => map.AssetIdMap.GetValueOrDefault(key);
}
