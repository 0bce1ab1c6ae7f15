using Newtonsoft.Json;

namespace Oravine.Game.LiveOps;

/// <summary>Which kind of streak quest runs.</summary>
public sealed class RootFieldsFeatureTogglesImprovedCalendricGae
{
    [JsonProperty("gaeKind")]
    public GaeKind GaeKind { get; set; }
}
