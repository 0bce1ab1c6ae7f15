using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Sends the player's state at once when name or picture change, for the team sees them through it.</summary>
public sealed class TeamsProfileSyncService : IListener
{
    public void Listen(Subscriptions signals) => signals.On<SocialProfileUpdateSignal>(() => SignalBus.Get<ReplicateStateToBackendSignal>().Invoke());
}
