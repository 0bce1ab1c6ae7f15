using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.LevelEnd;

public sealed class WinStreakConfigDataModel : DataModel
{
    public bool enabled;
    public int firstLevelToShow = 15;
    public bool infoPopUpEnabled = true;
    public int durationInHours = 48;

    /// <summary>By the number of wins.</summary>
    public Dictionary<int, List<GiftData>> streakRewards = [];

    /// <summary>The player's record is shown.</summary>
    public bool isMaxStreakEnable;

    public bool isLobbyIconOn = true;
}

/// <summary>What levels won one after another bring.</summary>
public sealed class WinStreakConfigData : ConfigurationData<WinStreakConfigDataModel, WinStreakConfigData>
{
    protected override string ConfigurationName => nameof(WinStreakConfigData);
}

public sealed class WinStreakDataModel : DataModel
{
    public DateTime questStartedDateTime;

    /// <summary>The wins that earn rewards.</summary>
    public int currentWinCount;

    [RemoteDataIgnore] public bool shouldShowNotificationIcon = true;
    public int maxWinStreakRecord;

    /// <summary>Counts on while there is nothing to earn.</summary>
    public int currentStreak;
}

public sealed class WinStreakData : CloudSavedData<WinStreakDataModel, WinStreakData>;
