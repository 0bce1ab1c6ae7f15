/*
 * Answers what the settings may show and carries out what their buttons do: it flips stored
 * switches, leads to the device's notification settings, opens pop-ups and web pages, and reports
 * the clicks. A click made in the settings goes through Tell, which takes the location from the
 * arguments, and one that leads to a page goes through Open, which calls Tell and then opens the
 * address. Reports that wait for the player to come back share _awaitedReturn by way of OnReturn.
 * The installer binds the service as a single instance, together with the frame rate and
 * power-saving services it relies on.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Haptics;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Consent.Push;
using Oravine.Game.Home.Social;
using Oravine.Game.Home.Social.InviteFriends;
using Oravine.Game.Home.Social.InviteFriends.Opening;
using Oravine.Game.Home.Social.InvitePartner;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials;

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
    TutorialsDataModel tutorials,
    IInviteFriendsService inviteFriends,
    InviteFriendsManualOpenService invitations,
    IInvitePartnerProvider partners,
    FrameRateService frameRate,
    IReadOnlyList<IHaptics> motors) : IGameSettingsService, IDisposable
{
    private const string InvitePartnerButtonWithoutEventTooltipKey = "partner_info_no_event";
    private const string InvitePartnerButtonDisableTooltipKey = "partner_info_dis";
    private const double InvitePartnerSeconds = 2;

    private readonly Subscriptions _awaitedReturn = new();
    /// <summary>
    /// False while an invitation is being opened, so that a second press is neither reported nor
    /// acted on.
    /// </summary>
    private bool _canPressToInviteFriendsButton = true;

    public bool IsMusicOn => PlayerData.IsMusicOn;

    public bool IsSoundOn => PlayerData.IsSoundOn;

    public bool IsVibrationOn => vibration.IsVibrating;

    /// <summary>
    /// With no motor registered the count is 0, and the answer is false before VibrationData is
    /// asked.
    /// </summary>
    public bool IsVibrationEnabled => motors.Count > 0 && VibrationData.IsVibrationEnabled();

    public bool IsNotificationsOn => NotificationManager.NotificationsEnabled;

    public bool IsNotificationsEnabled => OneSignalService.IsEnabled;

    public bool IsPrivacyPreferencesEnabled => age.IsAdult && consent.CcpaEligible();

    public bool HasWebPages => pages.Site.Length > 0;

    public bool IsSocialLoginEnabled => SocialLoginConfigData.Instance.model.enabled;

    /// <summary>
    /// One stored id is enough, so signing out has to empty both, as LogOutAreYouSurePopUp does.
    /// </summary>
    public bool IsUserAlreadyLoggedIn => !string.IsNullOrEmpty(SocialLoginData.FacebookId) || !string.IsNullOrEmpty(SocialLoginData.AppleId);

    /// <summary>
    /// Needs the feature flag and also the tutorial's note that the feature is unlocked; without a
    /// note it counts as locked.
    /// </summary>
    public bool IsInviteFriendsButtonActive => inviteFriends.IsFeatureFlagActive() && tutorials.GetMetaData("InviteFriendsFtue", "is_feature_unlocked", false);

    public bool IsInvitePartnerButtonEnabled => partners.IsButtonActive();

    /// <summary>
    /// Empty while the button can be used. Otherwise an active event gives "partner_info_dis", and
    /// no event gives "partner_info_no_event".
    /// </summary>
    public string InvitePartnerButtonTooltipKey =>
        IsInvitePartnerButtonEnabled ? "" : partners.IsActiveEvent() ? InvitePartnerButtonDisableTooltipKey : InvitePartnerButtonWithoutEventTooltipKey;

    public bool IsHighFpsDeviceCapable => FrameRateService.IsHighFpsDeviceCapable;

    // Other users of the machine can read with what a browser is started, and whoever knows the id itself can log in as this player.
    private string DeviceHash => StringUtils.Hash256(userInfo.ClientDeviceId ?? "");

    /// <summary>
    /// The language is part of the path. If the current one is not supported, the address ends in
    /// /hc/en-us/requests/new.
    /// </summary>
    private string NewSupportRequest =>
        $"{pages.Support}/hc/{(LocalizationUtil.DoesSupportTheCurrentLanguage() ? Localisation.Language : "en-us")}/requests/new";

    public void UpdateFps() => frameRate.UpdateFps();

    /// <summary>
    /// Returns the value read back after the change, not the one asked for, so the caller can show
    /// what really holds; the sound and vibration toggles do the same. Without a MusicManager only
    /// the stored switch changes.
    /// </summary>
    public bool ToggleMusic(SettingsScreenArguments args)
    {
        PlayerData.IsMusicOn = !IsMusicOn;
        MusicManager.Instance?.MusicSwitchButtonDown(args.IsInLevel);
        Tell(args, "Music Toggle");
        return IsMusicOn;
    }

    public bool ToggleSound(SettingsScreenArguments args)
    {
        PlayerData.IsSoundOn = !IsSoundOn;
        Tell(args, "Sound Toggle");
        return IsSoundOn;
    }

    public bool ToggleVibration(SettingsScreenArguments args)
    {
        vibration.IsVibrating = !IsVibrationOn;
        Tell(args, "Vibration Toggle");
        return IsVibrationOn;
    }

    /// <summary>
    /// If no native permission has to be asked for, the stored choice is flipped at once. Otherwise
    /// the device settings open and nothing changes until the player returns; the callback then
    /// runs only if the permission is there, so after a refusal the caller hears nothing.
    /// </summary>
    public void ToggleNotifications(SettingsScreenArguments args, Action<bool> onNotificationsStateChanged)
    {
        // Has to come before the switch, unlike in the toggles above: the report works out its
        // reason from PlayerData.IsNotificationsOn and would say the opposite afterwards.
        Tell(args, "Notifications");
        if (!NotificationManager.ShouldRequestNativePermission)
        {
            SetNotifications(!PlayerData.IsNotificationsOn, onNotificationsStateChanged);
            return;
        }

        analytics.SendNotificationPermissionNativePopupOpened("AC");
        // Subscribed before the device settings open, so that the return from them cannot be
        // missed.
        OnReturn(() =>
        {
            analytics.SendNotificationPermissionNativePopupClosed("AC");

            // Set, not flipped: a restored state may say "on" already, on a device that had refused.
            if (NotificationManager.NativePermissionsAllowed)
                SetNotifications(true, onNotificationsStateChanged);
        });
        NotificationManager.OpenNotificationDeviceSettings();
    }

    /// <summary>
    /// Loads OneTrust ahead of OpenPrivacyPreferences, and does nothing for a player to whom the
    /// preferences are not offered.
    /// </summary>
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
            // The load may take a while, and by then the player may have left or the interface may
            // be gone; neither the preferences nor an error should appear then. If the load throws
            // on cancellation instead, the catch below ends it just as quietly.
            if (token.IsCancellationRequested || UIContainer.Instance is not { } root)
                return;
            if (isLoaded)
                root.ScreenManager.OpenScreen("PrivacyPreferencesPopUp");
            else
                ShowError(SomethingWentWrongPopUpType.CCPA);
        }
        catch (OperationCanceledException)
        {
            // The player has left the settings.
        }
    }

    public void OpenInviteFriends(SettingsScreenArguments args)
    {
        if (!_canPressToInviteFriendsButton)
            return;
        Tell(args, "Invite Friends");
        TryInviteFriends().Forget();
    }

    /// <summary>
    /// The listeners of the signal do the opening; the task only waits for it, two seconds at most.
    /// Pressed at 10 on the stage clock, it ends at 12 or as soon as the pop-up is open. Without a
    /// running event no signal is sent, but the wait is the same.
    /// </summary>
    public Task OpenInvitePartner(SettingsScreenArguments args)
    {
        Tell(args, "Invite Partners");
        if (partners.Data is { } running)
            SignalBus.Get<SettingBadgeButtonClickSignal>().Invoke(running.EventId);
        var end = Stage.Clock.Time + InvitePartnerSeconds;
        return Wait.Until(() => partners.IsPopupOpen || Stage.Clock.Time >= end);
    }

    public void OpenPrivacyPolicy(SettingsScreenArguments args)
    {
        analytics.SendSettingsPrivacyPolicyClickedStat();
        // The click is reported at once, the opened page only when the window has the focus again.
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
        // The ids are escaped together with their "&" and "=", so they stay inside the subject,
        // which begins 0%26device_id%3D, and do not become parameters of the address.
        var ids = Uri.EscapeDataString($"&device_id={DeviceHash}&user_id={userInfo.UserId}");
        Open(args, "Support", $"{NewSupportRequest}?body=0&subject=0{ids}&ticket_form_id={pages.SupportFormId}");
    }

    /// <summary>
    /// Has no settings arguments, so it goes past Tell and Open: the click is reported with
    /// impressionSource through the connection analytics, and the link is opened directly.
    /// </summary>
    public void OpenSupportWithError(string errorDescription, string reason, string impressionSource)
    {
        connectionAnalytics.SendErrorPopupClick(impressionSource, reason, "support");
        var subject = Uri.EscapeDataString($"Technical Error: {errorDescription} | User: {userInfo.UserId}");
        // Escaping also turns each line break into %0A, so the description keeps its separate
        // lines within one parameter.
        var description = Uri.EscapeDataString(
            $"Error: {errorDescription}\nReason: {reason}\nUser ID: {userInfo.UserId}\nDevice ID: {DeviceHash}");
        Links.Open(
            $"{NewSupportRequest}?subject={subject}&tf_description={description}&ticket_form_id={pages.SupportFormId}&tf_{pages.SupportFieldId}=inapp_ov_account_technical");
    }

    /// <summary>
    /// Drops a report that is still waiting, so that none is sent after the service is gone.
    /// </summary>
    public void Dispose() => _awaitedReturn.Dispose();

    private static void SetNotifications(bool isOn, Action<bool> onChanged)
    {
        PlayerData.IsNotificationsOn = isOn;
        SignalBus.Get<NotificationsStateUpdatedSignal>().Invoke("settings");
        // Passes on the manager's answer and not isOn, so that the caller shows the same as
        // IsNotificationsOn does.
        onChanged(NotificationManager.NotificationsEnabled);
    }

    private async Task TryInviteFriends()
    {
        // Set before the first await, so it already holds when OpenInviteFriends returns.
        _canPressToInviteFriendsButton = false;
        try
        {
            if (!await invitations.TryShowMainPopupAsync("LobbySettingsClicked"))
                invitations.TellWhyNot();
        }
        finally
        {
            // Stands in the finally block so that the button works again even if the attempt
            // throws.
            _canPressToInviteFriendsButton = true;
        }
    }

    private static void ShowError(SomethingWentWrongPopUpType type) =>
        UIContainer.Instance?.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, type));

    /// <summary>Reports once, when the window has the player back from what was opened last.</summary>
    private void OnReturn(Action report)
    {
        // One report can wait at a time: if the terms are opened before the player is back from
        // the privacy policy, the report for the policy is dropped.
        _awaitedReturn.Clear();
        _awaitedReturn.On(SignalBus.Get<OnApplicationFocusSignal>(), hasFocus =>
        {
            // Leaving the window raises the signal too, with false; that must not use up the
            // report.
            if (!hasFocus)
                return;

            // Cleared before the report runs, so it is sent once, and a report that called
            // OnReturn itself would keep its new subscription.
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
        // Bound under its own type as well, because IsOn can be set only there; IPowerSaving just
        // reads it.
        bind.Single<StandInPowerSaving>().AsInterfacesAndSelf();
        // GameSettingsService asks for the class itself, so binding the interfaces alone would not
        // be enough.
        bind.Single<FrameRateService>().AsInterfacesAndSelf();
        bind.Single<SettingsPopupNameResolver>();
        bind.Single<SettingsNotification>().AsInterfaces();
    }
}
