using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sections;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>When the tutorials inside levels open.</summary>
public sealed class RootFieldsTutorials
{
    [JsonProperty("boosterTutorials"), JsonConverter(typeof(DictionaryEnumKeyJsonConverter<BoosterType, BoosterTutorialData>))]
    public Dictionary<BoosterType, BoosterTutorialData>? BoosterTutorialDataByType { get; set; }

    [JsonProperty("ftueTutorials")]
    public Dictionary<string, InLevelTutorialData>? InLevelTutorialDataByFeatureToggleName { get; set; }
}

/// <summary>The trigger of one booster's tutorial.</summary>
public sealed class BoosterTutorialData
{
    [JsonProperty("localization_key")]
    public string? LocalizationKey { get; set; }

    [JsonProperty("split_index")]
    public int SplitIndex { get; set; }

    [JsonProperty("trigger_tile_count")]
    public int TriggerTileCount { get; set; }

    [JsonProperty("additional_parameters")]
    public Dictionary<string, int>? AdditionalParameters { get; set; }
}

/// <summary>The trigger of a tutorial in one level.</summary>
public sealed class InLevelTutorialData
{
    /// <summary>Counted from 1.</summary>
    [JsonProperty("level_index")]
    public int LevelIndex { get; set; }

    /// <summary>The board within the level, counted from 1.</summary>
    [JsonProperty("split_index")]
    public int SplitIndex { get; set; }

    /// <summary>0 for the start of the level.</summary>
    [JsonProperty("trigger_tile_count")]
    public int TriggerTileCount { get; set; }

    [JsonProperty("assetRef")]
    public string? AssetRef { get; set; }
}

/// <summary>How often a pre-booster's tutorial is shown.</summary>
public sealed class PreBoosterTutorialData
{
    [JsonProperty("showCount")]
    public int ShowCount { get; set; }

    [JsonProperty("asset_Ref")]
    public string? AssetRef { get; set; }
}
