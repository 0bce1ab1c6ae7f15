/*
 * Keeps metadata values as raw JSON tokens, so a reader must convert them and expect null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Play.Boosters;

/// <summary>Free-form settings of one booster.</summary>
public sealed class GenericBoosterConfig
{
    [JsonProperty("metadata")]
    public Dictionary<string, JToken?>? Metadata { get; set; }
}
