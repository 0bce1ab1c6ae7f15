using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Play.GameLoop;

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
    ILevelAttemptNumberService attempts,
    Lazy<IQiroMasterProgressService[]> leagues,
    INotificationContainer notifications) : IStuckAtOneLevelNotifyRewardService
{
    private StuckAtOneLevelConfig Config => configArea.Load().stuckAtOneLevelConfig;

    private StuckAtOneLevelData Data => dataArea.Load().stuckAtOneLevelData;

    public bool ShouldSendNotification() =>
        Config.isActive
        && !Data.isNotificationReceived
        && !leagues.Value.Any(league => league.HasJoined())
        && attempts.GetLevelAttemptNumber() >= Config.xAttemptAtOneLevel
        && Data.givenRewardCount < Config.maxGivenRewardCount;

    public void TryMarkIsNotificationReceived()
    {
        if (!ShouldSendNotification() || (PlayerData.CurrentSession - PlayerData.LastSession).TotalDays < Config.churnedForYDays)
            return;

        (Data.isNotificationReceived, Data.stuckAtProgress) = (true, PlayerData.Progress);
        dataArea.Save(dataArea.Load());
        CoreLogger.Log("TryMarkIsNotificationReceived");
    }

    public bool ShouldGiveRewards(NotifySystemRewardCondition notifySystemRewardCondition) => notifySystemRewardCondition switch
    {
        NotifySystemRewardCondition.NotInitialized => false,
        NotifySystemRewardCondition.OnLevelWinNormalSequence when Data.stuckAtProgress >= PlayerData.Progress => false,
        _ => Config.isActive && Data.isNotificationReceived && notifySystemRewardCondition == Config.notifySystemRewardCondition,
    };

    public void MarkRewardGiven()
    {
        Data.isNotificationReceived = false;
        Data.givenRewardCount++;
        dataArea.Save(dataArea.Load());
    }

    public ChestInfo GetRewards() => Config.chestInfo;

    public int GetRemainingSecondsToSendNotification() => Config.churnedForYDays * (int)TimeSpan.SecondsPerDay;

    public NotificationSenderWithModel GetNotificationSender() => NotificationSenderWithModel.Of(notifications.GetNotificationById(Config.notifyTextId));
}
