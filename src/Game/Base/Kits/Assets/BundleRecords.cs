using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// Reads settings and records of items out of bundles. A member that is a sprite or a template, or a list of them, is written
/// as the name of a picture or a look beside the record. Such a record is shared, and its parts stay loaded until all who asked
/// for it have given it back.
/// </summary>
internal sealed class BundleRecords
{
    private static readonly Type[] PartTypes = [typeof(Sprite), typeof(SceneTemplate)];

    private readonly Dictionary<Type, Func<RemoteAsset, Task<object>>> _readers = [];
    private readonly Dictionary<object, List<object>> _parts = new(ReferenceEqualityComparer.Instance);
    private readonly Func<RemoteAsset, Task<string>> _readText;
    private readonly Func<Type, RemoteAsset, Task<object>> _loadPart;
    private readonly Func<object, bool> _releasePart;
    private readonly SharedLoads<(Type Type, RemoteAsset Asset), object> _shared;

    public BundleRecords(Func<RemoteAsset, Task<string>> readText, Func<Type, RemoteAsset, Task<object>> loadPart, Func<object, bool> releasePart)
    {
        (_readText, _loadPart, _releasePart) = (readText, loadPart, releasePart);
        _shared = new(key => _readers[key.Type](key.Asset), (_, record) => Free(record));
    }

    public async Task<T> Load<T>(RemoteAsset asset) where T : class
    {
        if (!MembersOf(typeof(T)).Any())
            return SettingsFile.Read<T>(await _readText(asset), $"{asset}");
        _readers.TryAdd(typeof(T), async wanted => await LoadWithParts<T>(wanted));
        return (T)await _shared.Get((typeof(T), asset));
    }

    /// <summary>False when it did not come from here with parts.</summary>
    public bool Release(object record) => _shared.Release(record);

    private async Task<T> LoadWithParts<T>(RemoteAsset asset) where T : class
    {
        var json = await _readText(asset);
        var loads = PartsOf(typeof(T), json).ToDictionary(part => part, part => _loadPart(part.Type, asset with { AssetKey = part.Name }));
        try
        {
            await Task.WhenAll(loads.Values);
            var record = SettingsFile.Read<T>(json, $"{asset}", new PartNames(loads.ToDictionary(load => load.Key, load => load.Value.Result)));
            _parts[record] = [.. loads.Values.Select(load => load.Result)];
            return record;
        }
        catch
        {
            foreach (var load in loads.Values.Where(load => load.IsCompletedSuccessfully))
                _releasePart(load.Result);
            throw;
        }
    }

    private void Free(object record)
    {
        if (_parts.Remove(record, out var parts))
            parts.ForEach(part => _releasePart(part));
    }

    private static IEnumerable<(string Name, Type Part)> MembersOf(Type type) =>
        from member in type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
        let part = Array.Find(PartTypes, part => member.PropertyType == part || member.PropertyType == typeof(IReadOnlyList<>).MakeGenericType(part))
        where part != null
        select (member.Name, part);

    private static HashSet<(Type Type, string Name)> PartsOf(Type type, string json) => JToken.Parse(json) is not JObject written ? [] :
    [
        .. from member in MembersOf(type)
           let value = written.GetValue(member.Name, StringComparison.OrdinalIgnoreCase)
           from name in value is JArray several ? several.Select(one => (string?)one) : [(string?)value]
           where name != null
           select (member.Part, name),
    ];

    private sealed class PartNames(Dictionary<(Type Type, string Name), object> loaded) : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type objectType) => PartTypes.Contains(objectType);

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
            reader.Value is string name ? loaded[(objectType, name)] : null;

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
