using Newtonsoft.Json;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public QiroMasterConfigDataModel? QiroMasterConfigDataModel { get; set; }

    [RemoteDocument]
    public QiroMasterEconomyDataModel? QiroMasterEconomyDataModel { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_1"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup1 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_2"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup2 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_3"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup3 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_4"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup4 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_5"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup5 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_6"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup6 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_7"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup7 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_8"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup8 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_9"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup9 { get; set; }

    [JsonProperty("QiroMasterLevelOrderGroup_10"), RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLevelOrderGroup10 { get; set; }

    [RemoteDocument]
    public UniqTileCountLevelModel[]? QiroMasterLoopingLevelOrderGroup { get; set; }

    [RemoteDocument]
    public QiroMasterRewardConfigDataModel? QiroMasterRewardConfigDataModel { get; set; }

    [JsonProperty("QiroMasterIntroductionConfigData"), RemoteDocument]
    public QiroMasterIntroductionConfigDataModel? QiroMasterIntroductionConfigDataModel { get; set; }
}
