using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>Sends gifts and holds those that have come, each under the source that its feature has chosen.</summary>
public interface IGiftsService
{
    /// <summary>False when the game is offline: nothing was sent or counted, and the caller keeps what it meant to give.</summary>
    bool Send(string targetUser, string source, IReadOnlyList<SendGiftData> gifts);

    /// <summary>All that have come since the start, also those that were claimed since.</summary>
    bool TryGetReceivedGiftsBySource(string source, [NotNullWhen(true)] out List<ReceivedGiftData>? receivedGiftsData);

    /// <summary>Tells the backend of those that are recorded as claimed, once it has the state that holds them.</summary>
    void AckClaimedRewards(IEnumerable<string>? ackGiftsIds);

    /// <summary>The sends since the last reset.</summary>
    int GetSentAmount(string source);

    void ResetSource(string source);

    /// <summary>Resets the source's count when that is due, and says whether it did.</summary>
    bool ShouldReset(string source, TimeSpan resetTimeOfDay, TimeSpan resetInterval, out TimeSpan timeLeftUntilReset);

    long GetLastResetTime(string source);
}

public sealed class GiftsService(
    GiftsDataModel dataModel, GiftsDataFetcherService transport, ITimeProvider timeProvider, IClaimableClientRewardsService claims, GiftsMetricsReporter metrics,
    IOfflineService offlineService, IStateReplicationLoop replicationLoop) : IGiftsService, IService
{
    private readonly Dictionary<string, List<ReceivedGiftData>> _receivedGiftsData = [];

    public Task InitializeAsync()
    {
        transport.Received += OnGiftsReceived;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        transport.Received -= OnGiftsReceived;
        return Task.CompletedTask;
    }

    public bool Send(string targetUser, string source, IReadOnlyList<SendGiftData> gifts)
    {
        var isSent = !offlineService.IsOffline;
        if (isSent)
        {
            transport.Send(new(targetUser, gifts, source));
            dataModel.IncreaseDailyAmount(source);
        }

        metrics.SendGiftMetrics(gifts, isSent);
        return isSent;
    }

    public bool TryGetReceivedGiftsBySource(string source, [NotNullWhen(true)] out List<ReceivedGiftData>? receivedGiftsData) =>
        _receivedGiftsData.TryGetValue(source, out receivedGiftsData);

    public void AckClaimedRewards(IEnumerable<string>? ackGiftsIds)
    {
        var acknowledged = new AckPayload(ackGiftsIds?.Where(claims.IsRewardAlreadyClaimed).Select(id => new AckItem(id)).ToList());
        replicationLoop.QueuePostStateReplication(() => transport.Ack(acknowledged));
    }

    public int GetSentAmount(string source) => dataModel.GetDailyAmount(source);

    public void ResetSource(string source)
    {
        dataModel.ResetDailyAmount(source);
        dataModel.SetLastResetTime(source, timeProvider.ServerTimeInMilliseconds);
    }

    public bool ShouldReset(string source, TimeSpan resetTimeOfDay, TimeSpan resetInterval, out TimeSpan timeLeftUntilReset)
    {
        var now = DateTime.UnixEpoch.AddMilliseconds(timeProvider.ServerTimeInMilliseconds);
        var todayReset = now.Date + resetTimeOfDay;
        var isDoneToday = DateTime.UnixEpoch.AddMilliseconds(GetLastResetTime(source)) >= todayReset;
        timeLeftUntilReset = (isDoneToday ? todayReset + resetInterval : todayReset) - now;
        if (timeLeftUntilReset.TotalSeconds >= 1)
            return false;

        ResetSource(source);
        return true;
    }

    public long GetLastResetTime(string source) => dataModel.GetLastResetTime(source);

    private void OnGiftsReceived(ReceivedGiftsPayload payload)
    {
        foreach (var received in (payload.Gifts ?? []).Where(each => each is { Source: not null, Gift.Id: not null }))
        {
            if (claims.IsRewardAlreadyClaimed(received.Gift.Id))
                AckClaimedRewards([received.Gift.Id]);
            else if (!_receivedGiftsData.TryGetValue(received.Source, out var held))
                _receivedGiftsData[received.Source] = [received];
            else if (!held.Exists(each => each.Gift.Id == received.Gift.Id))
                held.Add(received);
        }
    }
}
