using System.Text.Json;

namespace Oravine.Backend.Storage;

/// <summary>What one area remembers: a JSON file, read at the start and written whole after each change.</summary>
internal sealed class Document<T> where T : class, new()
{
    private readonly string _path;
    private readonly Lock _gate = new();
    private readonly T _data;

    public Document(string folder, string name)
    {
        _path = Path.Combine(folder, $"{name}.json");
        _data = Load();
    }

    /// <summary>One at a time; the change is on the disk when this returns.</summary>
    public TResult Change<TResult>(Func<T, TResult> change)
    {
        lock (_gate)
        {
            var result = change(_data);
            PrivateFile.Write(_path, JsonSerializer.SerializeToUtf8Bytes(_data));
            return result;
        }
    }

    public TResult Read<TResult>(Func<T, TResult> read)
    {
        lock (_gate)
            return read(_data);
    }

    // A damaged file is set aside: its player starts over, but the server starts.
    private T Load()
    {
        if (!File.Exists(_path))
            return new T();

        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(_path)) ?? new T();
        }
        catch (JsonException)
        {
            File.Move(_path, _path + ".damaged", overwrite: true);
            return new T();
        }
    }
}
