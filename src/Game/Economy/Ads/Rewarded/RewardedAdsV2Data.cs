using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>How many adverts the player has watched today.</summary>
public interface IRewardedAdsData
{
    /// <summary>Server time in milliseconds since 1970; 0 before the first.</summary>
    long LastAdViewTime { get; set; }

    /// <summary>By placement, since the last daily reset.</summary>
    /// <remarks>A change in place is saved with the next other one.</remarks>
    Dictionary<string, int> PlacementsStateData { get; set; }

    void ResetCapsData();

    void IncrementPlacementData(string placementName);
}

public sealed class RewardedAdsStateDataModel : DataModel
{
    public long LastAdView;
    public Dictionary<string, int> PlacementsStateData = [];
}

public sealed class RewardedAdsV2Data : BaseData<RewardedAdsStateDataModel, RewardedAdsV2Data>, IRewardedAdsData
{
    public long LastAdViewTime { get => Model.LastAdView; set => Set(ref Model.LastAdView, value); }

    public Dictionary<string, int> PlacementsStateData { get => Model.PlacementsStateData; set => Set(ref Model.PlacementsStateData, value); }

    public void ResetCapsData()
    {
        if (Model.PlacementsStateData.Values.All(count => count == 0))
            return;
        foreach (var placement in Model.PlacementsStateData.Keys.ToList())
            Model.PlacementsStateData[placement] = 0;
        SaveData();
    }

    public void IncrementPlacementData(string placementName)
    {
        Model.PlacementsStateData[placementName] = Model.PlacementsStateData.GetValueOrDefault(placementName) + 1;
        SaveData();
    }
}
