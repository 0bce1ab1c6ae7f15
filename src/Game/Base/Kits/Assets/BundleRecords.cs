using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// Reads settings and records of items out of bundles. A member that is a sprite or a template, or a list of them, is written
/// as the name of a picture or a look beside the record, and these stay loaded until the record is given back.
/// </summary>
/// <param name="loadPart">Loads a sprite or a template.</param>
internal sealed class BundleRecords(Func<Type, RemoteAsset, Task<object>> loadPart, Func<object, bool> releasePart)
{
    private static readonly Type[] PartTypes = [typeof(Sprite), typeof(SceneTemplate)];

    private readonly Dictionary<object, List<object>> _held = new(ReferenceEqualityComparer.Instance);

    public async Task<T> Load<T>(string json, RemoteAsset asset) where T : class
    {
        if (PartsOf(typeof(T), json) is not { Count: > 0 } parts)
            return SettingsFile.Read<T>(json, $"{asset}");

        var loaded = new Dictionary<(Type, string), object>();
        try
        {
            foreach (var (type, name) in parts)
                loaded[(type, name)] = await loadPart(type, asset with { AssetKey = name });
            var record = SettingsFile.Read<T>(json, $"{asset}", new PartNames(loaded));
            _held[record] = [.. loaded.Values];
            return record;
        }
        catch
        {
            foreach (var part in loaded.Values)
                releasePart(part);
            throw;
        }
    }

    /// <summary>False when it did not come from here with parts.</summary>
    public bool Release(object record)
    {
        if (!_held.Remove(record, out var parts))
            return false;
        parts.ForEach(part => releasePart(part));
        return true;
    }

    private static HashSet<(Type, string)> PartsOf(Type type, string json)
    {
        var members =
            from member in type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            let part = Array.Find(PartTypes, part => member.PropertyType == part || member.PropertyType == typeof(IReadOnlyList<>).MakeGenericType(part))
            where part != null
            select (member.Name, Part: part);
        var list = members.ToList();
        if (list.Count == 0 || JToken.Parse(json) is not JObject written)
            return [];
        return
        [
            .. from member in list
               let value = written.GetValue(member.Name, StringComparison.OrdinalIgnoreCase)
               from name in value is JArray several ? several.Select(one => (string?)one) : [(string?)value]
               where name != null
               select (member.Part, name),
        ];
    }

    private sealed class PartNames(Dictionary<(Type, string), object> loaded) : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type objectType) => PartTypes.Contains(objectType);

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
            reader.Value is string name ? loaded[(objectType, name)] : null;

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
