/*
 * Holds the prices and revive rewards of the league; PriceService reads qiroMasterModel and
 * stepContinuePrices while the league's economy applies. The lists are null until a document sets
 * them, so readers must allow for that.
 */
using Newtonsoft.Json;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The economy of players who have joined the league.</summary>
public sealed class QiroMasterEconomyDataModel : DataModel
{
    public PriceModelStep qiroMasterModel = new();
    [JsonProperty("stepContinuePrice")] public List<PlayOnStepContinuePrice>? stepContinuePrices;
    [JsonProperty("playOnRewards")] public List<AreYouSureReviveRewardsData>? RevivesRewardsConfig;
    [JsonProperty("playOnOutOfTime")] public List<AreYouSureOutOfTimeData>? PlayOnOutOfTime;
}

public sealed class QiroMasterEconomyData : ConfigurationData<QiroMasterEconomyDataModel, QiroMasterEconomyData>;
