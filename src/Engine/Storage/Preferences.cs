using System.Text;
using Oravine.Engine.Time;

namespace Oravine.Engine.Storage;

/// <summary>
/// Preferences in one JSON file, read when first used and written by one background writer. What a frame changes is
/// written together: whoever kills the program between a price and its goods finds both or neither.
/// </summary>
public sealed class Preferences : IPreferences
{
    private static Preferences? _current;

    private readonly Folders _folders;
    private readonly string _path;
    private readonly Dictionary<string, object> _values;
    private readonly Lock _gate = new();
    private KeyValuePair<string, object>[]? _waiting;
    private Task _writing = Task.CompletedTask;
    private bool _writerRuns;
    private bool _isFlushed;
    private bool _changed;
    private volatile bool _failed;

    public Preferences(Folders folders)
    {
        _folders = folders;
        _path = Path.Combine(folders.Persistent, "preferences.json");
        _values = AtomicFile.Read(_path, Parse) ?? [];
    }

    /// <summary>The running program's preferences.</summary>
    public static IPreferences Current =>
        _current?._folders == Folders.Current ? _current : _current = new Preferences(Folders.Current);

    private Task Writing
    {
        get
        {
            lock (_gate)
                return _writing;
        }
    }

    /// <summary>Writes what has changed and blocks until it is on the disk; for the moment before the program's end.</summary>
    public static void SaveBeforeEnd()
    {
        if (_current is not { } preferences)
            return;
        preferences.Write();
        preferences.Writing.Wait();
    }

    /// <summary>The frame is over, and so are the changes that belong together.</summary>
    internal static void EndFrame()
    {
        if (_current is { _isFlushed: true } preferences)
            preferences.Write();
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

    public async Task<bool> WhenWritten()
    {
        while (_isFlushed)
            await Wait.EndOfFrame();
        await Writing;
        return !_failed;
    }

    private static Dictionary<string, object> Parse(byte[] content) =>
        Json.Read<Dictionary<string, object>>(Encoding.UTF8.GetString(content)) ?? throw new InvalidDataException("it is empty");

    private void Put(string key, object value)
    {
        if (value.Equals(_values.GetValueOrDefault(key)))
            return;

        _values[key] = value;
        _changed = true;
    }

    private void Write()
    {
        _isFlushed = false;
        if (!_changed && !_failed)
            return;

        _changed = false;
        _failed = false;
        lock (_gate)
        {
            _waiting = [.. _values];
            if (_writerRuns)
                return;

            _writerRuns = true;
            _writing = Task.Run(WriteWaiting);
        }
    }

    // What was flushed several times meanwhile is written once, as it was last.
    private void WriteWaiting()
    {
        while (true)
        {
            KeyValuePair<string, object>[] values;
            lock (_gate)
            {
                if (_waiting == null)
                {
                    _writerRuns = false;
                    return;
                }

                values = _waiting;
                _waiting = null;
            }

            try
            {
                AtomicFile.Write(_path, Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object>(values))));
            }
            catch (Exception e)
            {
                _failed = true;
                Writes.NoteFailure();
                if (Writes.IsRefusalNews())
                    Log.Exception(e, "Storage");
            }
        }
    }
}
