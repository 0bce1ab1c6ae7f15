using Newtonsoft.Json;
using Oravine.Engine;
using Oravine.Engine.Storage;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Events.League;

/// <summary>The economy of players who have joined the league.</summary>
public sealed class QiroMasterEconomyDataModel : DataModel
{
    public PriceModelStep qiroMasterModel = new();
    [JsonProperty("stepContinuePrice")] public List<PlayOnStepContinuePrice>? stepContinuePrices;
    [JsonProperty("playOnRewards")] public List<AreYouSureReviveRewardsData>? RevivesRewardsConfig;
    [JsonProperty("playOnOutOfTime")] public List<AreYouSureOutOfTimeData>? PlayOnOutOfTime;
}

/// <summary>The league's economy as the configuration last gave it.</summary>
public sealed class QiroMasterEconomyData : BaseData<QiroMasterEconomyDataModel, QiroMasterEconomyData>
{
    public static string GetInitialModel() => InitialModels.Text(nameof(QiroMasterEconomyDataModel));

    public static void InitializeConfig(string json) => InitializeConfig(Json.Read<QiroMasterEconomyDataModel>(json)!);

    public static void InitializeConfig(QiroMasterEconomyDataModel model)
    {
        Instance.model = model;
        SaveData();
    }

    /// <summary>For designers: puts the present economy on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(Model);
}
