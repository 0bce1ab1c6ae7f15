using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Tells the lives service of each new configuration, which may have switched it on or off.</summary>
public sealed class TeamsLivesAvailabilityObserver(ITeamsLivesService lives) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<UpdateAdminOnlyRuntimeDataSignal>(lives.NotifyAvailabilityChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }
}
