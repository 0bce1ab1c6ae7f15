using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Keeps objects for the commands that refer to them by a key.</summary>
public interface ISceneObjectSaver
{
    void Save(string key, object saved);

    object? Restore(string key);

    void RemoveStoredObjectByKey(string key);

    /// <summary>The object from which paths are followed.</summary>
    SceneObject Root { get; }
}

/// <summary>An entry of a scenario's object table.</summary>
public sealed record SavedObjectEntry(string Key)
{
    public object? SavedObject { get; set; }
}

public interface IProxyObjectSaver
{
    void Save(ISceneObjectSaver saver);

    void Restore(ISceneObjectSaver saver);

    void ReleaseResources(ISceneObjectSaver saver);
}

/// <summary>
/// A command's reference to an object of the scene. Stored commands know it by a key of the scenario's table; a
/// command written in code takes the object itself, or its path below the scenario's own object.
/// </summary>
[JsonConverter(typeof(ProxyObjectSaverConverter))]
public sealed class ProxyObjectSaver<T>(string guid) : IProxyObjectSaver where T : class
{
    private string? _path;
    private bool _isGiven;

    public ProxyObjectSaver() : this(System.Guid.NewGuid().ToString()) { }

    public string Guid => guid;

    public T? Value { get; private set; }

    public static implicit operator ProxyObjectSaver<T>(T? value) => new() { Value = value, _isGiven = true };

    public static implicit operator ProxyObjectSaver<T>(string path) => new() { _path = path, _isGiven = true };

    public void Save(ISceneObjectSaver saver)
    {
        if (Value != null)
            saver.Save(guid, Value);
    }

    public void Restore(ISceneObjectSaver saver)
    {
        if (!_isGiven)
            Value = saver.Restore(guid) as T;
        else if (_path != null)
            Value = (_path.Length == 0 ? saver.Root : saver.Root.Find(_path))?.Get<T>();
    }

    public void ReleaseResources(ISceneObjectSaver saver) => saver.RemoveStoredObjectByKey(guid);
}

/// <summary>A reference is stored as an object with its key alone.</summary>
internal sealed class ProxyObjectSaverConverter : JsonConverter
{
    public override bool CanConvert(Type type) => typeof(IProxyObjectSaver).IsAssignableFrom(type);

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) =>
        JToken.Load(reader) is JObject stored && stored.Value<string>("guid") is { } guid
            ? Activator.CreateInstance(type, guid)
            : Activator.CreateInstance(type);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        new JObject { ["$type"] = "ProxyObjectSaver", ["guid"] = ((dynamic)value!).Guid }.WriteTo(writer);
}
