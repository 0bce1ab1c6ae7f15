/*
 * Plays tournament events in a simulated game and checks what the player sees, is paid and what is
 * sent to the backend. A test usually builds a TestGame for a weekday, alters the calendar through
 * Edit and SetRound before StartNamed, joins an event, and then advances the game with Run,
 * RunUntil or Skip. Where a standing must be exact, SilenceTables comes first and PushTable then
 * supplies a leaderboard, in which place 0 is the player. The checks read the TestGame as well as
 * static state such as PlayerData, Stage and Preferences, so balances are compared with a value
 * noted earlier in the same test. The badge test needs no game and runs its components on a
 * HeadlessHost.
 */
using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.Events.Tournaments.Views.Races;
using Oravine.Game.Events.Tournaments.Views.StreakQuests;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events;

/// <summary>Single moments of an event, with tables that the test makes up.</summary>
public sealed class TournamentRuleTests
{
    /// <summary>
    /// Three winners share 1000 coins: 1000 / 3 is 333, cut down to a multiple of ten, so each gets
    /// 330.
    /// </summary>
    [Fact]
    public void A_shared_prize_is_paid_once_however_often_the_button_is_tapped()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings");
        Edit(game, "ducklings", contest => SetRound(contest, 0, goal: 5, coins: 1000));
        game.StartNamed().JoinFromBadge("ducklings");
        game.RunUntil(() => game.CanPress("Streak quest/Close"));
        game.SilenceTables();
        // Noted before the result arrives, because the contest is null once the prize has been
        // claimed and its id could not be read then.
        var (id, coins) = (game.Contest("ducklings")!.Id, PlayerData.Coin);

