using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Rewards;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Tracks;

/// <summary>Tracks of missions. Of each player it keeps the points, the lives and what was paid; all else follows from them.</summary>
internal sealed class TrackKind(HeldRewards held, EventStore store) : IEventKind
{
    public const string Type = "generic_progress";

    public string EventType => Type;

    public void Check(Member entry)
    {
        TrackRules.Check(entry["data"][TrackRules.Member]);

        // The game shows how it ended for as long as an ended track is listed.
        entry["keptDays"].Whole(least: 1);
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        data.Remove(TrackRules.Member);
        data.Remove(TrackWalk.Member);
        data["config"] = TrackRules.Of(playerEvent.Entry).Describe();
        if (store.HasPlayedBefore(playerEvent))
            data["ftue"] = false;
        data["state"] = Json.ToNode(StateOf(playerEvent));
        (data["settings"] ??= new JsonObject())["popupExpiration"] = (playerEvent.Run.End + playerEvent.Entry.Kept!.Value).ToUnixTimeMilliseconds();
        data["analytics"] = Json.ToNode(new { configuration_name = playerEvent.Entry.Name });
    }

    public object StateOf(PlayerEvent track)
    {
        var (rules, walk) = (TrackRules.Of(track.Entry), TrackWalk.Of(track));
        return new
        {
            eventId = track.Id, missionIndex = rules.MissionAt(walk.Points), currentAmount = walk.Points, completed = walk.Points == rules.Length,
            metaData = new { unclaimedMissions = UnclaimedOf(track), lastTimeUpdate = track.Stamp }, extension = new { lifeItem = walk.Lives, paid = walk.Paid },
        };
    }

    /// <summary>Holds the prize of a mission until the player claims it.</summary>
    public void Pay(PlayerEvent track, IEnumerable<int> missions)
    {
        var rules = TrackRules.Of(track.Entry);
        var prizes = missions.Where(mission => rules.Missions[mission].Rewards is { Length: > 0 }).Select(mission => Json.ToNode(new
        {
            id = $"{track.Id}-{mission}", gifts = rules.Missions[mission].Rewards!.Select(WithNumbers),
            source = new { type = Type, analytics = new { configuration_name = track.Entry.Name }, data = new { eventId = track.Id, missionIndex = mission } },
        })!.AsObject()).ToList();
        if (prizes.Count > 0)
            held.Hold(track.PlayerId, prizes);
    }

    // The game rejects all its held rewards for one gift that lacks them.
    private static JsonObject WithNumbers(JsonObject gift)
    {
        gift.TryAdd("rewardType", 0);
        gift.TryAdd("subType", 0);
        return gift;
    }

    private List<int> UnclaimedOf(PlayerEvent track) =>
    [
        .. held.Of(track.PlayerId).Select(reward => reward["source"]?["data"] as JsonObject)
            .Where(source => source?["eventId"]?.ToString() == track.Id).Select(source => (int)source!["missionIndex"]!),
    ];
}

/// <summary>Moves each player on the running tracks with every level that is won or lost, and tells the game at once.</summary>
internal sealed class TrackScores(TrackKind kind, PlayerEvents events, OwnedStates states) : IWinListener, ILossListener, IReconnectListener
{
    public void OnWin(Win win)
    {
        if (win.Progression != Progressions.DailyPuzzle)
            Move(win.PlayerId, (walk, rules) => walk.Win(rules));
    }

    public bool HearsOf(string progression) => progression != Progressions.DailyPuzzle;

    public void OnLoss(string playerId) => Move(playerId, (walk, rules) => walk.Lose(rules));

    public void OnReconnected(Connection connection) => Tell(connection.PlayerId);

    private void Move(string playerId, Func<TrackWalk, TrackRules, TrackWalk> move)
    {
        foreach (var track in events.Running(playerId, TrackKind.Type))
        {
            var (rules, before) = (TrackRules.Of(track.Entry), TrackWalk.Of(track));
            var after = move(before, rules);
            if (after == before)
                continue;
            track.Own[TrackWalk.Member] = Json.ToNode(after);
            events.Save(track);

            // The prizes go out first: the game looks for them when it shows the way.
            kind.Pay(track, Enumerable.Range(before.Paid, after.Paid - before.Paid));
        }

        Tell(playerId);
    }

    private void Tell(string playerId)
    {
        if (events.Running(playerId, TrackKind.Type).Select(track => new { state = kind.StateOf(track) }).ToList() is { Count: > 0 } tracks)
            states.Send(playerId, "GPE", new { events = tracks });
    }
}
