using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Consent.Push;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Tests.Home.Consent;

public sealed class NotificationTests : IDisposable
{
    private const int LivesFullId = 1156519946;

    private readonly TestGame _game = new() { Level = 12 };

    private StandInNotifications Device => _game.Get<StandInNotifications>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_delay_must_be_longer_than_the_threshold_or_the_earlier_notification_goes()
    {
        _game.Start();
        var asset = _game.Get<NotificationAssets>().LivesFull with { SendNSecondsBefore = 300 };

        new LifeSystemNotifications(asset with { DoNotSendIfItIsSmallerThan = 5099 }).UpdateNotifications(5400);
        Assert.Equal(5100, (Device.Scheduled[LivesFullId].FireTime - _game.Clock.LocalNow).TotalSeconds, 1.0);
        new LifeSystemNotifications(asset with { Active = false }).UpdateNotifications(5400);
        Assert.Single(Device.Scheduled);
        new LifeSystemNotifications(asset with { DoNotSendIfItIsSmallerThan = 5100 }).UpdateNotifications(5400);
        Assert.Empty(Device.Scheduled);
    }

    [Fact]
    public void The_reminder_follows_the_lives_and_the_setting()
    {
        _game.Start();
        LifeSystemData.LimitlessLifeDuration = 0;
        LifeSystemData.LooseLife();
        _game.Step();
        Assert.Equal("Your lives are full!", Device.Scheduled[LivesFullId].Title);
        Assert.Equal(LifeSystemData.LifeRefillDurationInSeconds, (Device.Scheduled[LivesFullId].FireTime - _game.Clock.LocalNow).TotalSeconds, 2.0);

        LifeSystemData.IncreaseLife();
        _game.Step();
        Assert.Empty(Device.Scheduled);

        _game.Get<IGameSettingsService>().ToggleNotifications(new(SettingsLocation.Lobby), Assert.False);
        LifeSystemData.LooseLife();
        _game.Step();
        Assert.Empty(Device.Scheduled);
    }

    [Fact]
    public void A_permission_given_in_the_devices_settings_leaves_notifications_on()
    {
        _game.Toggles["onesignal_push_notifications"] = true;
        _game.Start();
        Device.Permission = NotificationPermission.Denied;
        _game.Screens.OpenScreen(SettingsPopUpLifeSystem.Name);
        _game.PressWhenReady("NOTIFICATIONS");
        Assert.Equal(1, Device.SettingsOpened);

        Device.Permission = NotificationPermission.Allowed;
        Platform.Focus(true);
        _game.Run(0.1);
        Assert.True(NotificationManager.NotificationsEnabled);
    }

    [Fact]
    public void The_push_service_registers_the_player_and_follows_the_setting()
    {
        _game.Toggles["onesignal_push_notifications"] = true;
        _game.Start();
        var sdk = _game.Get<StandInPushSdk>();
        Assert.Equal((true, "12", "0"), (sdk.OptedIn, sdk.Tags["level"], sdk.Tags["last_purchase_date"]));
        Assert.False(NotificationManager.LocalNotificationsEnabled);

        _game.Get<IGameSettingsService>().ToggleNotifications(new(SettingsLocation.Lobby), Assert.False);
        Assert.Equal((false, false), (sdk.OptedIn, sdk.ConsentGiven));
        _game.SendReports();
        Assert.Equal("success", (string?)_game.Events("onesignal_SDK_initialized").Single()["reason"]);
        Assert.Equal("first_login", (string?)_game.Events("push_register_complete").Single()["source"]);
        Assert.Equal("settings", (string?)_game.Events("push_unregister_complete").Single()["source"]);
    }
}
