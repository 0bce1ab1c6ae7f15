using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>What a player can still buy of the weekly pass.</summary>
public enum PremiumPassPurchaseState
{
    NotPurchased = 0,

    /// <summary>The weekly pass is owned, and the premium tier can be added.</summary>
    Upgrade = 1,
    Purchased = 2,
}

/// <summary>The premium tier's seasons, steps and products.</summary>
public sealed class PremiumPassPurchaseService(PremiumPassRepository repository)
{
    public PremiumPassPurchaseState GetPremiumPassPurchaseState() =>
        repository.IsPremiumPassPurchased() ? PremiumPassPurchaseState.Purchased
        : repository.IsQiroPassPurchased() ? PremiumPassPurchaseState.Upgrade
        : PremiumPassPurchaseState.NotPurchased;

    /// <summary>The pass and the premium tier together.</summary>
    public bool TryGetPremiumPassInAppModel([NotNullWhen(true)] out InAppModel? model) =>
        TryGet(repository.GetPremiumPassConfigDataModel().premiumInAppModel, out model);

    /// <summary>The premium tier alone.</summary>
    public bool TryGetUpgradeInAppModel([NotNullWhen(true)] out InAppModel? model) =>
        TryGet(repository.GetPremiumPassConfigDataModel().upgradeInAppModel, out model);

    public InAppModel GetCurrentPremiumModel()
    {
        var config = repository.GetPremiumPassConfigDataModel();
        return GetPremiumPassPurchaseState() == PremiumPassPurchaseState.Upgrade ? config.upgradeInAppModel : config.premiumInAppModel;
    }

    public void StartNewPremiumPass()
    {
        if (repository.IsPremiumPassEnable())
            GeneratePremiumPassDataModelFromPremiumPassStepCount(repository.GetPremiumPassConfigDataModel().premiumPassSteps.Count);
    }

    public void InitializePremiumPassIfIsNot()
    {
        if (!repository.IsPremiumPassInitialized())
            StartNewPremiumPass();
    }

    /// <summary>With all steps before it.</summary>
    public void CompleteStep(int currentQiroPassStepIndex)
    {
        for (var index = 0; index <= currentQiroPassStepIndex; index++)
        {
            if (!repository.GetPremiumPassUserHistoryForStep(index).isStepCompleted)
                repository.CompleteStep(index);
        }
    }

    public void CompleteAllStep() => CompleteStep(repository.GetPremiumPassStepCount() - 1);

    public void PurchasePremium()
    {
        // Bought before the week's season was made, the tier would have no steps to unlock.
        InitializePremiumPassIfIsNot();
        repository.PurchasePremiumPass();
        UnlockAllPremiumSteps();
    }

    public void UnlockAllPremiumSteps()
    {
        for (var index = 0; index < repository.GetPremiumPassStepCount(); index++)
            repository.UnlockStepReward(index);
    }

    /// <summary>The caller has made sure that it can be claimed.</summary>
    public void ClaimStepReward(int stepIndex)
    {
        repository.ClaimStepReward(stepIndex);
        if (repository.GetPremiumPassStep(stepIndex) is { } step)
            QueueGiftDataList(ConvertRewardInfoToDataList(step.rewardInfo), stepIndex);
    }

    public List<GiftData> ConvertRewardInfoToDataList(RewardInfo rewardInfo) => rewardInfo.isChest ? rewardInfo.chestInfo.giftList : rewardInfo.giftDataList;

    public void QueueGiftDataList(List<GiftData> giftDataList, int stepIndex)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PremiumPass);
        payload.AddExtraInfoStreaming("step_index", stepIndex);
        payload.AddExtraInfoStreaming("step_type", $"{QiroPassStepProgressType.GIFTSTEPS}");
        if (giftDataList is [var gift])
            GiftManager.QueueGiftData(gift, payload);
        else
            GiftManager.QueueChest(giftDataList, ChestType.ChestGold, payload);
    }

    private static bool TryGet(InAppModel configured, [NotNullWhen(true)] out InAppModel? model) =>
        (model = configured.id is { Length: > 0 } ? configured : null) != null;

    // The steps and the bank that were fetched last stay in force, whatever the configuration says by now.
    private void GeneratePremiumPassDataModelFromPremiumPassStepCount(int stepCount)
    {
        var (old, reached) = (repository.GetPremiumPassDataModel(), repository.GetQiroPassDataModel().qiroPassWeeklyUserHistory.qiroPassUserHistory.currentQiroPassStepIndex);
        repository.UpdatePremiumPassData(new()
        {
            isInitialized = true, premiumPassConfigSteps = old.premiumPassConfigSteps, premiumConfigBank = old.premiumConfigBank,
            premiumPassUserHistoryList =
            [
                .. Enumerable.Range(0, stepCount).Select(index => new PremiumPassUserHistory { isStepCompleted = index < reached, isShowed = index < reached }),
            ],
        });
    }
}
