using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.StreakQuest;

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

    private static long Milliseconds(string? utc) => utc == null ? 0 : DateTimeOffset.Parse(utc + "Z", CultureInfo.InvariantCulture).ToUnixTimeMilliseconds();
}
