using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.WinStreak;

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

    /// <summary>For designers: puts a configuration to start from on the clipboard.</summary>
    public static void GenerateSampleString() => Clipboard.Text = Json.Write(new WinStreakConfigDataModel
    {
        enabled = true,
        firstLevelToShow = 30,
        streakRewards = new[] { (Step: 3, Coins: 12), (Step: 6, Coins: 22), (Step: 9, Coins: 32), (Step: 12, Coins: 43), (Step: 15, Coins: 54) }
            .ToDictionary(row => row.Step, List<GiftData> (row) => [new(row.Coins, 0, GiftType.Coin), new(2, 0, GiftType.Booster)]),
    });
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
