using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration;

public sealed class StickyConfigurationDataModel : DataModel
{
    [JsonProperty("level"), RemoteDataIgnore] public int Level;
    [JsonProperty("activatedSections")] public ActivatedSections ActivatedSections = new();
}

public sealed class ActivatedSections
{
    [JsonProperty("improvedGae")] public StickyEvent ImprovedGae = new();
    [JsonProperty("calendricFortunePathEvents")] public StickyEvent CalendricFortunePathEvents = new();
}

/// <summary>An event by its id; empty while none runs.</summary>
public sealed class StickyEvent
{
    [JsonProperty("id")] public string Id = "";
}

/// <summary>The events that keep the rules with which they began for this player.</summary>
public sealed class StickyConfigurationData : CloudSavedData<StickyConfigurationDataModel, StickyConfigurationData>;
