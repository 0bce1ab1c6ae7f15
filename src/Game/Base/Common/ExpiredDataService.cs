using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Common;

/// <summary>Stored data that can drop what belongs to ended events.</summary>
public interface IExpiredData
{
    /// <param name="currentTime">The server's, in milliseconds.</param>
    void ClearExpiredData(long currentTime);
}

/// <summary>Lets stored data clean itself up whenever the list of live events was fetched.</summary>
public sealed class ExpiredDataService(ITimeProvider timeProvider, IReadOnlyList<IExpiredData> expiredData) : IService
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
        foreach (var data in expiredData)
            data.ClearExpiredData(timeProvider.ServerTimeInMilliseconds);
    }
}
