using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Common;

/// <summary>Stored data that can drop what belongs to ended events.</summary>
public interface IExpiredData
{
    /// <param name="currentTime">The server's, in milliseconds.</param>
    void ClearExpiredData(long currentTime);
}

/// <summary>
/// Lets stored data clean itself up whenever the list of live events was fetched. Not offline: there the time is the
/// device's, and a clock that was set forward would take what the player has paid for.
/// </summary>
public sealed class ExpiredDataService(ITimeProvider timeProvider, IOfflineService offline, IReadOnlyList<IExpiredData> expiredData) : IService
{
    public Task InitializeAsync()
    {
        SignalBus.Get<AllEventsUpdatedSignal>().Subscribe(ClearExpiredData);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<AllEventsUpdatedSignal>().Unsubscribe(ClearExpiredData);
        return Task.CompletedTask;
    }

    private void ClearExpiredData()
    {
        if (offline.IsOffline)
            return;
        foreach (var data in expiredData)
            data.ClearExpiredData(timeProvider.ServerTimeInMilliseconds);
    }
}
