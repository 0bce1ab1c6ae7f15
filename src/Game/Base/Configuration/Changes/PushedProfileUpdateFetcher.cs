/*
 * Turns a profile-update message from the web socket channel into a signal for the rest of the
 * game. The signal goes out before the metric that records the announced version, and nothing is
 * downloaded or applied here.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Configuration.Changes;

/// <summary>Announces the backend's word that the player's profile has a new version.</summary>
public sealed class PushedProfileUpdateFetcher(IWebSocketChannelService channel, IMetricsReporter metrics) : IListener
{
    private const string Topic = "config-updated";

    public void Listen(Subscriptions signals) => signals.OnTopic<ProfileUpdateData?>(channel, Topic, OnProfileUpdate);

    private void OnProfileUpdate(ProfileUpdateData? response)
    {
        // A message without a payload ends here, with neither signal nor metric.
        if (response == null)
            return;

        SignalBus.Get<PushedProfileUpdateSignal>().Invoke(response);
        metrics.Send("client_pushed_profile_update", [new("version", $"{response.ProfileVersion}")]);
    }
}
