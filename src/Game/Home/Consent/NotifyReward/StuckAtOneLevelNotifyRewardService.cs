/*
 * Decides when a player stuck at one level is called back and when the return is rewarded. The
 * state runs in a circle: while ShouldSendNotification holds, TryMarkIsNotificationReceived can
 * record the return and the progress, ShouldGiveRewards then allows the chest, and MarkRewardGiven
 * clears the flag and counts up until the maximum is reached. Configuration and saved data are
 * loaded through their areas on each access.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>A rule that calls a player back with a notification, and rewards the return.</summary>
public interface INotifyRewardService
{
    bool ShouldSendNotification();

    void TryMarkIsNotificationReceived();

    bool ShouldGiveRewards(NotifySystemRewardCondition notifySystemRewardCondition);

    void MarkRewardGiven();

    ChestInfo GetRewards();

    int GetRemainingSecondsToSendNotification();

    NotificationSenderWithModel GetNotificationSender();
}

/// <summary>The rule for players who fail one level again and again, and then stay away.</summary>
public interface IStuckAtOneLevelNotifyRewardService : INotifyRewardService;

/// <summary>Decides from the attempts at the present level and the time between two sessions.</summary>
public sealed class StuckAtOneLevelNotifyRewardService(
    ISaveLoadData<NotifyRewardSystemConfigDataModel> configArea,
    ISaveLoadData<NotifyRewardSystemDataModel> dataArea,
    IStuckAtOneLevelNotifyPlayerDataService player,
    INotificationContainer notifications) : IStuckAtOneLevelNotifyRewardService
{
    private StuckAtOneLevelConfig Config => configArea.Load().stuckAtOneLevelConfig;

    /// <summary>
    /// Changes are made on the loaded object and kept by saving the result of another Load, which
    /// requires Load to return the same instance.
    /// </summary>
    private StuckAtOneLevelData Data => dataArea.Load().stuckAtOneLevelData;

    public bool IsNotificationReceived() => Data.isNotificationReceived;

    public int GetNotificationTextId() => Config.notifyTextId;

    public bool ShouldSendNotification() =>
        Config.isActive
        && !IsNotificationReceived()
        && !player.HasJoinedQiroMaster()
        && player.GetCurrentRetryCount() >= Config.xAttemptAtOneLevel
        && Data.givenRewardCount < Config.maxGivenRewardCount;

    public void TryMarkIsNotificationReceived()
    {
        // TotalDays keeps fractions: with churnedForYDays at 1, a gap of 23 hours is about 0.96
        // and too short, while 24 hours is enough.
        if (!ShouldSendNotification() || (player.GetCurrentSession() - player.GetLastSession()).TotalDays < Config.churnedForYDays)
            return;

        (Data.isNotificationReceived, Data.stuckAtProgress) = (true, player.GetCurrentProgress());
        dataArea.Save(dataArea.Load());
        CoreLogger.Log("TryMarkIsNotificationReceived");
    }

    /// <summary>
    /// A win in the normal sequence counts only once the player has moved on: stuck at progress 40,
    /// a present progress of 40 gives nothing, and 41 goes on to the last case. There the occasion
    /// must equal the configured one.
    /// </summary>
    public bool ShouldGiveRewards(NotifySystemRewardCondition notifySystemRewardCondition) => notifySystemRewardCondition switch
    {
        NotifySystemRewardCondition.NotInitialized => false,
        NotifySystemRewardCondition.OnLevelWinNormalSequence when Data.stuckAtProgress >= player.GetCurrentProgress() => false,
        _ => Config.isActive && IsNotificationReceived() && notifySystemRewardCondition == Config.notifySystemRewardCondition,
    };

    /// <summary>
    /// With a maximum of 3, the third reward brings the count to 3, and ShouldSendNotification then
    /// fails on 3 &lt; 3.
    /// </summary>
    public void MarkRewardGiven()
    {
        Data.isNotificationReceived = false;
        Data.givenRewardCount++;
        dataArea.Save(dataArea.Load());
    }

    public ChestInfo GetRewards() => Config.chestInfo;

    public int GetRemainingSecondsToSendNotification() => Config.churnedForYDays * (int)TimeSpan.SecondsPerDay;

    public NotificationSenderWithModel GetNotificationSender() => NotificationSenderWithModel.Of(notifications.GetNotificationById(GetNotificationTextId()));
}
