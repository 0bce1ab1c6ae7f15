using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store;

public sealed class InAppWithRewardedConfigDataModel : DataModel
{
    /// <summary>By the product's id.</summary>
    public Dictionary<string, InAppRewardedModel> InAppWithRewardedDictionary = [];
}

public sealed class InAppRewardedModel
{
    /// <summary>How many ads the product costs.</summary>
    public int count = 3;

    public bool isActive;
}

/// <summary>The products that can be had for watching ads.</summary>
public sealed class InAppWithRewardedConfigData : ConfigurationData<InAppWithRewardedConfigDataModel, InAppWithRewardedConfigData>
{
    public static bool IsInAppWithRewarded(string? inAppId) => Model.InAppWithRewardedDictionary.GetValueOrDefault(inAppId ?? "") is { isActive: true };

    public static int GetInAppWithRewardedWatchLimit(string inAppId) => Model.InAppWithRewardedDictionary.GetValueOrDefault(inAppId)?.count ?? 0;
}

public sealed class InAppWithRewardedDataModel : DataModel
{
    public Dictionary<string, int> InAppWithRewardedWatchCountDictionary = [];
}

/// <summary>The ads that were watched toward each.</summary>
public sealed class InAppWithRewardedData : CloudSavedData<InAppWithRewardedDataModel, InAppWithRewardedData>
{
    public static int GetInAppModelWatchCountWithId(string inAppId)
    {
        if (!Model.InAppWithRewardedWatchCountDictionary.ContainsKey(inAppId))
            Count(inAppId, 0);
        return Model.InAppWithRewardedWatchCountDictionary[inAppId];
    }

    public static void IncreaseInAppModelWatchCount(string inAppId) => Count(inAppId, GetInAppModelWatchCountWithId(inAppId) + 1);

    public static void OnInAppWithRewardedClaimed(string inAppId) => Count(inAppId, 0);

    public static bool IsInAppWithRewardedCompleted(string inAppId) => InAppWithRewardedConfigData.IsInAppWithRewarded(inAppId)
        && GetInAppModelWatchCountWithId(inAppId) >= InAppWithRewardedConfigData.GetInAppWithRewardedWatchLimit(inAppId);

    public static string GetCompleteRatioString(string inAppId) => InAppWithRewardedConfigData.IsInAppWithRewarded(inAppId)
        ? $"{GetInAppModelWatchCountWithId(inAppId)}/{InAppWithRewardedConfigData.GetInAppWithRewardedWatchLimit(inAppId)}"
        : "0/100";

    private static void Count(string inAppId, int watched)
    {
        Model.InAppWithRewardedWatchCountDictionary[inAppId] = watched;
        SaveData();
    }
}
