/*
 * Sends an analytics event for each of the five push signals declared here. OneSignalService
 * raises the signals, and Listen ties them to the handlers. The handlers read the user id, the
 * opt-in state and the tags from the SDK at the moment of the signal, so the SDK must be changed
 * before the signal is raised. The one piece of state is the mark for a newly registered user, set
 * from outside and cleared after a tags event.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Consent.Push;

/// <summary>Whether the push service has started.</summary>
public sealed class OneSignalInitializedSignal : Signal<bool>;

/// <summary>The player was subscribed to pushes; says where.</summary>
public sealed class OneSignalPushRegisterSignal : Signal<string>;

/// <summary>The player was unsubscribed; says where.</summary>
public sealed class OneSignalPushUnregisterSignal : Signal<string>;

/// <summary>The player's tags were sent: the occasion, and whether it worked.</summary>
public sealed class OneSignalDataTagsUpdateSignal : Signal<string, bool>;

/// <summary>The player has tapped a push: its body and its id.</summary>
public sealed class OneSignalNotificationClickedSignal : Signal<string, string>;

/// <summary>Turns the signals of the push service into events.</summary>
public sealed class OneSignalAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IPushSdk sdk)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    /// <summary>
    /// Stays set across the register event and the first tags event, so that both can carry it.
    /// </summary>
    private bool _isNewRegisteredUser;

    public void MarkFirstRegisterFlag() => _isNewRegisteredUser = true;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<OneSignalInitializedSignal>(), OnInitialized)
        .On(SignalBus.Get<OneSignalPushRegisterSignal>(), OnRegistered)
        .On(SignalBus.Get<OneSignalPushUnregisterSignal>(), OnUnregistered)
        .On(SignalBus.Get<OneSignalDataTagsUpdateSignal>(), OnTagsUpdated)
        .On(SignalBus.Get<OneSignalNotificationClickedSignal>(), OnClicked);

    private static string Reason(bool isSuccess) => isSuccess ? "success" : "fail";

    private void OnInitialized(bool isSuccess) => CreateEvent("onesignal_SDK_initialized").AddParam("reason", Reason(isSuccess)).Send();

    private void OnRegistered(string source) => CreateEvent("push_register_complete")
        .AddParam("source", source)
        .AddParam("reason", Reason(sdk.OptedIn))
        .AddParam("one_signal_player_id", sdk.UserId)
        .AddParam("is_new_one_signal_player_id", _isNewRegisteredUser)
        .Send();

    private void OnUnregistered(string source) => CreateEvent("push_unregister_complete")
        .AddParam("source", source)
        .AddParam("reason", Reason(!sdk.OptedIn))
        .AddParam("one_signal_player_id", sdk.UserId)
        .Send();

    private void OnTagsUpdated(string source, bool isSuccess)
    {
        CreateEvent("onesignal_data_updated")
            .AddParam("source", source)
            .AddParam("reason", Reason(isSuccess))
            .AddParam("is_new_one_signal_player_id", _isNewRegisteredUser)
            .AddParam("one_signal_player_id", sdk.UserId)
            .AddParam("user_segment", JsonConvert.SerializeObject(sdk.Tags))
            .Send();
        // Cleared after the event is built, and after a failed update as well. Tag updates without
        // a source raise no signal and so leave the mark set.
        _isNewRegisteredUser = false;
    }

    private void OnClicked(string body, string id) => CreateEvent("opened_from_push").AddParam("msg", body).AddParam("campaign_id", id).Send();
}
