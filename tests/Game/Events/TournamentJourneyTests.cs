using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Stakes;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Tests.Events;

public sealed class TournamentJourneyTests
{
    [Theory, InlineData("cup", 31, true), InlineData("cup", 31, false), InlineData("league", 125, true)]
    public void A_keen_player_climbs_the_table_and_is_paid_once(string name, int level, bool endsByItself)
    {
        using var game = new TestGame { Level = level, Toggles = { [TournamentLiveOpConst.AutoEndFlowToggleKey] = endsByItself } };
        game.WithTournaments(DayOfWeek.Thursday, name).StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(1);
        Assert.Equal(LeaderboardUserStatus.BeforeLb, game.Standing(name).Status);
        game.ReportWins(2);
        game.ReportAttempt("failAttempt");
        game.ReportWins(1);
        Assert.Equal((LeaderboardUserStatus.Started, 1 + 2 + 5 + 1), (game.Standing(name).Status, game.Standing(name).Score));

        game.Skip(TimeSpan.FromHours(10));
        game.RunUntil(() => game.Standing(name).Rank > 3);
        game.PressBadge(name);
        game.ClosePopup("Tournament table");
        var seen = game.Standing(name).Rank;
        game.ReportWins(70);
        game.PressBadge(name);
        game.RunUntil(() => game.IsVisible("Own row"));
        var lifted = (LeaderboardEntryView)game.Find("Own row")!;
        Assert.InRange(lifted.Rank, 2, seen);
        game.RunUntil(() => !lifted.Active);
        Assert.Equal(1, lifted.Rank);
        game.Press("Tournament table/Close");

        var coins = PlayerData.Coin;
        game.Skip(TimeSpan.FromDays(name == "cup" ? 0.3 : 3.3));
        game.RunUntil(() => game.Standing(name).IsFinal);
        game.PressBadge(name);
        game.PressWhenReady("Tournament result/Claim");
        game.RunUntil(() => game.Contest(name) == null);
        game.Run(4);
        game.Restart();
        game.RunUntilFirstScreen();
        game.Run(2);
        Assert.Equal(coins + (name == "cup" ? 300 : 700), PlayerData.Coin);
        Assert.False(game.IsVisible("Tournament result"));
    }

