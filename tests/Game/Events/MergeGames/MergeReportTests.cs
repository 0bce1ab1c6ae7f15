using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>What the reports of a merge event tell of its board and its orders.</summary>
public sealed class MergeReportTests
{
    [Fact]
    public void Reports_tell_of_items_milestones_energy_and_the_board()
    {
        using var game = new TestGame { Level = 40 }.Start();
        var data = SampleEvent.Create(game, MiniGameConst.BoardRevealGameSubtype, config =>
        {
            SampleEvent.AddAreas(config);
            config["board"]![6]![0]!["itemId"] = "feed";
        });
        var prize = new GenericRewardsData([new GenericRewardChestData(RewardTypes.Chest, "last", [new GenericRewardData(RewardTypes.Basic, 0, 4, 900)])]);
        data.Config = data.Config! with { GeneralSettings = data.Config.GeneralSettings! with { Stages = [new(0, 1, prize)] } };
        using (var run = new MergeEventRun(game, data))
        {
            run.Open();
            for (var taps = 0; taps < 4; taps++)
                run.TapProducer();
            run.Merge("a1");
            run.Merge("a1");
            run.Merge("a2");
            run.Collect("feed");
            run.TapSecondaryProducer();
            run.Close();
        }

        game.SendReports();
        string Tell(string name, params string[] parameters) => string.Join(" | ", game.Events(name).Select(sent => string.Join(' ', parameters.Select(parameter => sent[parameter]))));
        Assert.Equal("a1 1 0 | a2 2 1 | a3 3 1", Tell("new_item_created", "item_name", "item_level", "is_main_chain"));
        Assert.Equal("1 5 1 | 2 5 2", Tell("special_event_milestone_completed", "current_milestone", "total_milestones", "unclaimed_milestones_count"));
        Assert.Equal("50  | 50 ", Tell("special_event_milestone_completed", "reward_coins", "reward_chest"));
        Assert.Equal("2 | 3", Tell("special_event_milestone_started", "current_milestone"));
        Assert.Equal("1", Tell("locked_area_revealed", "index"));
        Assert.Equal("a2", Tell("secondary_producer_fired", "item"));
        Assert.Equal("x_clicked 4 3 46 1 5", Tell("merge_board_closed", "reason", "energy_spent", "current_length", "mini_game_inventory", "iteration", "next_key"));
        Assert.Equal(4, game.Events("spent").Count(sent => (string?)sent["game_state"] == MiniGameConst.AnalyticsGameState && (int?)sent["amount"] == 1));
    }
}
