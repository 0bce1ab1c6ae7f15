/*
 * Passes each leaderboard state pushed on the tournament topic to the live-op observers, then
 * writes it into the cached list of events. The write runs on its own after the handler returns:
 * it finds the event's entry, builds new data on a worker and stores that in place of the old. As
 * pushes can overtake a running write, the last version of each event is remembered and checked
 * before storing.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Tournaments.Rounds;

/// <summary>Hands each pushed table to its event, and to the copy of the list that is kept for offline play.</summary>
public sealed class TournamentDataFetcherService(
    ILiveOpsSubject liveOpsSubject, IWebSocketChannelService channel, IOfflineService offline, ILiveOpsDataFetcherService liveOpsDataFetcher, ILogger logger) : IListener
{
    public const string TournamentTopic = "game-tournament";

    private const string LogTag = "TournamentDataFetcher";

    /// <summary>
    /// The version of the last push per event, by which a slow write finds out that it is outdated.
    /// </summary>
    private readonly Dictionary<string, long> _newestVersions = [];

    public void Listen(Subscriptions signals) => signals.OnTopic<LeaderboardStateData>(channel, TournamentTopic, OnLeaderboardStateUpdated);

    private void OnLeaderboardStateUpdated(LeaderboardStateData state)
    {
        liveOpsSubject.NotifyObservers(state);
        // Observers are served before this check, so they get the state even offline. The cache is
        // left alone then, and also when the state has no id to find an entry by.
        if (offline.IsOffline || state.EventId is not { } id)
            return;
        // Must be set before the update starts, as the update compares against it after its
        // awaits.
        _newestVersions[id] = state.Version;
        UpdateCachedTournamentLiveOpData(state).Forget(LogTag);
    }

    private async Task UpdateCachedTournamentLiveOpData(LeaderboardStateData state)
    {
        var id = state.EventId;
        try
        {
            if (await liveOpsDataFetcher.GetCachedEventsAsync() is not { } events)
            {
                logger.Info("No cached AllEvents data found to update", LogTag);
            }
            else if (events.FirstOrDefault(entry => entry.EventId == id) is not { } cached)
            {
                logger.Info($"Tournament event {id} not found in cache", LogTag);
            }
            else if (await Wait.OnWorker(() => WithState(cached.Data, state)) is not { } data)
            {
                logger.Warning($"Tournament {id} data structure is incomplete", LogTag);
            }
            else if (_newestVersions[id!] == state.Version && (await liveOpsDataFetcher.GetCachedEventsAsync())?.Contains(cached) == true)
            {
                // Reached only if no other version was pushed meanwhile and the entry read at the
                // start is still in the list. If version 8 arrives while 7 is being written, 7 is
                // dropped here and the update for 8 does the storing.
                await liveOpsDataFetcher.UpdateCachedEventsAsync([cached with { Data = data }]);
                logger.Info($"Successfully updated cached tournament data for event {id}", LogTag);
            }
        }
        catch (Exception e)
        {
            logger.Error($"Failed to update cached tournament data for event {id}: {e.Message}\nStack: {e.StackTrace}", LogTag);
        }
    }

    // A table of fifty takes longer to write than a frame has to spare.
    private static JObject? WithState(JToken? cached, LeaderboardStateData state)
    {
        // ToObject builds a new object, so the cached entry stays as it was until the result is
        // stored. Null means there is no data, or no leaderboard to put the state in.
        if (cached?.ToObject<TournamentLiveOpData>() is not { Leaderboard: { } leaderboard } data)
            return null;
        leaderboard.LeaderboardState = state;
        return JObject.FromObject(data);
    }
}
