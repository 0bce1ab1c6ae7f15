using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Home.Consent;

/// <summary>When a reward that was promised is given.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum NotifySystemRewardCondition
{
    NotInitialized = 0,
    OnLevelWinNormalSequence = 1,
    OnLevelWinDaily = 2,
    SessionStart = 3,
    InAppPurchase = 4,
}

public sealed class NotifyRewardSystemConfigDataModel : DataModel
{
    public StuckAtOneLevelConfig stuckAtOneLevelConfig = new();
}

public sealed class StuckAtOneLevelConfig
{
    public bool isActive;
    public int notifyTextId;
    public ChestInfo chestInfo = new();

    /// <summary>For one player, ever.</summary>
    public int maxGivenRewardCount = 3;

    public NotifySystemRewardCondition notifySystemRewardCondition = NotifySystemRewardCondition.OnLevelWinNormalSequence;

    /// <summary>So many tries at a level mean that the player is stuck.</summary>
    public int xAttemptAtOneLevel = 3;

    /// <summary>So many days away mean that the notification brought the player back.</summary>
    public int churnedForYDays = 1;
}

/// <summary>Help for players who got stuck and left.</summary>
public sealed class NotifyRewardSystemConfigData : ConfigurationData<NotifyRewardSystemConfigDataModel, NotifyRewardSystemConfigData>
{
    /// <summary>For designers: puts a configuration to begin with on the clipboard.</summary>
    public static void GenerateMyString() => Clipboard.Text = Json.Write(
        new NotifyRewardSystemConfigDataModel { stuckAtOneLevelConfig = { chestInfo = { giftList = [new() { amount = 23, giftType = GiftType.Coin }] } } });
}

public sealed class NotifyRewardSystemDataModel : DataModel
{
    public StuckAtOneLevelData stuckAtOneLevelData = new();
}

public sealed class StuckAtOneLevelData : DataModel
{
    /// <summary>The player has come back; the reward waits.</summary>
    public bool isNotificationReceived;

    public int givenRewardCount;
    public int stuckAtProgress;
}

/// <summary>How often a player was helped.</summary>
public sealed class NotifyRewardSystemData : CloudSavedData<NotifyRewardSystemDataModel, NotifyRewardSystemData>;
