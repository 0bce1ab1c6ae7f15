using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store;

public sealed class RefillBundlePackConfigDataModel : DataModel
{
    public bool isRefillBundlePackEnable;
    public int firstLevelToShow = 25;
    public int minDurationBetweenBannersInHours = 1;
    public int packDurationInSeconds = 900;

    /// <summary>Without an id nothing is offered.</summary>
    public InAppModel InAppModel = new();
}

/// <summary>The bundle for those who have run out of lives.</summary>
public sealed class RefillBundlePackConfigData : ConfigurationData<RefillBundlePackConfigDataModel, RefillBundlePackConfigData>;

public sealed class RefillBundlePackDataModel : DataModel
{
    public bool isActive;
    public DateTime endDateTime;
    public DateTime lastShowDateTime;
}

/// <summary>Until when it is offered.</summary>
public sealed class RefillBundlePackData : CloudSavedData<RefillBundlePackDataModel, RefillBundlePackData>;
