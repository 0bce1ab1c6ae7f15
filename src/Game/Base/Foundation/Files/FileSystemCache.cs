using System.Diagnostics.CodeAnalysis;
using System.Text;
using Newtonsoft.Json;

namespace Oravine.Game.Base.Foundation;

/// <summary>Objects that were fetched once, kept as JSON for later runs. What cannot be used reads as nothing.</summary>
public interface IFileSystemCache
{
    bool IsCached(string? fileName);

    void CacheObjectData(string fileName, object obj);

    T? LoadObject<T>(string fileName);
}

public sealed class FileSystemCache : IFileSystemCache
{
    private const string CacheFolderName = "FileSystemCache";

    private readonly string _cachePath = Path.Combine(Folders.Current.Persistent, CacheFolderName);

    public bool IsCached(string? fileName) => IsPlain(fileName) && File.Exists(PathOf(fileName));

    public void CacheObjectData(string fileName, object obj)
    {
        try
        {
            AtomicFile.Write(PathOf(fileName), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(obj)), keepsLast: false);
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Failed cache file to disk {fileName}, error: {e}", ErrorTags.Storage);
        }
    }

    public T? LoadObject<T>(string fileName)
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(File.ReadAllText(PathOf(fileName)));
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Failed load object {fileName}, error: {e}", ErrorTags.Storage);
            return default;
        }
    }

    // Names come from the backend, too, and must not lead out of the folder.
    private static bool IsPlain([NotNullWhen(true)] string? fileName) =>
        !string.IsNullOrEmpty(fileName) && Path.GetFileName(fileName) == fileName && fileName is not ("." or "..");

    private string PathOf(string fileName) => IsPlain(fileName)
        ? Path.Combine(_cachePath, fileName)
        : throw new ArgumentException($"'{fileName}' is no plain file name", nameof(fileName));
}
