/*
 * Adds the booster settings to the game's configuration: one model marked as a remote document and
 * four tables read from JSON, each null until it is supplied.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public BoosterConfigModel? BoosterConfigModel { get; set; }

    [JsonProperty("preBoostersPlacements")]
    public Dictionary<string, PreBoosterPlacement>? PreBoosterPlacementData { get; set; }

    [JsonProperty("superBooster")]
    public Dictionary<string, SuperBoosterConfigData>? SuperBoosterConfigDataByName { get; set; }

    /// <summary>
    /// Newtonsoft turns the JSON keys into BoosterType values, so each key must name one.
    /// </summary>
    [JsonProperty("boostersConfig")]
    public Dictionary<BoosterType, GenericBoosterConfig>? BoostersConfig { get; set; }

    [JsonProperty("preBoostersConfig")]
    public Dictionary<PreBoosterKind, GenericPreBoosterConfig>? PreBoostersConfig { get; set; }
}
