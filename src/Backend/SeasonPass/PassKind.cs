using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.SeasonPass;

/// <summary>The season pass. Of each player it keeps the points; all else follows from them.</summary>
internal sealed class PassKind(TimeProvider time) : IEventKind
{
    public const string Type = "pass";

    private const string PointsMember = "points";

    public string EventType => Type;

    public static int PointsOf(PlayerEvent pass) => (int?)pass.Own[PointsMember] ?? 0;

    public static void AddPoints(PlayerEvent pass, int points) => pass.Own[PointsMember] = PointsOf(pass) + points;

    public void Check(Member entry)
    {
        PassPath.Check(entry["data"][PassPath.Member]);

        // Rewards can be claimed for as long as an ended pass is listed.
        entry["keptDays"].Whole();
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var path = PassPath.Of(playerEvent.Entry);
        data.Remove(PassPath.Member);
        data.Remove(PointsMember);
        data["parentEventId"] = $"{playerEvent.Id}-perks";
        data["config"] = new JsonObject { ["missions"] = path.Describe() };
        data["state"] = Json.ToNode(StateOf(playerEvent));
        var settings = data["settings"] ??= new JsonObject();
        settings["bonusVaultFirstMissionIndex"] = path.VaultIndex;
        settings["vaultMaxSize"] = path.VaultCoins;
        settings["rewardsExpirationDays"] = (int)playerEvent.Entry.Kept!.Value.TotalDays;
        data["analytics"] = Json.ToNode(new Dictionary<string, object>
        {
            ["configuration_name"] = playerEvent.Entry.Name, ["actions"] = new { attempt_win = new { points = path.PointsPerWin } },
        });
    }

    public object StateOf(PlayerEvent pass)
    {
        // A player who goes on after the last step has reached no more than its end.
        var path = PassPath.Of(pass.Entry);
        var points = Math.Min(PointsOf(pass), path.Length);
        return new
        {
            eventId = pass.Id, eventType = Type, missionIndex = path.MissionAt(points), bonusVaultFirstMissionIndex = path.VaultIndex, currentAmount = points,
            metaData = new { lastTimeUpdate = time.NowMs() },
        };
    }
}

/// <summary>Gives points for each level that is won while a pass runs, and tells the game at once.</summary>
internal sealed class PassPoints(PassKind kind, PlayerEvents events, OwnedStates states) : IWinListener, IReconnectListener
{
    public void OnWin(Win win)
    {
        if (win.Progression == Progressions.DailyPuzzle)
            return;
        foreach (var pass in events.Running(win.PlayerId, PassKind.Type))
        {
            PassKind.AddPoints(pass, PassPath.Of(pass.Entry).PointsPerWin);
            events.Save(pass);
        }

        Tell(win.PlayerId);
    }

    public void OnReconnected(Connection connection) => Tell(connection.PlayerId);

    private void Tell(string playerId)
    {
        if (events.Running(playerId, PassKind.Type).Select(pass => new { state = kind.StateOf(pass) }).ToList() is { Count: > 0 } passes)
            states.Send(playerId, "GPE", new { events = passes });
    }
}
