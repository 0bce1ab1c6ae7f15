using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store;

public sealed class StoreReturnConfigDataModel : DataModel
{
    public bool enabled;
    public int firstLevelToShow;
    public int repeatTimesInOneDay = 3;
    public InAppModel inAppModel = new();
}

/// <summary>The offer for those who leave the store without buying.</summary>
public sealed class StoreReturnConfigData : ConfigurationData<StoreReturnConfigDataModel, StoreReturnConfigData>
{
    protected override string ConfigurationName => nameof(StoreReturnConfigData);
}

public sealed class StoreReturnDataModel : DataModel
{
    /// <summary>The day to which the count belongs.</summary>
    public DateTime dateLastShown;

    public int shownCount;
}

/// <summary>How often it was made today.</summary>
public sealed class StoreReturnData : BaseData<StoreReturnDataModel, StoreReturnData>;
