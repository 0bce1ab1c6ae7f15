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
public sealed class InAppWithRewardedConfigData : ConfigurationData<InAppWithRewardedConfigDataModel, InAppWithRewardedConfigData>;

public sealed class InAppWithRewardedDataModel : DataModel
{
    public Dictionary<string, int> InAppWithRewardedWatchCountDictionary = [];
}

/// <summary>The ads that were watched toward each.</summary>
public sealed class InAppWithRewardedData : CloudSavedData<InAppWithRewardedDataModel, InAppWithRewardedData>;
