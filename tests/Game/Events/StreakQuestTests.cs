using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Events.StreakQuest.Bar;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events;

/// <summary>The kinds of the golden tile quest, by their rules alone.</summary>
public sealed class StreakQuestTests
{
    private static readonly DateTime Wednesday = new(2025, 1, 15, 10, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Wins_in_a_row_climb_the_ladder_and_a_level_counts_once()
    {
        var quest = new ImprovedCalendricGoldenTileDataModel { streakQuestMultiplierIndex = 0 };

        foreach (var level in (int[])[10, 11, 12, 13, 14])
            Assert.True(StreakQuestRules.TryRecordWin(quest, [5, 0], level));
        Assert.Equal((141, 4, 5), (quest.goldenTileQueue, quest.streakQuestMultiplierIndex, quest.streakQuestWinStreak));

        StreakQuestRules.ResetAfterInterruptedAttempt(quest, attemptNumber: 2, isSnapshotLoaded: true);
        Assert.Equal(5, quest.streakQuestWinStreak);
        StreakQuestRules.ResetAfterInterruptedAttempt(quest, attemptNumber: 2, isSnapshotLoaded: false);
        Assert.False(StreakQuestRules.TryRecordWin(quest, null, 14));
        quest.goldenTileQueue = int.MaxValue - 2;
        Assert.False(StreakQuestRules.TryRecordWin(quest, null, 15, 3, out _));
        Assert.True(StreakQuestRules.TryRecordWin(quest, null, 15, 2, out var earned));
        Assert.Equal((2, int.MaxValue), (earned, quest.goldenTileQueue));
    }

    [Theory]
    [InlineData(3, "12:00", "48", "2025-01-08T12:00", "2025-01-10T12:00")]
    [InlineData(0, "", "", "2025-01-12T00:00", "2025-01-19T00:00")]
    [InlineData(3, "12:00", "200", null, null)]
    [InlineData(3, "25:00", "48", null, null)]
    [InlineData(7, "12:00", "48", null, null)]
    public void A_streak_quest_without_dates_gets_those_of_its_weekly_window(int day, string time, string hours, string? start, string? end)
    {
        var quest = new ImprovedGoldenTileQuestEvent
        {
            timeInfo = new() { startedDays = day, startTimeAsHours = time, durationAsHours = hours },
            goldenTileQuest = new() { streakQuest = new() { enabled = true }, goldenTileQuestSteps = [new()] },
        };

        StreakQuestDefaults.ApplyMissingValues(quest, Wednesday);

        Assert.Equal((Milliseconds(start), Milliseconds(end)), (quest.startTimestampMs, quest.endTimestampMs));
        Assert.Equal(("vi-streak-20250112", 1, 10), (quest.id, quest.goldenTileQuest.goldenTileQuestSteps[0].targetGoldenTileCount, quest.goldenTileQuest.goldenTileQuestSteps[0].gifts[0].amount));
    }

    [Fact]
    public void Points_that_wait_fill_one_step_after_the_other_at_the_start()
    {
        using var game = new TestGame { Level = 12 };
        game.Backend.Edit("game-config", config =>
        {
            config["gaeToggle"]!["gaeKind"] = 1;
            config["sectionsControl"]!["GoldenTileQuestConfigData"] = new JsonObject();
            config["GoldenTileQuestConfigData"] = JsonNode.Parse("""
                { "firstLevelToShow": 5, "targetQuestDurationAsDays": 3, "levelFrequency": 5, "goldenTileQuestSteps": [
                  { "targetGoldenTileCount": 10, "gifts": [{ "amount": 5, "type": 0, "giftType": 4 }] },
                  { "targetGoldenTileCount": 20, "gifts": [{ "amount": 6, "type": 0, "giftType": 4 }] },
                  { "targetGoldenTileCount": 30, "gifts": [{ "amount": 7, "type": 0, "giftType": 4 }] }] }
                """);
        });
        game.Start();
        var quest = game.Get<IGoldenTileService>();
        Assert.True(quest.IsActive());
        var model = GoldenTileQuestData.Instance.model;
        (model.currentStreak, model.goldenTile, model.goldenTileQueue) = (2, 8, 55);
        GoldenTileQuestData.SaveData();
        var coins = PlayerData.Coin;

        game.Close();
        game.Start();

        quest = game.Get<IGoldenTileService>();
        Assert.Equal((coins + 18, 2, 3, 0), (PlayerData.Coin, quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetGoldenTile(), quest.GetGoldenTileQueue()));
    }

    [Fact]
    public void A_streak_quest_runs_in_its_weekly_window_and_one_that_cannot_be_read_is_left_out()
    {
        using var game = new TestGame { Level = 12, HasStreakQuest = true, Date = new(2025, 3, 10, 8, 0, 0) };
        game.Backend.Edit("sticky-config", config => config["improvedGae"] = JsonNode.Parse("""
            [{ "id": "broken", "time": { "startedDays": 1, "startTime": "00:00", "duration": "" },
               "goldenTileQuest": { "goldenTileQuestSteps": [{ "targetGoldenTileCount": 5 }] } },
             { "time": { "startedDays": 5, "startTime": "18:30", "duration": "72" }, "goldenTileQuest": { "streakQuest": { "enabled": true } } }]
            """));
        game.ExpectError("The golden tile quest \"broken\" is left out");
        game.Start();

        var quest = game.Get<GoldenTileServiceProxy>();

        Assert.True(quest.IsStreakQuestActive());
        Assert.InRange(quest.GetRemainingDurationAsSeconds(), (int)(10.4 * 3600), (int)(10.5 * 3600));
    }

    [Fact]
    public void Five_wins_fill_six_steps_of_a_quest_of_which_only_the_name_is_known()
    {
        using var game = new TestGame { Level = 18, HasStreakQuest = true };
        game.Backend.Edit("sticky-config", config => config["improvedGae"] = JsonNode.Parse("""[{ "goldenTileQuest": { "streakQuest": { "enabled": true } } }]"""));
        game.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        for (var win = 0; win < 5; win++)
        {
            game.WinLevel();
            game.GoHome();
            game.RunUntil(() => quest.GetGoldenTileQueue() == 0 && game.CanPress("Play"));
        }

        Assert.Equal((6, 45, 60, 100), (quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetGoldenTile(), quest.GetCurrentStepTargetGoldenTileCount(), quest.GetStreakQuestMultiplier()));
        Assert.Equal(("45/60", 0.75f, "x100"), (game.Text("Step progress"), game.Find("Step progress")!.GetBelow<ProgressBar>()!.Value, game.Text("Streak badge/Badge")));
        game.SendReports();
        Assert.Equal(135, game.Events("earned").Where(gift => (string?)gift["reason"] == "GoldenCollection").Sum(gift => (int)gift["amount"]!));

        game.EnterLevel();
        game.Get<EnvironmentManager>().RestartLevel();
        game.Run(1);
        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => game.Text("Streak badge/Badge") == "x5");
        Assert.Equal("46/60", game.Text("Step progress"));

        // The same on a way home that doesn't show how the bar fills.
        quest.AddToGoldenTileQueue(1);
        StreakQuestLobbyPresentation.RecordWin(previousIndex: 0);
        LobbyScreen.Current!.GetGoldenTileProgressVisualiser()!.StartLobbyReturnAnimation(() => { }, isReturnToLobby: false);
        Assert.Equal($"x{quest.GetStreakQuestMultiplier()}", game.Text("Streak badge/Badge"));
    }

