using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Hears how far the player's invitations have come.</summary>
public sealed class InviteFriendsServerStateService(ILogger logger, IMetricsReporter metricsReporter)
    : ServerStateServiceBase<InviteFriendsServerStateData>(logger, metricsReporter)
{
    public override string Domain => "inviteFriend";

    protected override void DeserializeState(InviteFriendsServerStateData record) => SignalBus.Get<InviteFriendsServerStateDataUpdateSignal>().Invoke(record);
}
