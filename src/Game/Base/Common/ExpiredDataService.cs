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
/// device's, and a clock that was set forward would take what the player has paid for. The backend's may be wrong as well:
/// when weeks have passed since the last time, nothing goes before the next day.
/// </summary>
public sealed class ExpiredDataService(ITimeProvider timeProvider, IOfflineService offline, IReadOnlyList<IExpiredData> expiredData) : IListener
{
    private const string LastTimeKey = "expired_data_time";
    private const string LeapKey = "expired_data_leap";
    private const long Day = TimeSpan.MillisecondsPerDay;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<AllEventsUpdatedSignal>(), ClearExpiredData);

    private void ClearExpiredData()
    {
        if (offline.IsOffline || !IsTimeSure())
            return;
        foreach (var data in expiredData)
            data.ClearExpiredData(timeProvider.ServerTimeInMilliseconds);
    }

    private bool IsTimeSure()
    {
        var (now, preferences) = (timeProvider.ServerTimeInMilliseconds, Preferences.Current);
        var (last, leap) = (preferences.GetLong(LastTimeKey, now), preferences.GetLong(LeapKey, long.MaxValue));
        var isSure = now - last < 14 * Day || now - leap >= Day;
        if (isSure)
        {
            preferences.Set(LastTimeKey, now);
            preferences.Delete(LeapKey);
        }
        else if (now < leap)
        {
            preferences.Set(LeapKey, now);
        }

        return isSure;
    }
}
