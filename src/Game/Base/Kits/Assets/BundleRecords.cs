using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// Reads settings and records of items out of bundles. A member that is a sprite is written as the name of a picture beside
/// the record, and the picture stays loaded until the record is given back.
/// </summary>
internal sealed class BundleRecords(SharedLoads<RemoteAsset, Sprite> sprites)
{
    private readonly Dictionary<object, List<Sprite>> _held = new(ReferenceEqualityComparer.Instance);

    public async Task<T> Load<T>(string json, RemoteAsset asset) where T : class
    {
        if (PicturesOf(typeof(T), json) is not { Count: > 0 } names)
            return SettingsFile.Read<T>(json, $"{asset}");

        var loaded = new Dictionary<string, Sprite>();
        try
        {
            foreach (var name in names)
                loaded[name] = await sprites.Get(asset with { AssetKey = name });
            var record = SettingsFile.Read<T>(json, $"{asset}", new SpriteNames(loaded));
            _held[record] = [.. loaded.Values];
            return record;
        }
        catch
        {
            foreach (var sprite in loaded.Values)
                sprites.Release(sprite);
            throw;
        }
    }

    /// <summary>False when it did not come from here with pictures.</summary>
    public bool Release(object record)
    {
        if (!_held.Remove(record, out var pictures))
            return false;
        pictures.ForEach(picture => sprites.Release(picture));
        return true;
    }

    private static HashSet<string> PicturesOf(Type type, string json)
    {
        var members = type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(member => member.PropertyType == typeof(Sprite)).ToList();
        return members.Count > 0 && JToken.Parse(json) is JObject written
            ? [.. members.Select(member => (string?)written.GetValue(member.Name, StringComparison.OrdinalIgnoreCase)).OfType<string>()]
            : [];
    }

    private sealed class SpriteNames(Dictionary<string, Sprite> loaded) : JsonConverter<Sprite>
    {
        public override bool CanWrite => false;

        public override Sprite? ReadJson(JsonReader reader, Type type, Sprite? existing, bool hasExisting, JsonSerializer serializer) =>
            reader.Value is string name ? loaded[name] : null;

        public override void WriteJson(JsonWriter writer, Sprite? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
