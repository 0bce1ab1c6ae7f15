/*
 * Fills an event in a fixed order: session and device values, then player values if the saved data
 * are loaded, then connection state and a snapshot of the action sequencer. Its own values and
 * those from ParameterSources alternate, because a parameter that a feature replaces is first
 * written here with a default, and the feature's group is asked for afterwards. No state is kept
 * between events: what changes is read anew at each call.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Parameters;

/// <summary>Writes into a new event how session, device, player and running events stand at that moment.</summary>
/// <remarks>The services that report events themselves are taken lazily, or neither could be built first.</remarks>
public sealed class GameAnalyticsEventDecorator(
    IUserInfo userInfo,
    VLMAnalytics front,
    ParameterSources features,
    IGameStateManager gameState,
    IVibrationManager vibration,
    Lazy<IInternetReachabilityService> reachability,
    Lazy<ConfigurationService> configuration,
    Lazy<IWebSocketService> socket,
    Lazy<IOfflineService> offline,
    Lazy<IActionSequencerService> sequencer) : IAnalyticsEventDecorator
{
    private const string NoAdvertisingId = "00000000-0000-0000-0000-000000000000";
    /// <summary>
    /// The division by this is one of whole numbers and drops the rest: 3500 MB gives 3, and less
    /// than 1024 MB gives 0.
    /// </summary>
    private const int MegabytesInGigabyte = 1024;

    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
        AddSessionParams(analyticsEvent);
        // The player values come from saved data, so events sent before these are loaded lack
        // those parameters altogether instead of carrying misleading defaults.
        if (AnalyticsWrapperSender.Instance.IsLocalDataLoaded)
            AddPlayerParams(analyticsEvent);

        // Only events of the first session carry this parameter; in later ones the key is absent,
        // not null.
        if (front.IsFirstSession)
            analyticsEvent.AddParam("first_open_time", front.UserData.FirstTouchTimestamp);
        // Outside the check for loaded data, so these and the sequencer's values are also in the
        // earliest events.
        analyticsEvent.AddParam("ws_open", socket.Value.IsOpen).AddParam("is_offline", offline.Value.IsOffline);
        AddActionSequencerParams(analyticsEvent);
    }

    private void AddSessionParams(IAnalyticsEvent analyticsEvent)
    {
        // Some values here are only defaults: "is_lat", "advertising_id", "fb_id",
        // "push_notifications_status", "push_allowed" and "push_allowed_OS" stay as written unless
        // a feature replaces them at the end of this method. "push_allowed_OV" is different: it is
        // the player's own setting in the game.
        analyticsEvent
            .AddParam("session_id", front.GetSessionIdText())
            .AddParam("session_number", front.UserData.AmountSession)
            .AddParam("is_lat", true.ToAnalyticsBool())
            .AddParam("push_notifications_status", false.ToAnalyticsBool())
            .AddParam("qiro_id", userInfo.QiroId)
            .AddParam("system_device_id", userInfo.SystemDeviceId)
            .AddParam("fb_id", null)
            .AddParam("language", GameLanguages.OfDevice)
            .AddParam("advertising_id", NoAdvertisingId)
            .AddParam("country_code", userInfo.CountryCode)
            .AddParam("client_device_id", userInfo.ClientDeviceId)
            .AddParam("is_internet_active", reachability.Value.IsConnected)
            .AddParam("device_memory", (long)Platform.MemoryInMB / MegabytesInGigabyte)
            .AddParam("config_version", configuration.Value.CurrentConfigVersion)
            .AddParam("push_allowed", false)
            .AddParam("push_allowed_OV", Player.IsNotificationsOn)
            .AddParam("push_allowed_OS", false)
            .AddParam("cheats_enabled", false)
            .AddParam("build_number", PlatformApplication.BuildNumber)
            .AddParam("game_state", gameState.GameState)
            .AddParam("sound", Player.IsSoundOn)
            .AddParam("music", Player.IsMusicOn)
            .AddParam("vibration", vibration.IsVibrating);
        // TryAdd keeps a "user_id" that the event already has, so whoever creates an event can set
        // another one beforehand.
        analyticsEvent.AsDictionary().TryAdd("user_id", userInfo.UserId);
        // Must follow the defaults above. Asked for earlier, the features' real values would be
        // overwritten by them.
        features.Add(analyticsEvent, ParameterGroup.AdvertisingId, ParameterGroup.Notifications, ParameterGroup.SocialId);
    }

    /// <summary>
    /// Reads the player's saved data directly, so the caller must first make sure that they are
    /// loaded. The groups are asked for between the game's own parameters, which sets the place of
    /// each feature's share in the event.
    /// </summary>
    private void AddPlayerParams(IAnalyticsEvent analyticsEvent)
    {
        features.Add(analyticsEvent, ParameterGroup.Boosters);
        analyticsEvent
            .AddParam("level", Player.Progress)
            .AddParam("coins", Player.Coin)
            .AddParam("lotus", Player.Lotus)
            .AddParam("life", LifeSystemData.CurrentLifeCount);
        features.Add(analyticsEvent, ParameterGroup.Journey);
        analyticsEvent
            .AddParam("is_migrated_existing_user", Player.CoinMigration == MigrationStatus.On)
            .AddParam("is_migrated_new_user", Player.IsUserStartWithNewCoinsEconomy)
            .AddParam("attempt_number", LevelOptionsData.AttemptNumber);
        features.Add(analyticsEvent, ParameterGroup.Pass, ParameterGroup.LevelTag, ParameterGroup.Promotions, ParameterGroup.Avatar);

        // The default goes in before AvailableLevels is asked for, so the key exists even if no
        // feature answers; -1 then tells "unknown" apart from a real count of 0.
        analyticsEvent.AddParam("consecutive_available_levels", -1);
        features.Add(analyticsEvent, ParameterGroup.AvailableLevels, ParameterGroup.InterstitialAds, ParameterGroup.BubbleStreak);
        features.Add(analyticsEvent, ParameterGroup.PassEvent, ParameterGroup.RoundProgress, ParameterGroup.PreBoosters, ParameterGroup.SuperBooster);
        AddCalendricEventsParams(analyticsEvent);
        AddLiveEventParam(analyticsEvent);

        // Written as null first so that the key is present without a source for EndOfContent,
        // which has to come after it to replace the value.
        analyticsEvent.AddParam("is_in_eoc", null);
        features.Add(analyticsEvent, ParameterGroup.EndOfContent);
    }

    private void AddCalendricEventsParams(IAnalyticsEvent analyticsEvent) => features.Add(
        analyticsEvent, ParameterGroup.GoldenTileQuest, ParameterGroup.GeneralWinStreak, ParameterGroup.FortunePath, ParameterGroup.RewardMultiplier);

    private void AddLiveEventParam(IAnalyticsEvent analyticsEvent)
    {
        // League comes before "is_in_ov" and the invitations after it; moving a group moves its
        // parameters within the event.
        features.Add(analyticsEvent, ParameterGroup.League, ParameterGroup.LevelId, ParameterGroup.Collectable);
        analyticsEvent.AddParam("is_in_ov", Player.QiroMasterJoined());
        features.Add(analyticsEvent, ParameterGroup.InviteFriends, ParameterGroup.VanityIsland);
    }

    private void AddActionSequencerParams(IAnalyticsEvent analyticsEvent)
    {
        // One snapshot serves all the parameters below, so they describe the same moment. Asking
        // the sequencer for each value could pair a running action with the elapsed time of the
        // next one.
        var snapshot = sequencer.Value.GetSnapshot();
        analyticsEvent
            .AddParam("sequencer_active_sequence", snapshot.ActiveSequence)
            .AddParam("sequencer_running_action", snapshot.RunningAction)
            .AddParam("sequencer_running_action_path", snapshot.RunningActionPath)
            .AddParam("sequencer_running_action_elapsed_sec", snapshot.RunningActionElapsedSeconds)
            .AddParam("sequencer_is_paused", snapshot.IsPaused)
            .AddParam("sequencer_pending_count", snapshot.PendingActionsCount)
            .AddParam("sequencer_pending_actions", snapshot.PendingActions)
            .AddParam("sequencer_last_finished_action", snapshot.LastFinishedAction)
            .AddParam("sequencer_last_finished_result", snapshot.LastFinishedActionResult)
            .AddParam("sequencer_sec_since_last_finished", snapshot.SecondsSinceLastActionFinished);
    }
}
