using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

public sealed class AttemptTrackingTests
{
    /// <summary>What the game has told the backend of its attempts, in order.</summary>
    internal static List<(string Action, JToken Payload)> Reports(TestGame game) =>
    [
        .. from frame in game.Network.Sent.Distinct()
           where frame.Contains("\"clientAction\"", StringComparison.Ordinal)
           let message = JObject.Parse(frame).Descendants().OfType<JObject>().Last(part => part["action"] != null)
           select ((string)message["action"]!, message["payload"]!),
    ];

    [Fact]
    public void A_win_is_told_with_its_id_and_duration_and_renews_the_levels()
    {
        using var game = new TestGame { Level = 6 }.Start();
        var lastKnown = LastKnownLevel(game);
        game.EnterLevel();
        for (var frame = 0; frame < 100; frame++)
            game.Step(0.05);
        game.WinLevel();
        game.Settle();

        var reports = Reports(game);
        Assert.Equal(["openAttempt", "winAttempt"], reports.Select(report => report.Action));
        var won = reports[1].Payload;
        Assert.Equal((string?)reports[0].Payload["attemptId"], (string?)won["attemptId"]);
        Assert.Equal((5, "regular", 1), ((int)won["levelIndex"]!, (string)won["progression"]!, (int)won["attemptCount"]!));
        Assert.InRange((float)won["attemptDurationSec"]!, 4, ((long)won["attemptEnd"]! - (long)won["attemptStart"]!) / 1000f + 0.1f);
        Assert.Equal(lastKnown + 1, LastKnownLevel(game));
    }

    [Fact]
    public void A_won_daily_puzzle_is_told_as_won()
    {
        using var game = new TestGame { Level = 14 }.Start();
        game.Finish(game.Get<GameStateManager>().StartGame(GameState.DAILYQUEST));
        game.Run(2);
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        game.Settle();

        var reports = Reports(game);
        Assert.Equal([("openAttempt", "dailypuzzle"), ("winAttempt", "dailypuzzle")], reports.Select(report => (report.Action, (string?)report.Payload["progression"])));
        var won = reports[1].Payload["features"]!["dailyPuzzleV2"]!;
        Assert.Equal((game.Date.Day, game.Get<IDailyPuzzleController>().GetMonthConfiguration(game.Date.Month)!.Id), ((int)won["completedDay"]!, (string?)won["id"]));
    }

    [Fact]
    public void A_restart_closes_the_attempt_before_it_opens_the_next()
    {
        using var game = new TestGame { Level = 6 }.Start();
        game.EnterLevel();
        game.Get<EnvironmentManager>().RestartLevel();
        game.Settle();

        var reports = Reports(game);
        Assert.Equal([("openAttempt", 1), ("failAttempt", 1), ("openAttempt", 2)], reports.Select(report => (report.Action, (int)report.Payload["attemptCount"]!)));
        Assert.Equal((string?)reports[0].Payload["attemptId"], (string?)reports[1].Payload["attemptId"]);
        Assert.NotEqual((string?)reports[0].Payload["attemptId"], (string?)reports[2].Payload["attemptId"]);
    }

    [Fact]
    public void An_attempt_that_a_kill_cut_off_is_repaired()
    {
        using var game = new TestGame { Level = 6, Toggles = { ["level_recovery_mode"] = false } }.Start();
        game.EnterLevel();
        game.Kill();
        game.Start().Settle();

        var (action, payload) = Reports(game)[^1];
        Assert.Equal(("repairAttempt", "", 5), (action, (string)payload["attemptId"]!, (int)payload["levelIndex"]!));
    }

    [Fact]
    public void The_events_of_an_attempt_tell_its_steps_and_its_balancing()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Get<ILevelStateService>().LevelStateData!.DynamicLevelBalancingData = new()
        {
            Config = [new() { LevelIndex = 11, Attempt = 2, Splits = [new() { TreatmentIndex = 2, Treatments = new() { ConnectedDecreasePercentage = 35 } }] }],
        };
        game.EnterLevel();
        game.Get<EnvironmentManager>().RestartLevel();
        game.WinLevel();
        game.SendReports();

        var events = game.Events("level_event");
        Assert.Equal([2, 5, 0, 2, 3, 1], events.Select(step => (int)step["status"]!));
        Assert.False((bool)events[0]["dlb_activated"]!);
        Assert.Equal((2, 0.35f), ((int)events[^1]["dlb_attempts_counter"]!, (float)events[^1]["dlb_connected_decrease_percentage"]!));
    }

    private static int LastKnownLevel(TestGame game) => game.Get<ILevelStateService>().LevelStateData!.ProgressionLevels![^1].LevelIndex;
}
