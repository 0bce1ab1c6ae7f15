using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>Notes that a stuck player has come back after long enough.</summary>
public sealed class StuckAtOneLevelTryMarkIsNotificationReceived(IStuckAtOneLevelNotifyRewardService rule) : ICommand
{
    public void Execute() => rule.TryMarkIsNotificationReceived();
}

/// <summary>Schedules the notification for a player who is stuck, and takes it back from any other.</summary>
public sealed class StuckAtOneLevelHandleNotificationsCommand(IStuckAtOneLevelNotifyRewardService rule) : ICommand
{
    public void Execute()
    {
        var sender = rule.GetNotificationSender();
        if (rule.ShouldSendNotification() && NotificationManager.NotificationsEnabled)
            sender.SendNotification(rule.GetRemainingSecondsToSendNotification());
        else
            sender.ClearNotification();
    }
}

/// <summary>Opens the chest of a stuck player who has come back, if it is due on this occasion. It calls back whatever happens.</summary>
public sealed class StuckAtOneLevelGiveRewardsCommand(
    IStuckAtOneLevelNotifyRewardService rule, NotifySystemRewardCondition notifySystemRewardCondition, Action onCompleteAction) : ICommand
{
    public void Execute() => GiveRewards().Forget();

    /// <summary>Ends when the player has taken what is in it.</summary>
    public static Task<bool> OpenChestAsync(ChestInfo chestInfo)
    {
        var opened = new TaskCompletionSource<bool>();
        var gifts = chestInfo.giftList.ConvertAll(gift => new GiftData(gift));
        GiftManager.QueueChest(gifts, ChestType.ChestGold, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.NotifyRewardSystem));
        CollectibleAnimationManager.Instance.collectibleChestManager.GiveNextChest(() => opened.TrySetResult(true), autoPlayCollectedCurrencies: true);
        return opened.Task;
    }

    private async Task GiveRewards()
    {
        try
        {
            if (!rule.ShouldGiveRewards(notifySystemRewardCondition))
                return;

            // Marked first, so that no failure can grant it twice.
            rule.MarkRewardGiven();
            await OpenChestAsync(rule.GetRewards());
        }
        finally
        {
            onCompleteAction();
        }
    }
}
