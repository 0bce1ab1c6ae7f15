using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Tells the lives service of each new configuration, which may have switched it on or off.</summary>
public sealed class TeamsLivesAvailabilityObserver(ITeamsLivesService lives) : IListener
{
    public void Listen(Subscriptions signals) => signals.On<UpdateAdminOnlyRuntimeDataSignal>(lives.NotifyAvailabilityChanged);
}
