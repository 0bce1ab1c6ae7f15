using Oravine.Engine.Injection;
using Oravine.Engine.Storage;
using Oravine.Engine.Text;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

public sealed class GameSettingsService(
    IUserInfo userInfo,
    IVibrationManager vibration,
    IAppCycleAnalyticsService? analytics = null,
    INotificationManager? notifications = null,
    IAgeVerificationService? age = null,
    ICcpaConsentProvider? consent = null,
    IOneTrustService? oneTrust = null) : IGameSettingsService
{
    private readonly WebPages _pages = SettingsFile.Load<WebPages>("links");

    public bool IsMusicOn => Base.PlayerData.PlayerData.IsMusicOn;

    public bool IsSoundOn => Base.PlayerData.PlayerData.IsSoundOn;

    public bool IsVibrationOn => vibration.IsVibrating;

    public bool IsVibrationEnabled => false;

    public bool IsNotificationsOn => notifications is { NativePermissionsAllowed: true } && Base.PlayerData.PlayerData.IsNotificationsOn;

    public bool IsNotificationsEnabled => notifications is { IsEnabled: true };

    public bool IsPrivacyPreferencesEnabled => oneTrust != null && age is { IsAdult: true } && consent?.CcpaEligible() == true;

    public bool HasWebPages => _pages.Site.Length > 0;

    public bool ToggleMusic(SettingsScreenArguments args)
    {
        Base.PlayerData.PlayerData.IsMusicOn = !IsMusicOn;
        MusicManager.Instance?.MusicSwitchButtonDown(args.IsInLevel);
        Tell(args, "Music Toggle");
        return IsMusicOn;
    }

    public bool ToggleSound(SettingsScreenArguments args)
    {
        Base.PlayerData.PlayerData.IsSoundOn = !IsSoundOn;
        Tell(args, "Sound Toggle");
        return IsSoundOn;
    }

    public bool ToggleVibration(SettingsScreenArguments args)
    {
        vibration.IsVibrating = !IsVibrationOn;
        Tell(args, "Vibration Toggle");
        return IsVibrationOn;
    }

    public bool ToggleNotifications(SettingsScreenArguments args)
    {
        Tell(args, "Notifications");
        if (notifications is { NativePermissionsAllowed: false })
        {
            notifications.OpenNotificationDeviceSettings();
            return false;
        }

        Base.PlayerData.PlayerData.IsNotificationsOn = !Base.PlayerData.PlayerData.IsNotificationsOn;
        SignalBus.Get<NotificationsStateUpdatedSignal>().Invoke("settings");
        return IsNotificationsOn;
    }

    public async Task OpenPrivacyPreferences(CancellationToken token)
    {
        analytics?.SendSettingsPrivacyPreferencesClickedStat();
        try
        {
            var isLoaded = oneTrust != null && await oneTrust.LoadOneTrust(token);
            if (token.IsCancellationRequested || UIContainer.Instance is not { } root)
                return;
            if (isLoaded)
                root.ScreenManager.OpenScreen("PrivacyPreferencesPopUp");
            else
                root.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.CCPA));
        }
        catch (OperationCanceledException)
        {
            // The player has left the settings.
        }
    }

    public void OpenPrivacyPolicy(SettingsScreenArguments args) => Open(args, "Privacy Policy", $"{_pages.Site}/legal/privacy.html?lang={Localisation.Language}");

    public void OpenTermsAndConditions(SettingsScreenArguments args) => Open(args, "Terms", $"{_pages.Site}/legal/terms.html?lang={Localisation.Language}");

    public void DeleteAccount(SettingsScreenArguments args) => Open(args, "Delete Account", $"{_pages.Site}/privacy-request/");

    public void OpenSupport(SettingsScreenArguments args)
    {
        var ids = Uri.EscapeDataString($"&device_id={userInfo.ClientDeviceId}&user_id={userInfo.UserId}");
        Open(args, "Support", $"{_pages.Support}/hc/{Localisation.Language}/requests/new?body=0&subject=0{ids}");
    }

    private void Open(SettingsScreenArguments args, string button, string address)
    {
        Tell(args, button);
        Links.Open(address);
    }

    private void Tell(SettingsScreenArguments args, string button) => analytics?.SendInsideSettingsButtonClickedStat(args.Location, button);

    /// <summary>The addresses of the maker's pages, without a slash at the end; empty ones hide their buttons.</summary>
    private sealed record WebPages
    {
        public required string Site { get; init; }

        public required string Support { get; init; }
    }
}

[RootInstaller]
public sealed class SettingsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GameSettingsService>().AsInterfaces();
        bind.Single<SettingsPopupNameResolver>();
        bind.Single<SettingsNotification>().AsInterfaces();
    }
}
