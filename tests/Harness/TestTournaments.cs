using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Harness;

/// <summary>The shipped tournaments, races and streak quests, by their names in the calendar without "contest-".</summary>
public static class TestTournaments
{
    private static readonly DateTime Sunday = new(2027, 1, 3, 9, 0, 0);

    /// <summary>Only these run; they don't wait for each other.</summary>
    public static TestGame WithTournaments(this TestGame game, DayOfWeek day, params string[] names)
    {
        (game.HasTournaments, game.Level, game.Date) = (true, Math.Max(game.Level, 31), Sunday.AddDays((int)day));
        game.Toggles[TournamentLiveOpConst.StreakQuestFtueToggleKey] = game.HasLessons;
        game.Backend.Edit("calendar", calendar =>
        {
            var events = calendar["events"]!.AsObject();
            foreach (var name in events.Select(entry => entry.Key).Where(name => name.StartsWith("contest-")).ToList())
            {
                if (names.Contains(name["contest-".Length..]))
                    events[name]!.AsObject().Remove("lane");
                else
                    events.Remove(name);
            }
        });
        return game;
    }

    /// <summary>Starts with a player who has a name and has had each kind explained, and waits for the badges.</summary>
    public static TestGame StartNamed(this TestGame game)
    {
        if (!game.IsRunning)
            game.Start();
        game.RunUntil(() => game.Get<ILiveOpsService>().GetActiveEvents<TournamentLiveOp>().Any());
        var explained = game.Get<ILiveOpModelProvider<TournamentCommonDataModel>>().Load(TournamentLiveOpConst.TournamentCommon);
        foreach (var (type, subType) in new[] { ("tournament", ""), ("tournament", "egt"), ("race", ""), ("race", "rush_race") })
            explained.MarkFtue(type, subType);
        game.Run(1);
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
        return game;
    }

    public static TournamentLiveOp? Contest(this TestGame game, string name) =>
        game.Get<ILiveOpsService>().GetActiveEvents<TournamentLiveOp>().FirstOrDefault(contest => contest.Id.StartsWith($"contest-{name}"));

    public static LeaderboardUserStateData Standing(this TestGame game, string name) => game.Contest(name)!.TournamentStatesProvider.CurrentUserLeaderboardStateData!;

    public static void PressBadge(this TestGame game, string name)
    {
        game.RunUntil(() => game.Contest(name) != null);
        game.PressWhenReady($"Badge {game.Contest(name)!.Id}");
    }

    /// <summary>Joins through the invitation, and through the search for competitors where there is one.</summary>
    public static void JoinFromBadge(this TestGame game, string name)
    {
        game.PressBadge(name);
        game.PressWhenReady("Join");
        if (game.Contest(name)!.CurrentTournamentLiveOpData.IsStreakQuest)
            game.PressWhenReady("Continue");
    }

    /// <summary>Waits until it stands still: a cross at the corner moves away under an early finger.</summary>
    public static void ClosePopup(this TestGame game, string name)
    {
        game.RunUntil(() => game.CanPress($"{name}/Close"));
        game.Run(0.5);
        game.Press($"{name}/Close");
    }

    /// <summary>From now on no table comes from the backend, and the test plays it with <see cref="PushTable"/>.</summary>
    public static void SilenceTables(this TestGame game) =>
        game.Network.Loses = message => message.Contains("\"game-tournament\"") || message.Contains("\"liveopsUpdates\"");

    /// <summary>Hands the event a newer table, made from the one that it has.</summary>
    public static void PushTable(this TestGame game, string name, Func<LeaderboardUserStateData, int, LeaderboardUserStateData> change, int? size = null)
    {
        var table = game.Contest(name)!.TournamentStatesProvider.GetLeaderboardStateData()!;
        var own = game.Standing(name);
        var users = table.UsersStates!.OrderByDescending(user => user == own).Take(size ?? int.MaxValue).Select(change).OrderBy(user => user.Rank).ToList();
        game.Get<ILiveOpsSubject>().NotifyObservers(new LeaderboardStateData { EventId = table.EventId, Version = table.Version + 1, UsersStates = users });
    }

    /// <summary>How often the game has sent this request for an event.</summary>
    public static int CountSent(this TestGame game, string action, string eventId) =>
        game.Network.Sent.Count(message => message.Contains($"\"action\":\"{action}\"") && message.Contains($"\"eventId\":\"{eventId}\""));

    /// <summary>Tells the backend of won levels without playing them.</summary>
    public static void ReportWins(this TestGame game, int count)
    {
        for (var i = 0; i < count; i++)
            game.ReportAttempt("winAttempt");
    }

    public static void ReportAttempt(this TestGame game, string action, string progression = "regular")
    {
        var attempt = new { levelIndex = game.Level - 2, progression, attemptId = $"{Guid.NewGuid()}" };
        game.Finish(game.Get<IWebsocketRequestService>().Request<object>("client-actions", "clientAction", new { action, payload = attempt }));
        game.Run(0.2);
    }
}
