using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>The backend's wish that an event shows itself.</summary>
/// <param name="Sequencer">Where: "lobby", "level" or "vanity"; anything else means all three.</param>
public sealed record PushedLiveOpShowResponse(string? EventId, string? NotificationType, string? Sequencer, string? Reason);

public sealed record PushedLiveOpShowPayload(string? NotificationType, SequenceKind SequenceKind, string? Reason);

/// <summary>Asks the event whose id is the key to show itself.</summary>
public sealed class PushedLiveOpShowDataFetchedSignal : IdentitySignal<string, PushedLiveOpShowPayload>;

/// <summary>Hands a pushed show to the event that it names.</summary>
public sealed class PushedLiveOpShowListenerService(IWebSocketChannelService websocketService, IMetricsReporter metricsReporter) : IListener
{
    public const string PushedLiveOpShowTopic = "liveopShow";

    public void Listen(Subscriptions signals) => signals.OnTopic<PushedLiveOpShowResponse>(websocketService, PushedLiveOpShowTopic, OnLiveopShow);

    private void OnLiveopShow(PushedLiveOpShowResponse response)
    {
        var kinds = response.Sequencer switch
        {
            "lobby" => SequenceKind.Lobby,
            "level" => SequenceKind.Level,
            "vanity" => SequenceKind.Vanity,
            _ => SequenceKind.Lobby | SequenceKind.Level | SequenceKind.Vanity,
        };
        SignalBus.Get<PushedLiveOpShowDataFetchedSignal>().Invoke(response.EventId, new(response.NotificationType, kinds, response.Reason));
        metricsReporter.Send(
            "client_pushed_liveops_show", [new("event_id", response.EventId), new("source", response.Sequencer), new("type", response.NotificationType)]);
    }
}
