/*
 * Keeps one reminder, due when the lives are full, in step with the player's saved lives.
 * NotificationsService refreshes it on two signals and, through Tick, when the count differs from
 * the last one seen. LifeSystemNotifications passes each refresh to a sender, which cancels the
 * old reminder before it schedules a new one. The installer binds the service together with the
 * settings and the platform it relies on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>The reminder that the lives are full again.</summary>
public sealed class LifeSystemNotifications(NotificationSO notificationSo)
{
    private readonly NotificationSenderWithModel _sender = NotificationSenderWithModel.Of(notificationSo);

    public void UpdateNotifications(int remainingSeconds) => _sender.SendNotification(remainingSeconds);

    public void ClearNotifications() => _sender.ClearNotification();
}

/// <summary>Runs the notifications, and moves the reminder whenever the number of lives changes, whatever changed it.</summary>
public sealed class NotificationsService(NotificationAssets assets) : IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LifeSystemNotifications _livesFull = new(assets.LivesFull);
    /// <summary>
    /// Null until the first refresh, and again after shutdown, so that Tick compares nothing before
    /// a signal has come.
    /// </summary>
    private int? _knownLives;

    public Task InitializeAsync()
    {
        NotificationManager.Initialize();
        _subscriptions.On<GameDataLoadedSignal>(UpdateReminder).On<NotificationsStateUpdatedSignal>(UpdateReminder);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _knownLives = null;
        _subscriptions.Clear();
        NotificationManager.Deinitialize();
        return Task.CompletedTask;
    }

    // Between frames, because count and refill time are saved one after the other.
    public void Tick()
    {
        if (_knownLives != null && _knownLives != LifeSystemData.CurrentLifeCount)
            UpdateReminder();
    }

    private void UpdateReminder()
    {
        // Noted before the branches, so that Tick doesn't come back every frame when notifications
        // are off and nothing is scheduled.
        _knownLives = LifeSystemData.CurrentLifeCount;
        // Full lives clear the reminder even when notifications are off.
        if (LifeSystemData.IsLivesFull())
            _livesFull.ClearNotifications();
        else if (NotificationManager.NotificationsEnabled)
            _livesFull.UpdateNotifications(LifeSystemData.GetRemainingSecondsToFullLives());
    }
}

[RootInstaller]
public sealed class NotificationsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(static _ => SettingsFile.Load<NotificationAssets>("notifications"));
        bind.Single<StandInNotifications>().AsInterfacesAndSelf();
        bind.Single<NotificationsService>().AsInterfaces();
        bind.Single<NotificationParameters>().AsInterfaces();
    }
}
