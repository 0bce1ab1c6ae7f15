using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>One configuration of a board element: a name and the settings that belong to it.</summary>
public sealed class ComponentData
{
    [JsonProperty("name")]
    public string Name { get; set; } = "";

    /// <summary>Everything but the name: values as read from JSON, or plain values when made in code.</summary>
    [JsonExtensionData]
    public Dictionary<string, object?> Properties { get; set; } = [];

    /// <summary>Reads one setting; a missing one, or one of the wrong kind, gives the default.</summary>
    public T GetProperty<T>(string key, T defaultValue)
    {
        if (!Properties.TryGetValue(key, out var value) || value == null)
            return defaultValue;
        if (value is T typed)
            return typed;
        try
        {
            return JToken.FromObject(value).ToObject<T>() ?? defaultValue;
        }
        catch (Exception)
        {
            return defaultValue;
        }
    }

    public ComponentData Clone() => new() { Name = Name, Properties = new Dictionary<string, object?>(Properties) };
}
