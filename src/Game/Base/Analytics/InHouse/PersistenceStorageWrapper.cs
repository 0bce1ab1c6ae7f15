using System.Text;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>Texts by key that outlive the program. Any thread may use it.</summary>
public interface IKeyValueStorage
{
    void GetValue(string key, out string result, string defaultValue);

    /// <param name="save">Whether it goes to the disk at once, and not only with the next save.</param>
    void SetValue(string key, string value, bool save);

    void Save();
}

/// <summary>Keeps each text in a file of its own in the folder "analytics".</summary>
public sealed class PersistenceStorageWrapper : IKeyValueStorage
{
    // A game that starts over may find the former one still writing.
    private static readonly Lock Gate = new();

    private readonly string _storagePath = Path.Combine(Folders.Current.Persistent, "analytics");
    private readonly Dictionary<string, string> _dirtyItems = [];

    /// <summary>A file that is missing, empty or unreadable gives the default.</summary>
    public void GetValue(string key, out string result, string defaultValue)
    {
        lock (Gate)
            result = _dirtyItems.GetValueOrDefault(key) ?? Read(PathOf(key)) ?? defaultValue;
    }

    public void SetValue(string key, string value, bool save)
    {
        lock (Gate)
            _dirtyItems[key] = value;
        if (save)
            Save();
    }

    /// <summary>What the disk refuses is written with the next save.</summary>
    public void Save()
    {
        try
        {
            lock (Gate)
            {
                foreach (var (key, value) in _dirtyItems)
                    AtomicFile.Write(PathOf(key), Encoding.UTF8.GetBytes(value), keepsLast: false);
                _dirtyItems.Clear();
            }
        }
        catch (IOException e)
        {
            if (!e.Message.Contains("Disk full") && !e.Message.Contains("No space left"))
                Log.Error($"[ThreadPoolSafeWrapper] We got an IOException while attempting safe flush and it was: {e.Message}");
        }
    }

    private static string? Read(string path)
    {
        try
        {
            return File.Exists(path) && File.ReadAllText(path) is { Length: > 0 } text ? text : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private string PathOf(string key) => Path.Combine(_storagePath, key.Replace(':', '_'));
}
