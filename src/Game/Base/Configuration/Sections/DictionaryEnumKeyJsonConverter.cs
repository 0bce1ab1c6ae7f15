/*
 * Reads the map with plain text keys first and converts the keys one by one, because a direct read
 * would fail as a whole at the first unknown key. Bad and repeated keys are logged and reading
 * goes on.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>Reads a map whose keys name members of an enumeration; a key that names none costs only its own entry.</summary>
public sealed class DictionaryEnumKeyJsonConverter<TKey, TValue> : JsonConverter<Dictionary<TKey, TValue>> where TKey : struct, Enum
{
    private const string LogTag = "JsonConvert";

    /// <summary>
    /// With false the serializer writes such maps in its usual way and doesn't call WriteJson.
    /// </summary>
    public override bool CanWrite => false;

    public override Dictionary<TKey, TValue>? ReadJson(
        JsonReader reader, Type objectType, Dictionary<TKey, TValue>? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        // A JSON null stays null instead of becoming an empty map.
        if (serializer.Deserialize<Dictionary<string, TValue>>(reader) is not { } byText)
            return null;

        var result = new Dictionary<TKey, TValue>();
        foreach (var (text, value) in byText)
        {
            // TryParse alone accepts any number, so "99" would pass as a member that doesn't
            // exist; IsDefined rejects it.
            if (!Enum.TryParse<TKey>(text, ignoreCase: true, out var key) || !Enum.IsDefined(key))
            {
                CoreLogger.LogError($"Can not convert key {text}, it does not exists in the {typeof(TKey).Name}, ignoring it.", LogTag);
                continue;
            }

            // Texts that differ only in case, such as "hard" and "Hard", meet in one key here, and
            // the later one wins.
            if (result.TryGetValue(key, out var old))
            {
                CoreLogger.LogError(
                    $"Found duplicate entry for key {key}, overwriting the value. Old Value: {Json.Write(old)}. New Value: {Json.Write(value)}", LogTag);
            }

            result[key] = value;
        }

        return result;
    }

    public override void WriteJson(JsonWriter writer, Dictionary<TKey, TValue>? value, JsonSerializer serializer) =>
        throw new NotSupportedException("This converter can only be used for deserialization.");
}
