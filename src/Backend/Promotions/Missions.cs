using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Promotions;

/// <summary>
/// Promotions whose offers are missions. The player's progress is kept by offer id, and written into each mission on its
/// way to the game. A tab's header of the type "days" counts the days since the run began.
/// </summary>
internal sealed class Missions(TimeProvider time) : IEventKind
{
    public const string Type = "achievements";
    public const string Wins = "wins";
    public const string FirstTryWins = "first_try_wins";
    public const string WinsInARow = "wins_in_a_row";
    public const string Days = "days";

    private const string ProgressMember = "missionProgress";

    public string EventType => Type;

    public static IEnumerable<(string Id, JsonObject Mission)> Of(JsonObject data) =>
        from offer in data["offers"] as JsonArray ?? []
        where offer?["mission"] is JsonObject
        select ((string)offer!["id"]!, offer["mission"]!.AsObject());

    public static JsonObject ProgressOf(PlayerEvent run) => (run.Own[ProgressMember] ??= new JsonObject()).AsObject();

    public void Check(Member entry)
    {
        foreach (var offer in entry["data"]["offers"].Items().Where(offer => offer["mission"].IfPresent != null))
        {
            offer["id"].Text();
            offer["mission"]["targetProgress"].Whole();
        }
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var now = time.GetUtcNow();
        var days = (int)((now < playerEvent.Run.End ? now : playerEvent.Run.End) - playerEvent.Run.Start).TotalDays;
        foreach (var (id, mission) in Of(data))
            mission["progress"] = (string?)mission["missionType"] == Days ? days : (int?)data[ProgressMember]?[id] ?? (int?)mission["progress"] ?? 0;
        data.Remove(ProgressMember);
    }
}

/// <summary>Counts the missions of each player's running promotions, and tells the game at once.</summary>
internal sealed class MissionCounter(PlayerEvents events) : IWinListener, ILossListener
{
    public void OnWin(Win win)
    {
        var isFirstTry = !win.Details.TryGetProperty("attemptCount", out var attempts)
            || (attempts.ValueKind == JsonValueKind.Number && attempts.TryGetInt32(out var count) && count <= 1);
        Count(win.PlayerId, (type, progress) => type is Missions.Wins or Missions.WinsInARow || (type == Missions.FirstTryWins && isFirstTry) ? progress + 1 : progress);
    }

    public void OnLoss(string playerId) => Count(playerId, (type, progress) => type == Missions.WinsInARow ? 0 : progress);

    /// <summary>The missions that are not complete yet, and not in a tab whose time has still to come.</summary>
    private static IEnumerable<(string Id, JsonObject Mission)> UnderWay(JsonObject data)
    {
        var open = Missions.Of(data).Where(each => (int)each.Mission["progress"]! < (int)each.Mission["targetProgress"]!).ToList();
        var closedTabs = open.Where(each => (string?)each.Mission["missionType"] == Missions.Days).Select(each => (int?)each.Mission["tabIndex"]).ToHashSet();
        return open.Where(each => !closedTabs.Contains((int?)each.Mission["tabIndex"]));
    }

    private void Count(string playerId, Func<string?, int, int> next)
    {
        List<PlayerEvent> changed = [];
        foreach (var run in events.Running(playerId, Missions.Type))
        {
            var steps = (
                from each in UnderWay(run.Describe())
                let before = (int)each.Mission["progress"]!
                let after = next((string?)each.Mission["missionType"], before)
                where after != before
                select (each.Id, after)).ToList();
            if (steps.Count == 0)
                continue;

            steps.ForEach(step => Missions.ProgressOf(run)[step.Id] = step.after);
            events.Save(run);
            changed.Add(run);
        }

        events.Push(playerId, changed);
    }
}

/// <summary>Sends the missions anew to those who play through midnight, when a tab may open.</summary>
internal sealed class MissionDays(PlayerEvents events, Pushes pushes, TimeProvider time) : ITicking
{
    private DateTime? _lastDay;

    public void Tick()
    {
        var today = time.GetUtcNow().UtcDateTime.Date;
        var isNewDay = _lastDay != null && _lastDay != today;
        _lastDay = today;
        if (!isNewDay)
            return;

        foreach (var playerId in pushes.Connections.Select(connection => connection.PlayerId).Distinct())
            events.Push(playerId, events.Running(playerId, Missions.Type));
    }
}
