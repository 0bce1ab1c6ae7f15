using System.Text;

namespace Oravine.Engine.Storage;

/// <summary>Preferences in one JSON file, read when first used and written with the other files of a frame.</summary>
public sealed class Preferences : IPreferences
{
    private static Preferences? _current;

    private readonly Folders _folders;
    private readonly string _path;
    private readonly FrameFiles _files = FrameFiles.Current;
    private readonly Dictionary<string, object> _values;
    private bool _isFlushed;
    private bool _changed;

    public Preferences(Folders folders)
    {
        _folders = folders;
        _path = Path.Combine(folders.Persistent, "preferences.json");
        _values = (_files.ReadUnwritten(_path) is { } unwritten ? Parse(unwritten) : AtomicFile.Read(_path, Parse)) ?? [];
    }

    /// <summary>The running program's preferences.</summary>
    public static IPreferences Current =>
        _current?._folders == Folders.Current ? _current : _current = new Preferences(Folders.Current);

    /// <summary>Writes what has changed and blocks until it is on the disk; for the moment before the program's end.</summary>
    public static void SaveBeforeEnd() => FrameFiles.SaveBeforeEnd();

    /// <summary>Puts the values among the files of the frame that ends.</summary>
    internal static void Save(bool onlyFlushed)
    {
        if (_current is { } preferences && (preferences._isFlushed || !onlyFlushed))
            preferences.Save();
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetText(string key, string fallback = "") =>
        _values.GetValueOrDefault(key) is string text ? text : fallback;

    public int GetInt(string key, int fallback = 0) =>
        _values.GetValueOrDefault(key) is long and >= int.MinValue and <= int.MaxValue and var value ? (int)(long)value : fallback;

    public long GetLong(string key, long fallback = 0) =>
        _values.GetValueOrDefault(key) is long value ? value : fallback;

    public float GetFloat(string key, float fallback = 0) => _values.GetValueOrDefault(key) switch
    {
        double value => (float)value,
        long value => value,
        _ => fallback,
    };

    public bool GetBool(string key, bool fallback = false) => GetLong(key, fallback ? 1 : 0) != 0;

    public void Set(string key, string value) => Put(key, value);

    public void Set(string key, int value) => Put(key, (long)value);

    public void Set(string key, long value) => Put(key, value);

    public void Set(string key, float value) => Put(key, (double)value);

    public void Set(string key, bool value) => Put(key, value ? 1L : 0L);

    public void Delete(string key) => _changed |= _values.Remove(key);

    public void DeleteAll()
    {
        _changed |= _values.Count > 0;
        _values.Clear();
    }

    public void Flush() => _isFlushed = true;

    public Task<bool> WhenWritten() => _files.WhenWritten();

    private static Dictionary<string, object> Parse(byte[] content) =>
        Json.Read<Dictionary<string, object>>(Encoding.UTF8.GetString(content)) ?? throw new InvalidDataException("it is empty");

    private void Put(string key, object value)
    {
        if (value.Equals(_values.GetValueOrDefault(key)))
            return;

        _values[key] = value;
        _changed = true;
    }

    private void Save()
    {
        _isFlushed = false;
        if (!_changed)
            return;

        _changed = false;
        KeyValuePair<string, object>[] values = [.. _values];
        _files.Replace(_path, () => Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object>(values))), Write);
    }

    private Task Write(byte[] content)
    {
        AtomicFile.Write(_path, content);
        return Task.CompletedTask;
    }
}
