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

    public static bool ShouldShow() => Model is { enabled: true, inAppModel.id.Length: > 0 } && PlayerData.Progress >= Model.firstLevelToShow
        && StoreData.PlayerActivityTrackRecord.buyHistory.Count == 0 && StoreReturnData.ShouldShow();
}

public sealed class StoreReturnDataModel : DataModel
{
    /// <summary>The day to which the count belongs.</summary>
    public DateTime dateLastShown;

    public int shownCount;
}

/// <summary>How often it was made today.</summary>
public sealed class StoreReturnData : BaseData<StoreReturnDataModel, StoreReturnData>
{
    /// <summary>The configuration counts the times after the first.</summary>
    public static bool ShouldShow()
    {
        if (Model.dateLastShown.Date != Stage.Clock.LocalNow.Date)
        {
            Model.shownCount = 0;
            Set(ref Model.dateLastShown, Stage.Clock.LocalNow);
        }

        return Model.shownCount <= StoreReturnConfigData.Instance.model.repeatTimesInOneDay;
    }

    public static void Shown() => Set(ref Model.shownCount, Model.shownCount + 1);
}
