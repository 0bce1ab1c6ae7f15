using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The one way to the premium tier's configuration and to what the player has of it. Keeps nothing itself.</summary>
public sealed class PremiumPassRepository(
    ISaveLoadData<PremiumPassConfigDataModel> premiumConfig, ISaveLoadData<PremiumPassDataModel> premiumData,
    ISaveLoadData<QiroPassConfigDataModel> passConfig, ISaveLoadData<QiroPassDataModel> passData, Lazy<IPlayerCredentialsService> credentials)
{
    public const int PremiumFrame = 2;

    private const int UsualRefillSeconds = 1800;
    private const string EventName = "qiro_pass";

    /// <summary>The lives that the player can hold by the premium tier; none without it, or where it brings no lives.</summary>
    public int? GivenLifeCount => OwnedConfig is { isLifeCountGiftEnable: true } config ? config.lifeCount : null;

    /// <summary>The seconds that a life takes by the premium tier; none without it, or where it changes nothing.</summary>
    public int? GivenRefillSeconds => OwnedConfig is { isRefillDurationGiftEnable: true, refillDuration: > 0 } config ? config.refillDuration : null;

    private PremiumPassConfigDataModel? OwnedConfig => IsPremiumPassEnable() && IsPremiumPassPurchased() ? GetPremiumPassConfigDataModel() : null;

    private List<PremiumPassUserHistory> Histories => GetPremiumPassDataModel().premiumPassUserHistoryList;

    public PremiumPassConfigDataModel GetPremiumPassConfigDataModel() => premiumConfig.Load();

    /// <summary>Its owner always wears the premium frame.</summary>
    public PremiumPassDataModel GetPremiumPassDataModel()
    {
        var model = premiumData.Load();
        if (model.isPurchased && credentials.Value.GetPlayerFrameIndex() != PremiumFrame)
            credentials.Value.SetPlayerFrameIndex(PremiumFrame);
        return model;
    }

    public QiroPassConfigDataModel GetQiroPassConfigDataModel() => passConfig.Load();

    public QiroPassDataModel GetQiroPassDataModel() => passData.Load();

    public bool IsPremiumPassEnable() => GetPremiumPassConfigDataModel().isPremiumPassEnable;

    public bool IsPremiumPassPurchased() => premiumData.Load().isPurchased;

    public bool IsQiroPassPurchased() => passData.Load().qiroPassWeeklyUserHistory.isPurchased;

    /// <summary>A premium season was made for the running week.</summary>
    public bool IsPremiumPassInitialized() => GetPremiumPassDataModel().isInitialized;

    public int GetPremiumPassStepCount() => GetPremiumPassDataModel().premiumPassConfigSteps.Count;

    public PremiumPassStep? GetPremiumPassStep(int stepIndex) => GetPremiumPassDataModel().premiumPassConfigSteps.ElementAtOrDefault(stepIndex);

    /// <summary>The stored history, or a new one that is not stored.</summary>
    public PremiumPassUserHistory GetPremiumPassUserHistoryForStep(int stepIndex) =>
        (IsPremiumPassInitialized() ? Histories.ElementAtOrDefault(stepIndex) : null) ?? new();

    public bool IsStepRewardClaimable(int stepIndex) =>
        GetPremiumPassUserHistoryForStep(stepIndex) is { isStepCompleted: true, isUnlocked: true, isClaimed: false };

    public bool IsAnyClaimableRewardExists() => Enumerable.Range(0, Histories.Count).Any(IsStepRewardClaimable);

    public int GetPremiumLifeCount() =>
        GetPremiumPassConfigDataModel() is { isLifeCountGiftEnable: true } config ? config.lifeCount : LifeSystemManager.IncreasedMaxLifeCount;

    public int GetPremiumDurationInSeconds() =>
        GetPremiumPassConfigDataModel() is { isRefillDurationGiftEnable: true } config ? config.refillDuration : UsualRefillSeconds;

    public string GetPremiumPassConfigId() => GetPremiumPassConfigDataModel().qiroPassConfigurationId ?? "default";

    public string GetQiroPassInAppId() => GetQiroPassConfigDataModel().inAppModel?.id ?? "";

    public string GetUpgradeInAppId() => GetPremiumPassConfigDataModel().upgradeInAppModel.id ?? "";

    public string GetPremiumPassInAppId() => GetPremiumPassConfigDataModel().premiumInAppModel.id ?? "";

    /// <summary>Whether it is a product of the premium tier.</summary>
    public bool HasProductId(string productId) => productId.Length > 0 && (productId == GetPremiumPassInAppId() || productId == GetUpgradeInAppId());

    public DateTime GetQiroPassStartDateTime() => GetQiroPassDataModel().schedule.startDateTime;

    public DateTime GetQiroPassEndDateTime() => GetQiroPassDataModel().schedule.endDateTime;

    public string GenerateEventId() => StringUtils.GenerateEventId(EventName, GetQiroPassStartDateTime(), GetQiroPassEndDateTime());

    public void ClaimStepReward(int stepIndex) => ChangeStep(stepIndex, step => step.isClaimed = true);

    public void UnlockStepReward(int stepIndex) => ChangeStep(stepIndex, step => step.isUnlocked = true);

    public void CompleteStep(int stepIndex) => ChangeStep(stepIndex, step => step.isStepCompleted = true);

    public void ShowStep(int stepIndex)
    {
        if (IsPremiumPassInitialized())
            ChangeStep(stepIndex, step => step.isShowed = true);
    }

    public void UpdatePremiumPassData(PremiumPassDataModel model) => premiumData.Save(model);

    /// <summary>Puts the configured steps and the configured bank in force.</summary>
    public void FetchConfigData()
    {
        var (model, config) = (GetPremiumPassDataModel(), GetPremiumPassConfigDataModel());
        (model.premiumPassConfigSteps, model.premiumConfigBank) = ([.. config.premiumPassSteps], config.premiumBank);
        premiumData.Save(model);
    }

    public void PurchasePremiumPass()
    {
        var model = GetPremiumPassDataModel();
        model.isPurchased = true;
        premiumData.Save(model);
        credentials.Value.SetPlayerFrameIndex(PremiumFrame);
        ConvertBankToPremium(model);
    }

    /// <summary>The week goes on with the premium bank, in which the cups so far fill the same share.</summary>
    public void ConvertBankToPremium(PremiumPassDataModel model)
    {
        var data = GetQiroPassDataModel();
        var (week, bank) = (data.qiroPassWeeklyUserHistory, model.premiumConfigBank);

        // Without a premium bank the week keeps its own, with its cups.
        if (bank.maxClaimableCups <= 0)
            return;
        var cups = CalculateNewTotalEarnedCups(
            bank.maxClaimableCups, week.qiroPassConfigDataModel.qiroPassBank.maxClaimableCups, week.qiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups);
        week.qiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups = cups;
        week.lastShownQiroPassUserHistory.qiroPassBankUserHistory.totalEarnedCups = cups;
        week.qiroPassConfigDataModel.qiroPassBank = bank;
        passData.Save(data);
    }

    public int CalculateNewTotalEarnedCups(int newMaxClaimableCups, int oldMaxClaimableCups, int totalEarnedCups)
    {
        if (oldMaxClaimableCups == 0)
            return totalEarnedCups > 0 ? newMaxClaimableCups : 0;
        return (int)Math.Min((double)totalEarnedCups / oldMaxClaimableCups * newMaxClaimableCups, newMaxClaimableCups);
    }

    /// <summary>Leaves the tier as it is before a season; the steps and the bank in force stay.</summary>
    public void CompletePremiumPass()
    {
        var old = premiumData.Load();
        premiumData.Save(new() { premiumPassConfigSteps = old.premiumPassConfigSteps, premiumConfigBank = old.premiumConfigBank });
        var data = GetQiroPassDataModel();
        data.qiroPassWeeklyUserHistory.qiroPassConfigDataModel.qiroPassBank = GetQiroPassConfigDataModel().qiroPassBank;
        passData.Save(data);
    }

    private void ChangeStep(int stepIndex, Action<PremiumPassUserHistory> change)
    {
        var model = GetPremiumPassDataModel();
        if (model.premiumPassUserHistoryList.ElementAtOrDefault(stepIndex) is not { } step)
            return;
        change(step);
        premiumData.Save(model);
    }
}
