using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Opens a chest that the backend holds. Its contents are a held reward of their own, granted and acknowledged together.</summary>
public sealed class AccumulatedChestClaimStrategy(IAccumulatedRewardsService accumulatedRewards) : BaseChestClaimStrategy<CollectedGenericRewardChestData>
{
    private GenericRewardsPayloadData? _currentRewardsHandle;

    protected override void PreClaimHook()
    {
        base.PreClaimHook();
        _currentRewardsHandle = accumulatedRewards.GetPendingRewardByRewardId(ChestData.ContentRewardId);
    }

    protected override Task StartClaimProcess()
    {
        if (_currentRewardsHandle != null)
            return base.StartClaimProcess();

        // Its contents were claimed before, or never came.
        ProcessClaimChests();
        return Task.CompletedTask;
    }

    protected override void InitializeContentRewards()
    {
        var items = _currentRewardsHandle!.GenericRewardsData.OfType<IGenericRewardData>().Where(item => item is not GenericDynamicCurrencyReward).ToList();
        BasicRewards.Clear();
        BasicRewards.AddRange(items.OfType<GenericRewardData>());
        foreach (var nested in items.Where(item => item is GenericRewardPackData or CollectedGenericRewardChestData))
            SortedGenericChests[IndexLayer].Enqueue(nested);
        RewardItems = new([.. items.Select(item => item is CollectedGenericRewardChestData ? new GenericRewardChestData(item.Type, item.Name, []) : item)]);
    }

    protected override async Task OnPopupClose(IPopupView popupView, TaskCompletionSource<bool> tcs)
    {
        // It may have been claimed in another way while the pop-up stood open.
        if (accumulatedRewards.GetPendingRewardByRewardId(ChestData.ContentRewardId) is { } reward)
        {
            Grant(reward);
            await ClaimGifts(claimSilently: false);
        }

        ProcessClaimChests();
        tcs.SetResult(true);
    }

    private void Grant(GenericRewardsPayloadData reward)
    {
        var payload = InventoryUpdatePayload = reward.CreateInventoryUpdate();

        // Claiming schedules the flights; scheduled here as well, they would show twice the amount.
        foreach (var gift in RewardsUtil.CreateGiftDataListFromGenericRewardsList(BasicRewards))
            GiftManager.QueueGiftData(gift, payload, addToCollectibles: false);

        // The album keeps the packs from here on; once acknowledged, nobody else knows of them.
        GiftManager.QueuePacks([.. reward.GenericRewardsData.OfType<GenericRewardPackData>()], payload);
        accumulatedRewards.AcknowledgeReward(reward);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }
}
