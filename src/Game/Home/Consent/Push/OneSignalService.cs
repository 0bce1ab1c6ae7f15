/*
 * Starts the push SDK, logs the player in, and keeps opt-in, consent and tags up to date.
 * Initialize and the game-data signal may come in either order; SetupOneSignalLoginData goes on
 * when both have happened. After that, a return from the background or a changed notification
 * setting brings the subscription and the tags up to date. The flags _isInitialized and IsEnabled
 * decide how far each step goes, and calls that can fail run through Guarded or a catch of their
 * own. Results leave as signals, which OneSignalAnalyticsService turns into events.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.Home.Consent.Push;

/// <summary>The push service, started once after the login.</summary>
public interface IOneSignalService
{
    void Initialize();
}

/// <summary>Keeps the push subscription in line with the player's setting and the remote switch. No failure leaves it.</summary>
public sealed class OneSignalService(
    IConfigDefaultsService toggles,
    IUserInfo userInfo,
    ILogger logger,
    IPushSdk sdk,
    OneSignalAnalyticsService analytics,
    ProfileInformationService profile,
    Lazy<IQiroMasterProgressService> league) : IOneSignalService, IService
{
    private const string AppKey = "oravine-vale";
    private const string LogTag = "OneSignal";
    private const string OneSignalLoggedInKey = "one_signal_logged_in";
    private const string FirstLoginSourceTag = "first_login";
    private const string SubscriptionFailed = "OneSignal subscription (login) failed! Error: ";

    private readonly Subscriptions _subscriptions = new();
    private bool _gameDataLoaded;
    /// <summary>
    /// True even if the start failed, so that the failure is still announced; _isInitialized tells
    /// whether it worked.
    /// </summary>
    private bool _wasStartTried;
    private bool _isInitialized;
    /// <summary>
    /// Set when the SDK reports a subscription where there was no id before; it decides whether the
    /// first login is announced.
    /// </summary>
    private bool _isNewUser;

    /// <summary>The remote switch, as it stood at the login.</summary>
    public static bool IsEnabled { get; private set; }

    public Task InitializeAsync()
    {
        // Static, so it outlives the instance; without the reset a new session would begin with
        // the switch of the last one.
        IsEnabled = false;
        _subscriptions
            .On<GameDataLoadedSignal>(OnGameDataLoaded)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause)
            .On(SignalBus.Get<NotificationsStateUpdatedSignal>(), UpdateNotificationSubscription);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // Also lets go of the SDK's click and display events, which StartSdk adds to the same
        // collection.
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Initialize()
    {
        logger.Info("Initialize called", LogTag);
        // A start that failed may be tried again by another call; one that worked is not repeated.
        if (_isInitialized)
            return;

        Guarded(StartSdk, "Exception during initialization", "OneSignal initialization failed! Error: ");
        _wasStartTried = true;
        SetupOneSignalLoginData();
    }

    /// <summary>
    /// Null, the epoch itself and earlier times give "0". Fractions are cut off: a time 90.9
    /// seconds after the epoch in UTC gives "90".
    /// </summary>
    private static string UnixSeconds(DateTime? time) =>
        time > DateTime.UnixEpoch ? $"{(long)(Stage.Clock.ToUtc(time.Value) - DateTime.UnixEpoch).TotalSeconds}" : "0";

    private static void ForegroundWillDisplay(PushNotification notification)
    {
        // The message is held back in two ways: by the flag on it, and by cancelling its Android
        // id with the notification manager.
        notification.IsDisplayPrevented = true;
        NotificationManager.CancelNotificationById(notification.AndroidNotificationId);
    }

    private static void ClickedNotification(PushNotification notification) =>
        SignalBus.Get<OneSignalNotificationClickedSignal>().Invoke(notification.Body, notification.NotificationId);

    private void StartSdk()
    {
        logger.Info("Starting OneSignal SDK initialization", LogTag);
        // Comes before the handlers are added: if it throws, none is attached, and a later try
        // does not attach them twice.
        sdk.Initialize(AppKey);
        _subscriptions
            .On<PushNotification>(add => sdk.Clicked += add, remove => sdk.Clicked -= remove, ClickedNotification)
            .On<PushNotification>(add => sdk.ForegroundWillDisplay += add, remove => sdk.ForegroundWillDisplay -= remove, ForegroundWillDisplay);

        // The service and its SDK end together, with their container.
        sdk.SubscriptionChanged += OnNewUserSubscriptionChanged;
        // Set before the login, so a login that fails still leaves the SDK counted as started.
        _isInitialized = true;
        LoginUser();
    }

    private void LoginUser()
    {
        IsEnabled = toggles.GetToggle("onesignal_push_notifications", false);
        logger.Info($"LoginUser checks - IsEnabled: {IsEnabled}, _isInitialized: {_isInitialized}", LogTag);
        logger.Info($"logging in with userId: {userInfo.UserId}", LogTag);
        Guarded(() => sdk.Login(userInfo.UserId), "OneSignal user login FAILED", SubscriptionFailed);

        logger.Info(IsEnabled ? "Feature toggle is ON" : "Feature toggle is OFF", LogTag);
        // Acts only when the switch differs from the stored value. Stored true with the switch now
        // off opts the player out and stores false; at the next login both are false and nothing
        // is done.
        if (IsEnabled != Preferences.Current.GetBool(OneSignalLoggedInKey))
            Guarded(FollowSwitch, IsEnabled ? "OneSignal user opt-in FAILED" : "OneSignal opt-out FAILED", SubscriptionFailed);
    }

    private void FollowSwitch()
    {
        sdk.ConsentGiven = IsEnabled;
        sdk.OptedIn = IsEnabled && NotificationManager.NativePermissionsAllowed;
        // Written last: if a line above throws, the old value stays and the next login tries
        // again.
        Preferences.Current.Set(OneSignalLoggedInKey, IsEnabled);
    }

    private void OnNewUserSubscriptionChanged(PushSubscription previous, PushSubscription current)
    {
        // A former id means that the device was already registered and the subscription has merely
        // changed.
        if (!string.IsNullOrEmpty(previous.Id))
            return;

        _isNewUser = true;
        analytics.MarkFirstRegisterFlag();
    }

    private void OnGameDataLoaded()
    {
        _gameDataLoaded = true;
        SetupOneSignalLoginData();
    }

    // Needs both the player's data and the SDK's start, whichever comes last.
    private void SetupOneSignalLoginData()
    {
        if (!_gameDataLoaded || !_wasStartTried)
            return;

        SignalBus.Get<OneSignalInitializedSignal>().Invoke(_isInitialized);
        UpdateNotificationSubscription(FirstLoginSourceTag);
        SendDataTags("login");
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused || !_gameDataLoaded)
            return;

        SendDataTags("back_from_background");
        // Catches a permission that was changed in the system settings while the game was in the
        // background.
        if (_isInitialized && sdk.OptedIn != NotificationManager.NotificationsEnabled)
            UpdateNotificationSubscription("settings");
    }

    private void UpdateNotificationSubscription(string source)
    {
        // With the remote switch off the subscription is left as FollowSwitch set it.
        if (!_isInitialized || !IsEnabled)
            return;

        var isWanted = NotificationManager.NotificationsEnabled;
        sdk.ConsentGiven = isWanted;
        Guarded(() => sdk.OptedIn = isWanted, "OneSignal user opt-in FAILED", SubscriptionFailed);
        // A returning player's first login brings the SDK into line without a signal. Any other
        // source, such as "settings", is announced for everyone.
        if (source != FirstLoginSourceTag || _isNewUser)
        {
            Signal<string> signal = isWanted ? SignalBus.Get<OneSignalPushRegisterSignal>() : SignalBus.Get<OneSignalPushUnregisterSignal>();
            signal.Invoke(source);
        }

        // The empty source writes the tags without raising a signal, so the caller's own
        // SendDataTags("login") is the one that is counted.
        SendDataTags("");
    }

    private void SendDataTags(string source)
    {
        // Nothing is written for a player who has notifications turned off.
        if (!_isInitialized || !NotificationManager.NotificationsEnabled)
            return;

        var isSent = true;
        try
        {
            // The catch covers reading the player's data as well as writing. Tags set before an
            // exception stay set, and the signal then carries false.
            WriteTags(sdk.Tags);
        }
        catch (Exception e)
        {
            isSent = false;
            TrackErrorMessage($"Updating One Signal data tags failed! Error: {e.Message}");
        }

        if (source.Length > 0)
            SignalBus.Get<OneSignalDataTagsUpdateSignal>().Invoke(source, isSent);
    }

    private void WriteTags(IDictionary<string, string> tags)
    {
        tags["first_install_date"] = UnixSeconds(PlayerData.FirstSession);
        tags["app_version"] = PlatformApplication.Version;
        tags["device_id"] = userInfo.ClientDeviceId ?? "";
        tags["profile"] = profile.ProfileId ?? "";
        tags["profile_group"] = profile.ProfileGroup ?? "";
        // The last entry of the history is taken as the latest purchase; an empty history gives
        // null and so "0".
        tags["last_purchase_date"] = UnixSeconds(StoreData.PlayerActivityTrackRecord.buyHistory.LastOrDefault()?.dateTime);
        // Progress counts from zero, so a player with Progress 0 is tagged with level "1".
        tags["level"] = $"{PlayerData.Progress + 1}";
        tags["coins"] = $"{PlayerData.Coin}";
        tags["lives"] = $"{LifeSystemData.CurrentLifeCount}";
        tags["lotuses"] = $"{PlayerData.Lotus}";
        // Here "0" means not joined; a member with Round 0 gets "1". The league service is
        // resolved when its value is first asked for.
        tags["qiro_master_level"] = league.Value.HasJoined() ? $"{PlayerData.Round + 1}" : "0";
    }

    private void Guarded(Action call, string failure, string trackedPrefix)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            // Logged twice: here with the whole exception, and then as a short message with the
            // user id.
            logger.Error($"{failure}: {e}", LogTag);
            TrackErrorMessage(trackedPrefix + e.Message);
        }
    }

    /// <summary>
    /// Before the login there is no user id, and the message goes out unchanged.
    /// </summary>
    private void TrackErrorMessage(string message) => logger.Error(sdk.UserId is { } id ? $"{message}OneSignal_ID:{id}" : message, LogTag);
}

[RootInstaller]
public sealed class OneSignalServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StandInPushSdk>().AsInterfacesAndSelf();
        // Bound as itself too, since OneSignalService asks for the class and not for an interface.
        bind.Single<OneSignalAnalyticsService>().AsInterfacesAndSelf();
        bind.Single<OneSignalService>().AsInterfaces();
        bind.Single<PushParameters>().AsInterfaces();
    }
}
