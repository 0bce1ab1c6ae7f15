using Oravine.Game.Base.Common;
using Oravine.Game.Home.Startup;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>Notes a stuck player's return, and keeps the notification up to date after each attempt and in the lobby.</summary>
public sealed class StuckAtOneLevelReminder(Lazy<IStuckAtOneLevelNotifyRewardService> rule) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On<GameDataLoadedSignal>(OnSessionStart)
        .On<GameStateChangedSignal>(HandleNotifications)
        .On<VedevIvuveLevelFailedSignal>(HandleNotifications)
        .On<LevelAttemptClosedSignal>(HandleNotifications);

    // Only a player who was stuck when the session began has come back to it.
    private void OnSessionStart()
    {
        new StuckAtOneLevelTryMarkIsNotificationReceived(rule.Value).Execute();
        HandleNotifications();
    }

    private void HandleNotifications() => new StuckAtOneLevelHandleNotificationsCommand(rule.Value).Execute();
}

[RootInstaller]
public sealed class NotifyRewardInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From<INotificationContainer>(static container => container.Resolve<ServiceLocatorBootstrapper>().NotificationContainer);
        bind.Single<StuckAtOneLevelNotifyRewardService>().AsInterfaces();
        bind.Single<StuckAtOneLevelNotifyPlayerDataService>().AsInterfaces();
        bind.Single<StuckAtOneLevelReminder>().AsInterfaces();
    }
}