        game.PushTable("ducklings", (user, place) => user with
        {
            Status = LeaderboardUserStatus.Completed,
            Rank = place + 1,
            Score = place < 3 ? 5 : 2,
            IsWinner = place < 3,
            IsFinal = true,
        });
        game.RunUntil(() => game.CanPress("Streak quest result/Claim"));
        Assert.Equal("330", game.Text("Share"));
        // The popup and the round are held before the taps, since the contest they are reached
        // through is gone afterwards.
        var (result, round) = (Stage.Find<CrocEndRoundPopup>()!, game.Contest("ducklings")!.CurrentTournamentLiveOpData.Leaderboard!.TournamentRoundsConfig![0]);
        // Both taps land with no Run between them, so the second one arrives before the game has
        // moved on from the first.
        result.TapToContinue();
        result.TapToContinue();
        game.Run(2);
        // Sharing must leave the configured reward as it was: it still reads 1000 after 330 has
        // been paid out.
        Assert.Equal(1000, round.RewardsOf(1)!.Rewards[0].Amount);
        Assert.Equal((coins + 330, null, 1), (PlayerData.Coin, game.Contest("ducklings"), game.CountSent("endEvent", id)));
    }

    /// <summary>
    /// The payment has to hold at three points: at the claim itself, when the badge is pressed
    /// again, and after a restart in which the backend reports the same win anew.
    /// </summary>
    [Fact]
    public void The_winner_of_a_race_is_paid_once_though_the_backend_is_slow()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race");
        Edit(game, "race", contest => SetRound(contest, 0, goal: 5, coins: 200));
        game.StartNamed().JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.SilenceTables();
        // Opening and closing the board on this table makes 3 the last score the player has seen,
        // which is where the lane starts later.
        game.PushTable("race", (user, place) => user with { Rank = place + 1, Score = place == 0 ? 3 : 0 });
        game.PressBadge("race");
        game.Run(3);
        game.ClosePopup("Race");
        var (id, coins) = (game.Contest("race")!.Id, PlayerData.Coin);

        game.PushTable("race", (user, place) => Finished(user, place, goal: 5));
        game.PressBadge("race");
        game.RunUntil(() => game.IsVisible("Own lane"));
        var lane = Stage.FindAll<RaceLaneView>().Single(each => each.Row.isPlayer);
        // Must be read as soon as the lane is visible: it still shows the old 3 here and only then
        // runs up to 5.
        Assert.Equal(3, lane.ShownScore);
        game.RunUntil(() => lane.ShownScore == 5 && lane.IsCardMaximized);
        game.PressWhenReady("Own lane/Claim");
        game.Run(3);
        Assert.Equal((coins + 200, 1), (PlayerData.Coin, game.CountSent("claim", id)));
        game.PressBadge("race");
        game.Run(1);
        // With the claim sent but no newer table in, the badge leads to the loader and not to the
        // race, so there is no second claim button to press.
        Assert.True(game.IsVisible("Loader"));
        Assert.Null(Stage.Find<RacePopupView>());

        // The backend has lost the claim, and says after a restart that the round is still won.
        game.Network.Loses = message => message.Contains("\"action\":\"claim\"");
        game.Restart();
        // The restarted game has to receive a standing of its own before the tables are silenced.
        game.RunUntil(() => game.Contest("race")?.TournamentStatesProvider.CurrentUserLeaderboardStateData != null);
        game.SilenceTables();
        game.PushTable("race", (user, place) => Finished(user, place, goal: 5));
        game.PressBadge("race");
        game.Run(4);
        // The same won table has come in again after the restart, yet the balance is still only
        // 200 above where it began.
        Assert.Equal(coins + 200, PlayerData.Coin);
    }

    /// <summary>
    /// The table is opened at rank 8, then at rank 5, then at rank 5 again. Only the second opening
    /// has a climb to show.
    /// </summary>
    [Fact]
    public void The_own_row_climbs_from_the_last_seen_place_and_only_once()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
        game.ClosePopup("Tournament invitation");
        game.ReportWins(3);
        game.SilenceTables();
        ShowAt(8);
        game.PressBadge("cup");
        game.ClosePopup("Tournament table");

        ShowAt(5);
        game.PressBadge("cup");
        // The climb begins with the player still drawn at the old rank 8, while the row at the new
        // rank 5 is there but hidden.
        game.RunUntil(() => Row(8) is { PlayerData.isPlayer: true });
        Assert.True(Row(5)!.PlayerData!.hidden);
        var lifted = (LeaderboardEntryView)game.Find("Own row")!;
        // Catching the lifted row at rank 6 or 7 proves that it passes through the places between
        // and does not jump from 8 to 5.
        game.RunUntil(() => lifted.Active && lifted.Rank is 6 or 7);
        game.RunUntil(() => Row(5) is { PlayerData: { isPlayer: true, hidden: false } });
        game.ClosePopup("Tournament table");

        game.PressBadge("cup");
        game.RunUntil(() => Row(5) != null);
        Assert.True(Row(5)!.PlayerData!.isPlayer);
        game.Run(2);
        // Nothing is lifted this time, because rank 5 was already seen at the last opening.
        Assert.False(game.Find("Own row")!.Active);

        // Gives the player the wanted rank and closes the others up around it, so that ranks 1 to
        // 20 occur once each. For rank 5, places 1 to 4 keep their number and places 5 to 19
        // become 6 to 20. Scores depend on place alone, so two calls differ in rank only.
        void ShowAt(int rank) => game.PushTable("cup", (user, place) => user with { Rank = place == 0 ? rank : place < rank ? place : place + 1, Score = 100 - place }, size: 20);

        // Finds the row in the list at a rank, or null if none is active there. The lifted row is
        // left out by its name, as it would otherwise match while it passes that rank.
        LeaderboardEntryView? Row(int rank) =>
            Stage.FindAll<LeaderboardEntryView>().FirstOrDefault(row => row.IsActive && row.Name != "Own row" && row.PlayerData?.rank == rank);
    }

    [Fact]
    public void A_board_opens_by_itself_as_often_as_its_trigger_says()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race");
        // The first showing is due at start 3 and the next ones every 2 starts, at 5 and 7, but
        // the cap of 2 stops it after 5.
        Edit(game, "race", contest => contest["data"]!["displayTriggers"] =
            new JsonArray(new JsonObject { ["trigger"] = "AppLoad", ["frequency"] = 2, ["firstRun"] = 3, ["capping"] = 2 }));
        game.StartNamed().JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        var seen = new List<int>();
        // Counts restarts only, not the StartNamed above. Eight are needed to go past start 7,
        // where a third showing would fall if the cap did not hold.
        for (var start = 1; start <= 8; start++)
        {
            game.Restart();
            game.RunUntil(() => game.Contest("race") != null);
            game.Run(3);
            if (Stage.Find<RacePopupView>() != null)
                seen.Add(start);
        }

        Assert.Equal([3, 5], seen);
    }

    /// <summary>
    /// The limit lies between 31 and 29 minutes before the end. A player without a played round
    /// loses the event there; one who has played keeps it until the end itself.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_begins_a_race_in_its_last_minutes_but_who_has_begun_may_go_on(bool hasPlayed)
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        // The key joins user id and event id. Both are read now because the contest is null by the
        // last check.
        var (id, key) = (game.Contest("race")!.Id, $"{game.Get<IUserInfo>().UserId}_{game.Contest("race")!.Id}");
        if (hasPlayed)
        {
            game.SilenceTables();
            game.PushTable("race", (user, _) => user with { Round = 1, NextRound = 2, PlayedRounds = 1 });
        }

        var end = DateTimeOffset.FromUnixTimeMilliseconds(game.Contest("race")!.CurrentTournamentLiveOpData.EndDate).UtcDateTime;
        // Stops 31 minutes before the end, when the event is still open in both cases.
        game.Skip(end - game.Date - TimeSpan.FromMinutes(31));
        Assert.NotNull(game.Contest("race"));
        Assert.True(Preferences.Current.Has(key));
        // Now 29 minutes remain, and only the player with a played round still has the race.
        game.Skip(TimeSpan.FromMinutes(2));
        Assert.Equal(hasPlayed, game.Contest("race") != null);
        // One minute past the end both cases come out alike: no contest, no stored entry, and a
        // single endEvent, whether it was sent at the limit or at the end.
        game.Skip(TimeSpan.FromMinutes(30));
        game.Run(1);
        Assert.Equal((null, false, 1), (game.Contest("race"), Preferences.Current.Has(key), game.CountSent("endEvent", id)));
    }

    /// <summary>
    /// The lower number is the more urgent one: ducklings with 1103 goes before race with 1105.
    /// Once ducklings has been joined it no longer qualifies, and the race banner takes its turn.
    /// </summary>
    [Fact]
    public void Before_a_level_the_most_urgent_event_that_can_be_joined_shows_its_banner()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race", "ducklings");
        Edit(game, "race", contest => contest["data"]!["priority"] = 1105);
        // Day 2 equals DayOfWeek.Tuesday, the day of this game, so that both events run at once
        // and compete for the banner.
        Edit(game, "ducklings", contest => (contest["data"]!["priority"], contest["runs"]![0]!["day"]) = (1103, 2));
        game.StartNamed().RunUntil(() => game.Contest("race") != null && game.Contest("ducklings") != null);
        game.PressWhenReady("Play");
        game.PressWhenReady("Streak quest banner/Join");
        game.RunUntil(() => game.Standing("ducklings").Status == LeaderboardUserStatus.Started);
        game.Dismiss("Close");
        game.PressWhenReady("Play");
        game.RunUntil(() => game.IsVisible("Race banner"));
    }

    [Fact]
    public void News_of_one_event_leaves_another_one_over()
    {
        using var game = new TestGame { Toggles = { [TournamentLiveOpConst.AutoEndFlowToggleKey] = false } }.WithTournaments(DayOfWeek.Tuesday, "cup", "race");
        // A run of one day lets the skip of 16 hours below carry the cup into its compensation
        // period while the race goes on.
        Edit(game, "cup", contest => contest["runs"]![0]!["days"] = 1);
        game.StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(3);
        game.Skip(TimeSpan.FromHours(16));
        game.RunUntil(() => game.Contest("cup")!.CurrentTournamentLiveOpData.Status == LiveOpConst.CompensationPeriod);

        var race = game.Contest("race")!;
        // The message names the race alone and repeats its present data. The cup must not be taken
        // as ended for being absent, nor the race be built anew.
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<LiveOpsResponse>>().Invoke(new([new(race.Id, "race", JObject.FromObject(race.CurrentTournamentLiveOpData))]));
        game.Run(1);
        Assert.Equal((LiveOpConst.CompensationPeriod, true), (game.Contest("cup")!.CurrentTournamentLiveOpData.Status, game.Contest("race") == race));
    }

    /// <summary>
    /// After the join, closing the race must lead back to the popup before the level, with
    /// limitless life granted and the banner still there but without its join button.
    /// </summary>
    [Fact]
    public void Who_joins_from_the_banner_gets_the_gift_and_comes_back_to_the_level()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.PressWhenReady("Play");
        game.PressWhenReady("Race banner/Join");
        game.ClosePopup("Race");
        game.WaitForScreen(PreBoosterPopUp.Name);
        Assert.True(LifeSystemData.IsInLimitlessLife());
        game.RunUntil(() => game.IsVisible("Race banner") && !game.IsVisible("Race banner/Join"));
    }

    [Fact]
    public void The_badge_counts_a_won_level_once_the_player_is_home()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        // Loaded once and not again, so the last check relies on the provider handing out the same
        // object that the game updates.
        var seen = game.Get<ILiveOpModelProvider<TournamentLiveOpModel>>().Load($"{game.Get<IUserInfo>().UserId}_{game.Contest("race")!.Id}");
        game.WinLevel();
        game.RunUntil(() => game.Standing("race").Score == 1);
        // The standing already has the point, but the badge has not shown it yet. Only going home
        // moves the last seen score from 0 to 1.
        Assert.Equal(0, seen.LastSeenScore);
        game.GoHome();
        game.RunUntil(() => seen.LastSeenScore == 1);
    }

    [Fact]
    public void A_lost_level_shows_the_fall_before_anything_else()
    {
        // With this toggle on, giving up takes two presses, GIVE_UP and then GIVE_UP_CONFIRM.
        using var game = new TestGame { Toggles = { [AreYouSureConst.Toggle] = true } }.WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed();
        game.JoinFromBadge("ducklings");
        game.ClosePopup("Streak quest");
        game.ReportWins(2);
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.6);
        game.Press("GIVE_UP_CONFIRM");
        game.RunUntil(() => game.IsVisible("Own figure"));
        // The figure has to appear first and then vanish. Waiting only for its absence would pass
        // before the fall had begun.
        game.RunUntil(() => !game.IsVisible("Own figure"));
        // Two wins were reported before the loss, out of the seven steps this event asks for.
        Assert.Equal("2/7", game.Text("Steps"));
        game.PressWhenReady("Streak quest/Continue");
        game.RunUntil(() => !game.IsVisible("Streak quest"));
        Assert.True(game.Standing("ducklings").IsLoser);
    }

    [Fact]
    public void Two_taps_end_the_search_for_competitors_once()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed();
        game.JoinFromBadge("ducklings");
        // The second tap, on a search that the join may already be ending. A repeated ending would
        // show up below as an extra closing report.
        game.Press("Continue");
        game.RunUntil(() => game.CanPress("Streak quest/Close"));
        game.SendReports();

        // Sorted by name, so the check covers which popups closed and how often, but not in what
        // order.
        Assert.Equal(
            ["StreakQuestCompetitorsPopup", "StreakQuestJoinPopup"],
            game.Events("special_event_popup_closed").Select(report => (string?)report["page_name"]).Order());
    }

    /// <summary>
    /// Six reported wins and one played level make the seven steps, and the prize must come whether
    /// the player then returns home or goes on to the next level.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_last_hop_is_paid_on_the_way_from_level_to_level(bool goesHome)
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed();
        game.JoinFromBadge("ducklings");
        game.ClosePopup("Streak quest");
        game.ReportWins(6);
        game.WinLevel();
        // The number of winners is not fixed by the test, so it is taken from the table. It
        // includes the player and is therefore at least 1, which the division below needs.
        var winners = game.Contest("ducklings")!.TournamentStatesProvider.GetLeaderboardStateData()!.UsersStates!.Count(user => user.IsWinner);
        var coins = PlayerData.Coin;
        if (goesHome)
            game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        else
            game.PressWhenReady("Continue");
        game.PressWhenReady("Streak quest result/Claim");
        game.RunUntil(() => game.Contest("ducklings") == null && game.IsInLevel != goesHome && !game.IsVisible("Streak quest"));
        // Integer division cuts the share to a multiple of ten, with ten as the least. With 7
        // winners 1500 / 7 is 214, then 21, so 210 coins; with 200 winners it is 7, then 0, raised
        // to 1, so 10 coins.
        Assert.Equal(coins + Math.Max(1, 1500 / winners / 10) * 10, PlayerData.Coin);
    }

    [Fact]
    public void What_is_seen_of_a_race_is_reported_with_its_standing_and_first_prize()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(1);
        game.PressBadge("race");
        game.ClosePopup("Race");

        // A page that goes out still takes taps.
        game.Press("Race/Close");
        // Sends the collected reports, which are read from what went out.
        game.SendReports();

        var activated = game.Events("special_event_activated").Single(report => (string?)report["type"] == "race");
        Assert.Equal(("race", 3, 2880, 0), ((string?)activated["type"], (int)activated["max_amount"]!, (int)activated["duration"]!, (int)activated["repeat_ind"]!));
        var shown = game.Events("special_event_popup_displayed").Single(report => (string?)report["page_name"] == "RaceLeaderboardPopup");
        Assert.Equal(("Badge_clicked", 1, 1, "[\"chest_green\"]"), ((string?)shown["source"], (int)shown["points_balance"]!, (int)shown["rank"]!, (string?)shown["reward_chest"]));
        Assert.Equal("x_clicked", (string?)game.Events("special_event_popup_closed").Last()["source"]);
        // Close was pressed twice, once by ClosePopup and once on the page going out, but only one
        // click may be reported.
        Assert.Single(game.Events("special_event_popup_clicked"), report => (string?)report["page_name"] == "RaceLeaderboardPopup");
        Assert.Contains(game.Metrics("client_tournament_status_updated"), metric => metric.Contains("enroll") && metric.Contains("Started"));
    }

    [Fact]
    public void A_badge_counts_new_points_before_it_shows_the_better_rank()
    {
        using var host = new HeadlessHost();
        var (rank, points) = (new TournamentRankComponent(), new TournamentAccumulationComponent(new Picture()));
        Stage.Add(new Element { Content = [rank, rank.Mark, points, points.Text] });
        // The converter compares the table last seen with the new one: 34 - 10 gives the +24, and
        // the rank goes from 8 to 5.
        var steps = new TournamentBadgeDataConverter("me").GetViewData(Table(rank: 8, score: 10), Table(rank: 5, score: 34), null);
        var shown = new TournamentBadgeViewController(rank, accumulationComponent: points).ShowProgress(steps, CancellationToken.None);
        // ShowProgress is not awaited, so that the badge can be looked at midway: the gain is up
        // while the old rank 8 still stands. Finish then runs it to its end, where 5 appears.
        host.Run(0.1);
        Assert.Equal(("8", "+24"), (rank.Mark.Label.Shown, points.Text.Shown));
        host.Finish(shown);
        Assert.Equal("5", rank.Mark.Label.Shown);

        static LeaderboardStateData Table(int rank, long score) =>
            new() { UsersStates = [new() { LeaderboardUserId = "me", Status = LeaderboardUserStatus.Started, Rank = rank, Score = score }] };
    }

    [Fact]
    public void A_developer_can_try_a_streak_quest_without_a_calendar()
    {
        // WithTournaments is not called, so the event can only come from the registry bound here.
        using var game = new TestGame { Level = 31, Bind = bind => bind.Single<TournamentsLiveOpRegistryMock>().AsInterfaces() };
        game.StartNamed().PressWhenReady($"Badge {TournamentsLiveOpRegistryMock.MockId}");
        game.RunUntil(() => game.CanPress("Streak quest invitation/Close"));
    }

    /// <summary>
    /// A closed round 1 in which place 0 alone has won with the full goal, and all others have lost
    /// with 1 point. The given user is left unchanged, as "with" makes a copy.
    /// </summary>
    private static LeaderboardUserStateData Finished(LeaderboardUserStateData user, int place, int goal) => user with
    {
        Status = LeaderboardUserStatus.Completed,
        Round = 1,
        NextRound = 1,
        Rank = place + 1,
        Score = place == 0 ? goal : 1,
        IsWinner = place == 0,
        IsLoser = place > 0,
        IsFinal = true,
    };

    /// <summary>
    /// Changes one event of the backend's calendar in place. Callers do so before StartNamed, so
    /// the game starts with the altered data. The name must exist as "contest-" plus name, or the
    /// edit is handed null.
    /// </summary>
    private static void Edit(TestGame game, string name, Action<JsonNode> edit) => game.Backend.Edit("calendar", calendar => edit(calendar["events"]![$"contest-{name}"]!));

    /// <summary>
    /// Sets the goal and makes the given coins the only prize, for rank 1. Amount, min and max are
    /// all equal, so the payment is exact.
    /// </summary>
    private static void SetRound(JsonNode contest, int index, int goal, int coins)
    {
        var round = contest["data"]!["rules"]!["rounds"]![index]!;
        var prize = new JsonObject { ["type"] = "basic", ["rewardType"] = 0, ["subType"] = 4, ["amount"] = coins, ["min"] = coins, ["max"] = coins };
        round["pointGoal"] = goal;
        round["winsData"] = new JsonArray(new JsonObject { ["rank"] = 1, ["rewards"] = new JsonArray(prize) });
        // Only a round that already has a compensation gets the new one. The clone is needed
        // because a JsonNode can have one parent only, and adding the same prize to a second array
        // would throw.
        if (round["compensationRewards"] != null)
            round["compensationRewards"] = new JsonArray(prize.DeepClone());
    }
}
