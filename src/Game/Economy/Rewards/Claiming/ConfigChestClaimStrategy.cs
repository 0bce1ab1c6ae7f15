using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Opens a chest that carries its own items. Whoever starts the flow has queued them as gifts, without their flights.</summary>
public sealed class ConfigChestClaimStrategy : BaseChestClaimStrategy<GenericRewardChestData>
{
    protected override void InitializeContentRewards()
    {
        BasicRewards.Clear();
        foreach (var item in ChestData.RewardItems)
        {
            // The pop-up shows what the player gets, not the range that was promised.
            if (item is GenericRewardConfigData configured)
                configured.Min = configured.Max = configured.Amount;

            if (item is GenericRewardData plain)
                BasicRewards.Add(plain);
            else if (item is GenericRewardChestData or GenericRewardPackData)
                SortedGenericChests[IndexLayer].Enqueue(item);
        }

        RewardItems = new(ChestData.RewardItems);
    }

    protected override async Task OnPopupClose(IPopupView popupView, TaskCompletionSource<bool> tcs)
    {
        // Only a pop-up that shows the arrival by itself may claim silently.
        await ClaimGifts(ClaimChestSilently && popupView is ChestClaimRewardsPopup { IsSpecialClaim: true });
        ProcessClaimChests();
        tcs.SetResult(true);
    }
}
