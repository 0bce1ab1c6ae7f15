using System.Text.RegularExpressions;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Sources;

/// <summary>The ids of the boards that were loaded and sound at least once.</summary>
public sealed class DownloadedLevelIdsData
{
    public List<int> LevelIds { get; set; } = [];
}

/// <summary>For files that can be fetched again.</summary>
public sealed class DisabledBackupConfiguration : IBackupConfiguration
{
    public Task<int> GetMaxBackupCountAsync() => Task.FromResult(0);
}

/// <summary>Keeps the texts of boards on the device, and asks the source for those that it doesn't have.</summary>
public sealed partial class LevelDataService(IFileSystem fileSystem, ILogger logger)
{
    private const string LevelsDirectory = "Levels";
    private const TargetDirectory FileSystemDirectory = TargetDirectory.PersistentDataPath;

    private ILevelFileSource? _levelFileSource;

    [GeneratedRegex(@"Level_(\d+)")]
    private static partial Regex CachedLevelFilePattern { get; }

    private ILevelFileSource Source => _levelFileSource ?? throw new InvalidOperationException("The start has not chosen the source of boards yet");

    public static string GetLevelPath(string assetName) => Path.Combine(LevelsDirectory, $"{assetName}.json");

    public void SetLevelFileSource(ILevelFileSource source) => _levelFileSource = source;

    /// <summary>The board's path in the source that is in use.</summary>
    public string? GetLevelAssetPath(int index) => _levelFileSource?.GetLevelAssetPath(index);

    /// <summary>Null when neither the cache nor the source has the board.</summary>
    public async Task<string?> LoadLevel(int index, bool useCache)
    {
        var path = Source.GetLevelAssetPath(index);
        var file = FileOf(path);
        var cached = useCache ? await ReadStored(path) : null;

        // A fetched board gets a new name when it changes. A built-in one keeps its name, so it is compared.
        if (cached != null && Source is not LevelBuildInSource)
            return cached;

        var text = await GetLevelFromSource(index) ?? cached;
        if (text != cached && file != null && !await fileSystem.SaveTextFileAsync(file, FileSystemDirectory, text!) && Writes.IsRefusalNews())
            logger.Error("Cannot save file json to cache");
        return text;
    }

    /// <summary>The board of a path that the source has named, maybe long ago. Null when it isn't on the device.</summary>
    public async Task<string?> ReadStored(string? path) => FileOf(path) is { } file ? await fileSystem.LoadTextFileAsync(file, FileSystemDirectory) : null;

    public List<int> GetAllCachedLevelIds()
    {
        List<int> ids = [];
        try
        {
            foreach (var file in CachedFiles("*.json"))
            {
                if (int.TryParse(CachedLevelFilePattern.Match(Path.GetFileNameWithoutExtension(file)).Groups[1].Value, out var id))
                    ids.Add(id);
            }
        }
        catch (Exception e)
        {
            logger.Error($"Cannot get cached level IDs.\n{e.Message}");
        }

        return ids;
    }

    public void ClearCache()
    {
        try
        {
            foreach (var file in CachedFiles("*"))
                fileSystem.DeleteFile(Path.Combine(LevelsDirectory, Path.GetFileName(file)), FileSystemDirectory);
        }
        catch (Exception e)
        {
            logger.Error($"Cannot unload levels cache.\n{e.Message}");
        }
    }

    // Only the last name of the backend's path is used, so it can't lead out of the folder.
    private static string? FileOf(string? path) => Path.GetFileNameWithoutExtension(path) is { Length: > 0 } assetName ? GetLevelPath(assetName) : null;

    private string[] CachedFiles(string pattern)
    {
        var folder = fileSystem.GetFullPath(LevelsDirectory, FileSystemDirectory);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, pattern) : [];
    }

    private async Task<string?> GetLevelFromSource(int index)
    {
        try
        {
            return await Source.GetLevel(index);
        }
        catch (Exception e)
        {
            logger.Error($"Cannot get level: {index} json from source: {Source.GetType().Name}.\n{e.Message}{e.StackTrace}");
            return null;
        }
    }
}
