using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Data;

/// <summary>
/// What a scripted game keeps for the player: JSON values by their keys, stored as one text. A change is stored first
/// and only then becomes true, so one that is refused leaves everything as it was.
/// </summary>
public sealed class DynamicMiniGameDataMap
{
    public const int MaxSerializedLength = 0x80000;

    private const int MaxDepth = 64;

    private readonly Action<string> _save;
    private Dictionary<string, JToken> _data = [];

    /// <param name="json">What was stored; nothing for a new game.</param>
    /// <param name="save">Stores the whole map.</param>
    public DynamicMiniGameDataMap(string? json, Action<string> save)
    {
        ArgumentNullException.ThrowIfNull(save);
        _save = save;
        if (string.IsNullOrEmpty(json))
            return;
        if (ParseValue(json) is not JObject stored)
            throw new ArgumentException("DynamicMiniGame saved state must be a JSON object.");
        foreach (var property in stored.Properties())
            _data[property.Name] = property.Value;
    }

    public bool Has(string? key) => key != null && _data.ContainsKey(key);

    /// <summary>The value as JSON; null when there is none.</summary>
    public string? Read(string? key) => key == null ? null : _data.GetValueOrDefault(key)?.ToString(Formatting.None);

    /// <summary>A copy of the value; null when there is none.</summary>
    public JToken? ReadValue(string key) => _data.GetValueOrDefault(key)?.DeepClone();

    public void Write(string? key, string? json)
    {
        ArgumentNullException.ThrowIfNull(key);
        var value = ParseValue(json);
        Commit(new(_data) { [key] = value });
    }

    public void Remove(string? key)
    {
        if (!Has(key))
            return;
        var changed = new Dictionary<string, JToken>(_data);
        changed.Remove(key!);
        Commit(changed);
    }

    /// <summary>All in one step. A key that is both removed and written ends up written.</summary>
    public void Apply(JObject? writes, JArray? removals)
    {
        var changed = new Dictionary<string, JToken>(_data);
        foreach (var key in removals ?? [])
            changed.Remove(key.Type == JTokenType.String ? (string)key! : throw new ArgumentException("Removed keys must be strings."));
        foreach (var property in writes?.Properties() ?? [])
            changed[property.Name] = ParseValue(property.Value.ToString(Formatting.None));
        Commit(changed);
    }

    private void Commit(Dictionary<string, JToken> changed)
    {
        var text = new JObject(changed.Select(entry => new JProperty(entry.Key, entry.Value))).ToString(Formatting.None);
        if (text.Length > MaxSerializedLength)
            throw new ArgumentException("DynamicMiniGame data exceeds its size limit.");
        _save(text);
        _data = changed;
    }

    private static JToken ParseValue(string? json)
    {
        if (json == null || json.Length > MaxSerializedLength)
            throw new ArgumentException("Invalid DynamicMiniGame data size.");
        var value = StrictJson.Read(json, MaxDepth, "Unexpected trailing JSON data.");
        Validate(value);
        return value;
    }

    private static void Validate(JToken value)
    {
        switch (value.Type)
        {
            case JTokenType.Object or JTokenType.Array or JTokenType.Property:
                foreach (var child in value.Children())
                    Validate(child);
                break;
            case JTokenType.Float when !double.IsFinite((double)value):
                throw new ArgumentException("DynamicMiniGame state numbers must be finite.");
            case not (JTokenType.String or JTokenType.Integer or JTokenType.Float or JTokenType.Boolean or JTokenType.Null):
                throw new ArgumentException("DynamicMiniGame state accepts only JSON values.");
        }
    }
}