    [Fact]
    public void A_weekly_quest_ends_with_its_window_but_not_while_the_lobby_moves_points()
    {
        // A Thursday.
        using var game = new TestGame { Level = 12, Date = new(2025, 1, 16, 11, 50, 0) };
        game.Backend.Edit("game-config", config =>
        {
            config["gaeToggle"]!["gaeKind"] = 2;
            config["sectionsControl"]!["CalendricGoldenTileConfigData"] = new JsonObject();
            config["CalendricGoldenTileConfigData"] = JsonNode.Parse("""
                { "firstLevelToShow": 5, "goldenTileQuests": [{ "startedDays": 4, "startTime": "12:00", "targetQuestDuration": 10, "levelFrequency": 1, "goldenTileQuestSteps": [
                  { "targetGoldenTileCount": 10, "gifts": [{ "amount": 5, "type": 0, "giftType": 4 }] }, { "targetGoldenTileCount": 20, "gifts": [{ "amount": 6, "type": 0, "giftType": 4 }] }] }] }
                """);
        });
        game.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        Assert.False(quest.IsActive());
        game.Skip(TimeSpan.FromMinutes(11));
        Assert.Equal((true, "0/10"), (quest.IsActive(), game.Text("Step progress")));

        game.EnterLevel();
        quest.AddToGoldenTileQueue(12);
        game.GoHome();
        game.RunUntil(() => game.Text("Step progress") == "2/20");
        game.PressWhenReady("Quest bar");
        game.WaitForScreen(GoldenTileExplanationPopUp.Name);
        game.PressWhenReady("Close");
        game.Run(1);
        Assert.Equal((1, 1), (quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetStreakQuestMultiplier()));

        quest.PreventQuestFinish(true);
        game.Skip(TimeSpan.FromHours(10));
        Assert.Equal(2, quest.GetGoldenTile());
        quest.PreventQuestFinish(false);
        game.Run(1);
        Assert.Equal((false, 0, false), (quest.IsActive(), quest.GetGoldenTile(), game.IsVisible("Quest bar")));
        game.SendReports();
        Assert.Single(game.Events("gae_event_ended"));
    }

