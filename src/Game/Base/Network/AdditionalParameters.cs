using System.Globalization;
using Newtonsoft.Json;

namespace Oravine.Game.Base.Network;

/// <summary>Free parameters that come with a level. Looking one up never fails.</summary>
public sealed class AdditionalParameters
{
    [JsonExtensionData]
    public Dictionary<string, object?> Values { get; init; } = [];

    public bool HasParameter(string key) => Values.ContainsKey(key);

    public string? GetString(string key, string? defaultValue)
        => Convert.ToString(Values.GetValueOrDefault(key), CultureInfo.InvariantCulture) is { Length: > 0 } text ? text : defaultValue;

    public int GetInt(string key, int defaultValue)
        => int.TryParse(GetString(key, null), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public float GetFloat(string key, float defaultValue)
        => float.TryParse(GetString(key, null), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public bool GetBool(string key, bool defaultValue) => bool.TryParse(GetString(key, null), out var value) ? value : defaultValue;
}
