using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Consent.Push;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

public sealed class GameSettingsService(
    IUserInfo userInfo,
    IVibrationManager vibration,
    WebPages pages,
    ITermsAndConditionsService terms,
    LiveEventAnalyticsService connectionAnalytics,
    IAppCycleAnalyticsService analytics,
    IAgeVerificationService age,
    ICcpaConsentProvider consent,
    IOneTrustService oneTrust,
    IInviteFriendsService? inviteFriends = null) : IGameSettingsService, IDisposable
{
    private readonly Subscriptions _awaitedReturn = new();

    public bool IsMusicOn => Base.PlayerData.PlayerData.IsMusicOn;

    public bool IsSoundOn => Base.PlayerData.PlayerData.IsSoundOn;

    public bool IsVibrationOn => vibration.IsVibrating;

    public bool IsVibrationEnabled => false;

    public bool IsNotificationsOn => NotificationManager.NotificationsEnabled;

    public bool IsNotificationsEnabled => OneSignalService.IsEnabled;

    public bool IsPrivacyPreferencesEnabled => age.IsAdult && consent.CcpaEligible();

    public bool HasWebPages => pages.Site.Length > 0;

    public bool IsInviteFriendsButtonActive => inviteFriends?.IsFeatureFlagActive() == true && HasWebPages;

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

    public void ToggleNotifications(SettingsScreenArguments args, Action<bool> onNotificationsStateChanged)
    {
        Tell(args, "Notifications");
        if (!NotificationManager.ShouldRequestNativePermission)
        {
            SetNotifications(!Base.PlayerData.PlayerData.IsNotificationsOn, onNotificationsStateChanged);
            return;
        }

        analytics.SendNotificationPermissionNativePopupOpened("AC");
        OnReturn(() =>
        {
            analytics.SendNotificationPermissionNativePopupClosed("AC");

            // Set, not flipped: a restored state may say "on" already, on a device that had refused.
            if (NotificationManager.NativePermissionsAllowed)
                SetNotifications(true, onNotificationsStateChanged);
        });
        NotificationManager.OpenNotificationDeviceSettings();
    }

    public async Task PreloadPrivacyPreferences(CancellationToken token)
    {
        if (IsPrivacyPreferencesEnabled)
            await oneTrust.LoadOneTrust(token);
    }

    public async Task OpenPrivacyPreferences(CancellationToken token)
    {
        analytics.SendSettingsPrivacyPreferencesClickedStat();
        try
        {
            var isLoaded = await oneTrust.LoadOneTrust(token);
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

    public void OpenInviteFriends(SettingsScreenArguments args)
    {
        Tell(args, "Invite Friends");
        NativeShareExtension.ShareWithNative(
            $"{pages.Site}/invite?from={Uri.EscapeDataString(userInfo.UserIdHash ?? "")}", $"{Text.Of("INVITE_FRIENDS_MESSAGE")}");
    }

    public void OpenPrivacyPolicy(SettingsScreenArguments args)
    {
        analytics.SendSettingsPrivacyPolicyClickedStat();
        OnReturn(() => analytics.SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource.SettingsPopup));
        Open(args, "Privacy Policy", terms.GetLocalizedPrivacyURL());
    }

    public void OpenTermsAndConditions(SettingsScreenArguments args)
    {
        analytics.SendSettingsTermsConsClickedStat();
        OnReturn(() => analytics.SendTermsAndConditionsUrlOpenedStat(TermsAndConditionsSource.SettingsPopup));
        Open(args, "Terms", terms.GetLocalizedTermsAndConditionsURL());
    }

    public void DeleteAccount(SettingsScreenArguments args)
    {
        analytics.SendDeleteAccountClicked();
        Open(args, "Delete Account", $"{pages.Site}/privacy-request/");
    }

    public void OpenSupport(SettingsScreenArguments args)
    {
        var ids = Uri.EscapeDataString($"&device_id={userInfo.ClientDeviceId}&user_id={userInfo.UserId}");
        Open(args, "Support", $"{pages.Support}/hc/{Localisation.Language}/requests/new?body=0&subject=0{ids}");
    }

    public void OpenSupportWithError(string errorDescription, string reason, string impressionSource)
    {
        connectionAnalytics.SendErrorPopupClick(impressionSource, reason, "support");
        var subject = Uri.EscapeDataString($"Technical Error: {errorDescription} | User: {userInfo.UserId}");
        var description = Uri.EscapeDataString(
            $"Error: {errorDescription}\nReason: {reason}\nUser ID: {userInfo.UserId}\nDevice ID: {userInfo.ClientDeviceId}");
        Links.Open($"{pages.Support}/hc/{Localisation.Language}/requests/new?subject={subject}&tf_description={description}");
    }

    public void Dispose() => _awaitedReturn.Dispose();

    private static void SetNotifications(bool isOn, Action<bool> onChanged)
    {
        Base.PlayerData.PlayerData.IsNotificationsOn = isOn;
        SignalBus.Get<NotificationsStateUpdatedSignal>().Invoke("settings");
        onChanged(NotificationManager.NotificationsEnabled);
    }

    /// <summary>Reports once, when the window has the player back from what was opened last.</summary>
    private void OnReturn(Action report)
    {
        _awaitedReturn.Clear();
        _awaitedReturn.On(SignalBus.Get<OnApplicationFocusSignal>(), hasFocus =>
        {
            if (!hasFocus)
                return;

            _awaitedReturn.Clear();
            report();
        });
    }

    private void Open(SettingsScreenArguments args, string button, string address)
    {
        Tell(args, button);
        Links.Open(address);
    }

    private void Tell(SettingsScreenArguments args, string button) => analytics.SendInsideSettingsButtonClickedStat(args.Location, button);
}

[RootInstaller]
public sealed class SettingsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GameSettingsService>().AsInterfaces();
        bind.Single<StandInPowerSaving>().AsInterfacesAndSelf();
        bind.Single<FrameRateService>().AsInterfacesAndSelf();
        bind.Single<SettingsPopupNameResolver>();
        bind.Single<SettingsNotification>().AsInterfaces();
    }
}
