/*
 * Turns two signals, an offline message shown and a change of gameplay mode, into analytics
 * events. Both handlers build their event and pass it to Send, which lets it out only while a
 * configuration toggle is on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Reports when the game goes offline and comes back, and what the player was refused meanwhile.</summary>
public sealed class OfflineModeAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator, IConfigDefaultsService configDefaults)
    : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private const string EnableOfflineModeAnalyticEventsKey = "enable_offline_mode_new_analytics";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ShowOfflineFloatingMessageSignal>(), OnFloatingMessageAppeared)
        .On(SignalBus.Get<OfflineModeChangedSignal>(), OnOfflineModeChanged);

    private void OnFloatingMessageAppeared(FloatingMessageType type) => Send(CreateEvent("offline_floating_message_impression").AddParam("source", type));

    /// <summary>
    /// Any mode but Online counts as offline, so a change between two such modes would report
    /// another entry.
    /// </summary>
    private void OnOfflineModeChanged(GameplayMode mode) => Send(CreateEvent(mode == GameplayMode.Online ? "offline_mode_exited" : "offline_mode_entered"));

    private void Send(IAnalyticsEvent analyticsEvent)
    {
        // Read at each event, so a changed toggle applies from the next signal on; without a
        // configured value nothing is sent.
        if (configDefaults.GetToggle(EnableOfflineModeAnalyticEventsKey, false))
            analyticsEvent.Send();
    }
}
