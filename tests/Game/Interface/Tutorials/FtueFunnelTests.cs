/*
 * Checks the analytics of the first steps in the game, both their order over several levels and
 * the time measured between them. Events are only read after SendReports has sent what was
 * gathered.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Interface.Tutorials;

public sealed class FtueFunnelTests
{
    [Fact]
    public void The_funnel_runs_from_the_first_loading_to_the_last_tutorial_level()
    {
        using var game = new TestGame { Defaults = { ["last_tutorial_level"] = "1" } }.Start();
        // Goes on beyond last tutorial level 1 and then restarts, to show that a finished funnel
        // adds no more steps.
        for (var level = 1; level <= 3; level++)
        {
            game.WinLevel();
            game.WinPopUp!.OnHomeButtonDown();
            game.Run(6);
        }

        game.SendReports();
        game.Restart();
        game.SendReports();

        Assert.Equal(
            "first_loading_started first_loading_completed level_1_started level_1_completed level_2_started ftue_end_screen ftue_completed forced_return_to_lobby_meta_open",
            string.Join(' ', game.Events().Where(sent => sent.Name.StartsWith("ftue_")).Select(sent => (string?)sent["name"] ?? sent.Name)));
        Assert.All(game.Events("ftue_step_completed"), step => Assert.InRange((double?)step["duration"] ?? 0, 0, 60));
    }

    [Fact]
    public void A_stretch_is_measured_from_its_last_starter()
    {
        using var game = new TestGame { Level = 20 }.Start();
        foreach (var type in new[] { FtueEventType.TimerStarterEvent, FtueEventType.TimerStarterEvent, FtueEventType.DefaultEvent, FtueEventType.TimerFinisherEvent })
        {
            // The events come at 2, 4, 6 and 8 seconds. The finisher reports 8 - 4 = 4; measured
            // from the first starter it would be 6.
            game.Step(2);
            SignalBus.Get<FtueStepCompletedAnalyticSignal>().Invoke(new("own", type));
        }

        game.SendReports();
        Assert.Equal([null, null, null, 4], game.Events("ftue_step_completed").Where(step => (string?)step["name"] == "own").Select(step => (decimal?)step["duration"]));
    }
}