    [Fact]
    public void A_step_that_was_won_is_paid_when_the_week_ends_before_the_player_is_home()
    {
        // A Sunday.
        using var game = new TestGame { Level = 30, HasStreakQuest = true, Date = new(2027, 3, 7, 23, 0, 0) }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        game.WinLevel();
        quest.AddToGoldenTileQueue(2);
        game.Skip(TimeSpan.FromHours(2));
        game.GoHome();
        game.Run(1);
        Assert.Equal((true, 0, 0), (quest.IsStreakQuestActive(), quest.GetCurrentGoldenTileQuestStepIndex(), quest.GetGoldenTile()));
        game.SendReports();
        Assert.Equal(15, game.Events("earned").Where(gift => (string?)gift["reason"] == "GoldenCollection").Sum(gift => (int)gift["amount"]!));
    }

    [Fact]
    public void Without_the_ladder_tiles_fill_the_bar_and_steps_without_gifts_pay_their_other_rewards()
    {
        using var game = new TestGame { Level = 12, HasStreakQuest = true, Toggles = { ["allow_use_generic_rewards_in_gae"] = false } };
        game.Backend.Edit("sticky-config", config => config["improvedGae"] = JsonNode.Parse("""
            [{ "id": "tiles", "mode": "on", "firstLevelToShow": 5, "levelFrequency": 1, "startDate": 1, "endDate": 9999999999999, "time": { "startedDays": 0, "startTime": "00:00", "duration": "168" },
               "goldenTileQuest": { "gaeItems": [{ "fromLevel": 3, "items": [{ "size": 2, "amount": 4 }] }, { "fromLevel": 50, "items": [] }], "goldenTileQuestSteps": [
                 { "targetGoldenTileCount": 5, "rewardsV2": [{ "type": "basic", "name": "coin", "rewardType": 0, "subType": 4, "amount": 70, "min": 70, "max": 70 }] },
                 { "targetGoldenTileCount": 9, "gifts": [{ "amount": 30, "type": 0, "giftType": 4 }] }] } }]
            """));
        game.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        Assert.Equal((false, true, true), (quest.IsStreakQuestActive(), quest.CheckShouldShowCurrentLevel(), game.IsVisible("Quest bar")));
        Assert.Equal(4, quest.GetGoldenItemsDataForLevel()!.Single().amount);

        game.EnterLevel();
        quest.AddToGoldenTileQueue(6);
        var coins = PlayerData.Coin;
        game.GoHome();
        game.RunUntil(() => game.Text("Step progress") == "1/9");
        Assert.Equal(coins + 70, PlayerData.Coin);

        // The same when the player does not see it.
        quest.AddToGoldenTileQueue(8 + 5);
        var isDone = false;
        LobbyScreen.Current!.GetGoldenTileProgressVisualiser()!.StartLobbyReturnAnimation(() => isDone = true, isReturnToLobby: false);
        Assert.Equal((true, coins + 170, 0), (isDone, PlayerData.Coin, quest.GetGoldenTile()));
    }

    [Fact]
    public void On_the_older_bar_the_player_takes_each_reward()
    {
        using var game = new TestGame { Level = 31, HasStreakQuest = true, Toggles = { ["allow_use_generic_rewards_in_gae"] = false } }.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        var bar = game.Services.Spawn(LobbyScreenGoldenTileProgressOld.Template, UIContainer.Instance!.Owner).GetBelow<LobbyScreenGoldenTileProgressOld>()!;
        bar.Initialize();
        quest.AddToGoldenTileQueue(3);
        var (coins, isDone) = (PlayerData.Coin, false);

        bar.StartLobbyReturnAnimation(() => isDone = true, isReturnToLobby: true);
        game.Run(4);
        Assert.Equal((coins, false), (PlayerData.Coin, isDone));
        game.PressWhenReady("Claim step");
        game.RunUntil(() => isDone);

        Assert.Equal((coins + 15, 1, "1/4"), (PlayerData.Coin, quest.GetCurrentGoldenTileQuestStepIndex(), game.Text("Older step progress")));
    }

    private static long Milliseconds(string? utc) => utc == null ? 0 : DateTimeOffset.Parse(utc + "Z", CultureInfo.InvariantCulture).ToUnixTimeMilliseconds();
}