    [Theory, InlineData("EDIT_PROFILE", "SAVE"), InlineData("Team", "Create team")]
    public void The_own_profile_leads_on_from_the_table(string button, string next)
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
        game.ClosePopup("Tournament invitation");
        game.ReportWins(3);
        game.PressBadge("cup");
        game.RunUntil(() => game.CanPress("Tournament table/Close"));
        game.Run(2);
        Stage.FindAll<LeaderboardEntryView>().Single(row => row is { IsActive: true, PlayerData.isPlayer: true }).Name = "Player's row";
        game.Press("Player's row");
        game.RunUntil(() => game.CanPress(button));
        game.Run(0.5);
        game.Press(button);
        game.Run(1.5);
        Assert.True(game.CanPress(next));
    }

    [Fact]
    public void A_race_leads_winner_and_loser_to_its_next_round()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        var coins = PlayerData.Coin;
        game.PressBadge("race");
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.Skip(TimeSpan.FromHours(30));
        game.RunUntil(() => game.Standing("race").IsLoser);
        game.PressBadge("race");
        game.ClosePopup("Race");

        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race") is { Round: 2, Status: LeaderboardUserStatus.Started });
        game.ReportWins(7);
        game.PressBadge("race");
        game.PressWhenReady("Own lane/Claim");
        game.RunUntil(() => game.Standing("race").NextRound == 3);
        game.Run(4);
        Assert.Equal(coins + 140, PlayerData.Coin);
    }

    [Fact]
    public void Who_goes_on_to_the_next_level_hears_at_home_of_a_race_that_they_have_won()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(4);
        game.WinLevel();
        Assert.True(game.Standing("race").IsWinner);
        game.PressWhenReady("CONTINUE");
        game.RunUntil(() => game.WinPopUp == null && game.IsInLevel);
        game.GoHome();
        game.PressWhenReady("Own lane/Claim");
    }

    [Fact]
    public void A_first_round_whose_prize_is_taken_after_the_race_ends_it()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.JoinFromBadge("race");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(5);
        var coins = PlayerData.Coin;
        game.Skip(TimeSpan.FromDays(2));
        game.PressBadge("race");
        game.PressWhenReady("Own lane/Claim");
        game.Run(4);
        Assert.Equal((coins + 100, null), (PlayerData.Coin, game.Contest("race")));
    }

    [Theory, InlineData("cup"), InlineData("race")]
    public void The_contest_whose_badge_asked_for_a_name_is_the_one_that_opens(string name)
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "cup", "race").Start();
        game.PressBadge(name);
        game.WaitForScreen(EnterCredentialsPopUp.Name);
        game.Type("Ada");
        game.Press("SAVE");
        game.RunUntil(() => game.CanPress("Tournament invitation/Close"));
        Assert.Equal(name == "race", game.IsVisible("Rounds"));
    }

    [Fact]
    public void An_invitation_waits_until_the_pop_up_before_a_level_has_closed()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").Start();
        game.RunUntil(() => game.Contest("cup") != null);
        game.PressWhenReady("Play");
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
        game.Run(5);
        Assert.False(game.CanPress("Tournament invitation/Close"));
        game.Press("PreBoosterPopUp/Close");
        game.ClosePopup("Tournament invitation");
    }

    [Fact]
    public void An_invitation_that_is_open_when_it_is_too_late_to_join_says_so()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Wednesday, "race").StartNamed();
        game.PressBadge("race");
        game.RunUntil(() => game.CanPress("Join"));
        var warnings = new List<WarnMessage>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<WarningSignal>(), warnings.Add);
        game.Skip(TimeSpan.FromHours(14.6));
        game.RunUntil(() => game.Contest("race") == null);
        Assert.Single(warnings);
    }

    [Fact]
    public void The_end_of_a_contest_whose_invitation_still_waits_is_not_told_in_a_level()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").Start();
        game.RunUntil(() => game.Contest("cup") != null);
        game.PressWhenReady("Play");
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
        game.Run(1);
        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel);
        var warnings = new List<WarnMessage>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<WarningSignal>(), warnings.Add);
        game.Skip(TimeSpan.FromHours(16));
        game.RunUntil(() => game.Contest("cup") == null);
        Assert.Empty(warnings);
    }

    [Fact]
    public void Two_who_join_together_meet_and_asking_twice_joins_once()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        Join();
        game.ReportWins(2);
        var first = game.Standing("race").LeaderboardUserId;

        game.SwitchTo("second");
        game.RunUntilFirstScreen();
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Bea", 2);
        Join();
        var table = game.Contest("race")!.TournamentStatesProvider.GetLeaderboardStateData()!;
        Assert.Equal((5, 2, "Ada"), (table.UsersStates!.DistinctBy(user => user.LeaderboardUserId).Count(), table.Find(first)!.Score, LeaderboardUserProfile.Of(table.Find(first)!).NickName));

        void Join()
        {
            game.RunUntil(() => game.Contest("race") != null);
            for (var i = 0; i < 2; i++)
                SignalBus.Get<TournamentPopupSentEnroll>().Invoke(game.Contest("race")!.Id, "test");
            game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
            game.Settle();
        }
    }

    [Fact]
    public void A_prize_whose_claim_never_reached_the_backend_is_not_paid_again()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.PressBadge("race");
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(5);
        var coins = PlayerData.Coin;
        SignalBus.Get<TournamentLeaderboardClaimReward>().Invoke(game.Contest("race")!.Id, "test");
        game.Run(4);

        game.Restart();
        game.RunUntilFirstScreen();
        game.PressWhenReady("Own lane/Claim");
        game.RunUntil(() => game.Standing("race").NextRound == 2);
        Assert.Equal(coins + 100, PlayerData.Coin);
    }

    [Fact]
    public void Giving_up_shows_what_a_loss_takes_in_the_events_and_one_without_its_theme_spoils_no_other()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "cup", "race", "rush");
        game.Backend.Edit("calendar", calendar =>
        {
            var rush = calendar["events"]!["contest-rush"]!;
            (rush["runs"]![0]!["day"], rush["data"]!["theme"]!["clientAssets"]![0]!["name"]) = (2, "misspelt");
        });
        game.ExpectError("theme assets are missing for tournament contest-rush");
        game.StartNamed().ClosePopup("Tournament invitation");
        game.PressBadge("race");
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(2);

        game.EnterLevel();
        game.Get<IAreYouSureService>().ShowPopup(GameState.NORMALSEQUENCE, AreYouSureReason.Quit, LevelDifficulty.Normal).Forget();
        game.RunUntil(() => Stage.FindAll<TournamentAreYouSureContentItemView>().Any(view => view.IsLive));
        game.Run(1);
        var stakes = Stage.FindAll<TournamentAreYouSureContentItemView>().Where(view => view.IsLive).Select(view => ((RewardTile)view.Owner).Amount.Shown);
        Assert.Equal(["X10", "3/5"], stakes);

        var older = game.Contest("cup")!.AreYouSureController!;
        Assert.Equal((true, 5, true), (older.ShouldDisplay(), older.GetMultiplier(), older.GetAreYouSureAssets() != null));
        SignalBus.Get<TournamentEndEventSignal>().Invoke(game.Contest("cup")!.Id);
        Assert.False(older.ShouldDisplay());
    }

    [Fact]
    public void A_clock_that_runs_ahead_offline_takes_no_tournament_away()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
        game.ClosePopup("Tournament invitation");
        game.ReportWins(5);
        var (id, score) = (game.Contest("cup")!.Id, game.Standing("cup").Score);
        game.LoseConnection();
        game.Run(20);
        game.Clock.UtcNow += TimeSpan.FromDays(6);
        game.Restart();
        game.Run(3);
        game.Clock.UtcNow -= TimeSpan.FromDays(6);
        game.RegainConnection();
        game.RunUntil(() => game.Contest("cup") != null, limit: 60);
        game.Run(5);
        Assert.Equal((0, score), (game.CountSent("endEvent", id), game.Standing("cup").Score));
    }

    [Fact]
    public void A_rush_race_takes_a_player_without_a_name_and_ends_after_half_an_hour()
    {
        using var game = new TestGame { Level = 13 }.WithTournaments(DayOfWeek.Monday, "rush").Start();
        game.PressBadge("rush");
        game.PressWhenReady("Join");
        game.PressWhenReady("Explain");
        game.ClosePopup("Tournament help");
        game.ClosePopup("Race");
        game.ReportWins(9);
        var coins = PlayerData.Coin;

        game.Skip(TimeSpan.FromMinutes(31));
        game.RunUntil(() => game.Standing("rush").IsWinner);
        game.PressBadge("rush");
        game.ClosePopup("Tournament result");
        Assert.Equal((coins + 100, null), (PlayerData.Coin, game.Contest("rush")));
    }

    [Fact]
    public void Who_joins_a_rush_race_after_a_friend_has_half_an_hour_too()
    {
        using var game = new TestGame { Level = 13 }.WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.JoinFromBadge("rush");
        game.RunUntil(() => game.Standing("rush").Status == LeaderboardUserStatus.Started);
        game.Skip(TimeSpan.FromMinutes(9));
        game.SwitchTo("second");
        game.StartNamed().JoinFromBadge("rush");
        game.RunUntil(() => game.Standing("rush").Status == LeaderboardUserStatus.Started);
        var end = DateTimeOffset.FromUnixTimeMilliseconds(game.Contest("rush")!.CurrentTournamentLiveOpData.EndDate).UtcDateTime;
        Assert.InRange((end - game.Date).TotalMinutes, 29, 30);
    }

    [Fact]
    public void A_lost_race_that_ended_long_ago_is_not_told_by_its_old_table()
    {
        using var game = new TestGame { Level = 13 }.WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.JoinFromBadge("rush");
        game.ClosePopup("Race");
        game.ReportWins(1);
        Assert.Equal(1, game.Standing("rush").Rank);
        var coins = PlayerData.Coin;
        game.Minimise();
        game.Skip(TimeSpan.FromDays(2));
        game.Restore();
        game.PressWhenReady("Tournament result/Claim");
        game.Run(4);
        Assert.Equal((coins + 20, null), (PlayerData.Coin, game.Contest("rush")));
    }

    [Fact]
    public void The_gift_for_joining_is_paid_though_the_game_ended_before_the_answer()
    {
        using var game = new TestGame { Level = 13 }.WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.JoinFromBadge("rush");
        game.RunUntil(() => game.CountSent("enroll", game.Contest("rush")!.Id) > 0);
        game.Step();
        Assert.Equal(LeaderboardUserStatus.PreEnroll, game.Standing("rush").Status);
        game.Kill();

        game.Start();
        Assert.Equal(LeaderboardUserStatus.Started, game.Standing("rush").Status);
        game.RunUntil(LifeSystemData.IsInLimitlessLife);
        game.RunUntil(() => game.CanPress("Play"));
    }

    [Fact]
    public void Lanes_that_were_joined_before_a_level_do_not_open_over_it_when_the_player_goes_on()
    {
        using var game = new TestGame { Level = 13 }.WithTournaments(DayOfWeek.Monday, "rush").Start();
        game.PressWhenReady("Play");
        game.PressWhenReady("Join");
        game.RunUntil(() => !game.IsVisible("PlayLevel"));
        game.PressWhenReady("Play");
        game.RunUntil(() => game.CanPress("PlayLevel"));
        game.Run(4);
        Assert.True(game.CanPress("PlayLevel"));
    }

    [Fact]
    public void A_duckling_that_falls_waits_and_one_that_arrives_shares_the_prize()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed();
        Join();
        game.ReportWins(1);
        game.ReportAttempt("failAttempt", "dailypuzzle");
        game.ReportWins(1);
        game.ReportAttempt("failAttempt");
        game.RunUntil(() => game.Text("Steps") == "2/7");
        game.Press("Streak quest/Close");
        game.PressBadge("ducklings");
        game.RunUntil(() => game.CanPress("Streak quest invitation/Close"));
        Assert.False(game.CanPress("Join"));
        game.ClosePopup("Streak quest invitation");
        game.Skip(TimeSpan.FromMinutes(31));
        game.RunUntil(() => game.Standing("ducklings").Status == LeaderboardUserStatus.PreEnroll);

        Join();
        var coins = PlayerData.Coin;
        game.ReportWins(7);
        var winners = game.Contest("ducklings")!.TournamentStatesProvider.GetLeaderboardStateData()!.UsersStates!.Count(user => user.IsWinner);
        game.PressWhenReady("Streak quest result/Claim");
        game.Run(2);
        Assert.Equal((coins + 1500 / winners / 10 * 10, null, false), (PlayerData.Coin, game.Contest("ducklings"), game.IsVisible("Streak quest")));

        void Join()
        {
            game.PressBadge("ducklings");
            game.PressWhenReady("Join");
            game.PressWhenReady("Continue");
            game.RunUntil(() => game.CanPress("Streak quest/Close"));
        }
    }

    [Fact]
    public void A_friend_on_the_path_hops_along_and_shares_no_prize_before_arriving()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed();
        game.JoinFromBadge("ducklings");
        game.ReportWins(1);
        var friend = game.Standing("ducklings").LeaderboardUserId;
        game.SwitchTo("second");
        game.StartNamed().JoinFromBadge("ducklings");
        game.ReportWins(5);
        Assert.Equal((5, false), Friend());
        game.ReportWins(2);
        Assert.Equal((6, false), Friend());

        game.SwitchTo("first");
        game.ReportWins(6);
        Assert.True(game.Standing("ducklings").IsWinner);
        game.SwitchTo("second");
        Assert.Equal((6, false), Friend());

        (long, bool) Friend()
        {
            var state = game.Contest("ducklings")!.TournamentStatesProvider.GetLeaderboardStateData()!.Find(friend)!;
            return (state.Score, state.IsWinner);
        }
    }

    [Fact]
    public void The_ducklings_are_taught_once_and_hop_between_real_levels()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Friday, "ducklings");
        game.Toggles[TournamentLiveOpConst.StreakQuestFtueToggleKey] = true;
        game.StartNamed().Restart();
        game.RunUntilFirstScreen();
        game.RunUntil(() => game.IsVisible("Badge lesson"));
        game.Run(1);
        game.PressBadge("ducklings");
        game.RunUntil(() => game.IsVisible("Joining lesson"));
        game.Run(1);
        game.PressWhenReady("Join");
        game.PressWhenReady("Continue");
        game.RunUntil(() => game.IsVisible("Path lesson"));
        for (var step = 0; step < 3; step++)
        {
            game.Run(1.5);
            game.PressAt(Display.Size / 2);
        }

        game.ClosePopup("Streak quest");
        Assert.True(game.Get<TutorialsDataModel>().GetMetaData("croc", TournamentLiveOpConst.StreakQuestFtueSecondPart, false));
        game.WinLevel();
        game.PressWhenReady("Continue");
        game.RunUntil(() => game.IsVisible("Steps") && game.Text("Steps") == "1/7");
        game.PressWhenReady("Streak quest/Continue");
        game.RunUntil(() => game.IsInLevel && !game.IsVisible("Streak quest"));
    }

    [Fact]
    public void A_race_is_explained_at_the_first_look_even_after_a_win()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        game.Get<ILiveOpModelProvider<TournamentCommonDataModel>>().Load(TournamentLiveOpConst.TournamentCommon).ResetFtue();
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(game.Contest("race")!.Id, "test");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(1);
        game.PressBadge("race");
        game.RunUntil(() => game.IsVisible("Explain"));
    }

    [Fact]
    public void A_result_that_had_its_turn_offline_opens_from_the_badge()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
        game.ClosePopup("Tournament invitation");
        game.ReportWins(30);
        game.EnterLevel();
        game.Skip(TimeSpan.FromHours(16));
        game.RunUntil(() => game.Standing("cup").IsFinal);
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, limit: 120);
        game.GoHome();
        game.RegainConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOnline, limit: 120);
        game.Run(2);
        if (!game.IsVisible("Tournament result"))
            game.PressBadge("cup");
        game.PressWhenReady("Tournament result/Claim");
        game.Run(4);
        Assert.Null(game.Contest("cup"));
    }

    [Fact]
    public void Three_kinds_run_side_by_side_and_each_ends_and_pays_once()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "cup", "race", "ducklings");
        game.Backend.Edit("calendar", calendar => calendar["events"]!["contest-ducklings"]!["runs"]![0]!["day"] = 2);
        game.StartNamed().ClosePopup("Tournament invitation");
        string[] names = ["cup", "race", "ducklings"];
        var ids = names.Select(name => game.Contest(name)!.Id).ToList();
        var coins = PlayerData.Coin;
        game.JoinFromBadge("ducklings");
        game.ClosePopup("Streak quest");
        for (var round = 1; round <= 3; round++)
        {
            // The next round's invitation comes by itself only where two others have not.
            game.Run(2);
            if (!game.CanPress("Join"))
                game.PressBadge("race");
            game.PressWhenReady("Join");
            game.RunUntil(() => game.Standing("race") is { Status: LeaderboardUserStatus.Started } racer && racer.Round == round);
            game.ReportWins(game.Contest("race")!.TournamentStatesProvider.TargetPoint);
            game.Run(1);
            if (game.Contest("ducklings") != null && game.Standing("ducklings").IsWinner)
                TakeShare();
            game.PressBadge("race");
            game.PressWhenReady("Own lane/Claim");
            game.PressWhenReady("CLAIM");
        }

        Assert.Equal((null, null), (game.Contest("race"), game.Contest("ducklings")));
        game.ReportWins(40);
        game.Skip(TimeSpan.FromDays(2.7));
        game.RunUntil(() => game.Standing("cup").IsFinal);
        game.PressBadge("cup");
        game.PressWhenReady("Tournament result/Claim");
        game.Run(4);
        Assert.All(ids, id => Assert.Equal(1, game.CountSent("endEvent", id)));
        Assert.Null(game.Contest("cup"));
        Assert.Equal(coins + 100 + 140 + 200 + 300, PlayerData.Coin);

        void TakeShare()
        {
            game.PressWhenReady("Streak quest result/Claim");
            game.Run(2);
            coins = PlayerData.Coin - 100;
        }
    }

    [Theory, InlineData(0), InlineData(1), InlineData(3), InlineData(60)]
    public void A_kill_after_a_claim_neither_loses_nor_doubles_the_prize(int frames)
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
        game.ClosePopup("Tournament invitation");
        game.ReportWins(70);
        game.Skip(TimeSpan.FromHours(16));
        var coins = PlayerData.Coin;
        game.PressBadge("cup");
        game.PressWhenReady("Tournament result/Claim");
        for (var i = 0; i < frames; i++)
            game.Step();
        game.Kill();

        game.Start();
        game.Run(2);
        if (game.Contest("cup") != null && PlayerData.Coin == coins)
            game.PressWhenReady("Tournament result/Claim");
        game.Run(4);
        Assert.Equal((coins + 300, null), (PlayerData.Coin, game.Contest("cup")));
    }
}
