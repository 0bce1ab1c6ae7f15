using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.WeeklyPass;

public sealed class PremiumPassConfigDataModel : DataModel
{
    // Stored and received documents have this letter.
    [JsonProperty("\u00ecsPremiumPassEnable")] public bool isPremiumPassEnable;

    public bool isRefillDurationGiftEnable;

    /// <summary>The seconds that a life takes for those who have the premium pass.</summary>
    public int refillDuration = 1800;

    public bool isLifeCountGiftEnable;
    public int lifeCount = 10;
    public List<PremiumPassStep> premiumPassSteps = [];

    /// <summary>The pass and the premium pass together.</summary>
    public InAppModel premiumInAppModel = new();

    /// <summary>The premium pass for those who have the other.</summary>
    public InAppModel upgradeInAppModel = new();

    public QiroPassBank premiumBank = new();
    [JsonProperty("qiro_pass_configuration_id")] public string? qiroPassConfigurationId;
}

public sealed class PremiumPassStep
{
    public RewardInfo rewardInfo = new();
}

/// <summary>What the premium pass adds to the weekly one.</summary>
public sealed class PremiumPassConfigData : ConfigurationData<PremiumPassConfigDataModel, PremiumPassConfigData>
{
    /// <summary>For designers: puts an example on the clipboard.</summary>
    public static void GenerateMyString() => Clipboard.Text = Json.Write(new PremiumPassConfigDataModel
    {
        premiumPassSteps = [new() { rewardInfo = new() { giftDataList = [new(100, 0, GiftType.Coin)] } }],
    });
}

public sealed class PremiumPassDataModel : DataModel
{
    /// <summary>By the number of the step.</summary>
    public List<PremiumPassUserHistory> premiumPassUserHistoryList = [];

    public bool isInitialized;
    public bool isPurchased;

    // The week is played by the rules with which it began.
    public List<PremiumPassStep> premiumPassConfigSteps = [];
    public QiroPassBank premiumConfigBank = new();
}

public sealed class PremiumPassUserHistory
{
    public bool isStepCompleted;
    public bool isShowed;
    public bool isUnlocked;
    public bool isClaimed;
}

/// <summary>How far the player is in the premium pass.</summary>
public sealed class PremiumPassData : CloudSavedData<PremiumPassDataModel, PremiumPassData>;
