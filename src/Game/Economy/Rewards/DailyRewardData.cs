using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

public sealed class DailyRewardConfigDataModel : DataModel
{
    [RemoteDataIgnore] public bool isActive;
    [RemoteDataIgnore] public int firstLevelToShow = 100;
    [RemoteDataIgnore] public int rewardCycleInHours = 24;
    public List<GiftData> giftDataList = [];
}

/// <summary>Gifts for coming back, so many hours apart.</summary>
public sealed class DailyRewardConfigData : ConfigurationData<DailyRewardConfigDataModel, DailyRewardConfigData>;

public sealed class DailyRewardDataModel : DataModel
{
    public DateTime lastClaimedCycleEndDateTime;

    /// <summary>The ends of the latest cycles whose gifts were taken.</summary>
    public List<DateTime> claimedCycleEnds = [];

    /// <summary>The end of the cycle in which the last gift was first found to lie ahead; none while it doesn't.</summary>
    [RemoteDataIgnore] public DateTime doubtedCycleEnd;

    /// <summary>For testers.</summary>
    [RemoteDataIgnore] public int cheatRewardCycleInMinutes = 1;

    /// <summary>The rules by which the running cycle began.</summary>
    public DailyRewardConfigDataModelRecord? dailyRewardConfigDataModelRecord;
}

public sealed class DailyRewardConfigDataModelRecord
{
    public DailyRewardConfigDataModel? dailyRewardConfigDataModel;
    [RemoteDataIgnore] public int cheatRewardCycleInMinutes = 3600;
}

/// <summary>When the player took them last.</summary>
public sealed class DailyRewardData : CloudSavedData<DailyRewardDataModel, DailyRewardData>;
