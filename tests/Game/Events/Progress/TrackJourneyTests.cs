using System.Text.Json.Nodes;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Events.Progress;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events.Progress;

/// <summary>The shipped tracks from their first day to their end, against the real backend.</summary>
public sealed class TrackJourneyTests
{
    [Theory, InlineData(0, false, false), InlineData(1, true, false), InlineData(40, false, true)]
    public void A_trail_is_walked_claimed_stop_by_stop_and_pays_the_rest_at_its_end(int framesBeforeKill, bool hasLayers, bool comesBackLate)
    {
        // Coins may be written without the number that tells boosters apart.
        using var game = new TestGame { Toggles = { ["action_sequencer_layering"] = hasLayers } }.WithTracks(
            DayOfWeek.Monday, data => data["track"]!["missions"]![0]!["rewards"]![0]!.AsObject().Remove("rewardType")).Start();
        game.CloseTrack("Trail");
        var (id, coins) = (game.Track()!.Id, PlayerData.Coin);
        Assert.Equal(1, game.CountSent("activate", id));

        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => game.IsVisible("Waiting rewards"));
        game.ReportWins(2);
        game.PressTrackBadge();
        game.WaitForTrack("Trail");
        Assert.Equal((3, 3), (game.TrackState().MissionIndex, game.TrackState().CurrentAmount));
        var won = PlayerData.Coin;
        game.PressWhenReady("Claim");
        for (var frame = 0; frame < framesBeforeKill; frame++)
            game.Step();
        game.Kill();
        if (!comesBackLate)
            game.Start();
        game.Skip(TimeSpan.FromDays(3));
        if (comesBackLate)
            game.Start();

        // The page is seen once more before its prizes are taken.
        game.PressWhenReady("Trail/Close");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Track() == null);
        game.Run(4);
        Assert.Equal(won + 30, PlayerData.Coin);
        Assert.Equal(1, game.CountSent("endEvent", id));
        Assert.False(game.IsVisible($"Badge {id}") || Preferences.Current.Has(id));
        Assert.Empty(game.Backend.Server.Office.HeldRewardIds(game.Backend.Server.Office.Players[0]));
    }

    [Fact]
    public void The_chest_at_the_end_opens_its_list_and_is_claimed_by_itself()
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.ReportWins(35);
        var coins = PlayerData.Coin;
        game.PressTrackBadge();
        game.RunUntil(() => game.CanPress("Chest/Claim"), limit: 60);
        game.Press("Chest");
        game.RunUntil(() => Stage.Find<RewardsTooltip>() != null);
        game.Run(4);
        game.PressWhenReady("Chest/Claim");
        game.Run(4);
        Assert.Equal(coins + 50, PlayerData.Coin);
        Assert.DoesNotContain(19, game.Get<IGenericProgressRewardsService>().GetUnclaimedMissions(game.Track()!.Id));
    }

    [Fact]
    public void The_end_of_the_trail_is_seen_before_its_prizes_are_taken()
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.ReportWins(34);
        game.WinLevel();
        game.GoHome();
        game.PressWhenReady("Claim all");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Track() == null);
        Assert.Empty(game.Backend.Server.Office.HeldRewardIds(game.Backend.Server.Office.Players[0]));
    }

    [Theory]
    [InlineData(GenericProgressControllerFactory.LifeBasedPopupV2, true, "Balloons")]
    [InlineData(GenericProgressControllerFactory.LifeBasedPopup, false, "GenericProgressFailScreenContent")]
    public void A_ride_warns_of_the_last_balloon_and_falls_to_the_flag(string kindOfSteps, bool asksOnce, string warning)
    {
        using var game = new TestGame { Toggles = { ["are_you_sure_new_logic"] = asksOnce } }.WithTracks(DayOfWeek.Thursday, data => data["settings"]!["popupControllerType"] = kindOfSteps).Start();
        game.PressWhenReady("Ride/Info");
        game.ClosePopup("Track rules");
        game.CloseTrack("Ride");
        game.ReportWins(7);
        game.ReportAttempt("failAttempt");
        game.ReportAttempt("failAttempt");
        Assert.Equal((6, 7, 1), (game.TrackState().MissionIndex, game.TrackState().CurrentAmount, GenericProgressUtility.GetLife(game.TrackState())));

        game.LoseLevel();
        game.Press("GIVE_UP");
        game.RunUntil(() => game.IsVisible(warning));
        game.GoHome();
        Assert.Equal((5, 6, 3), (game.TrackState().MissionIndex, game.TrackState().CurrentAmount, GenericProgressUtility.GetLife(game.TrackState())));
        game.PressTrackBadge();
        game.WaitForTrack("Ride");
    }

    [Fact]
    public void After_a_fall_only_what_can_still_be_won_is_promised()
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Thursday).Start();
        game.PressWhenReady("Ride/Info");
        game.ClosePopup("Track rules");
        game.CloseTrack("Ride");
        game.ReportWins(3);
        game.PressTrackBadge();
        game.WaitForTrack("Ride");
        game.PressWhenReady("Island 22/Claim");
        game.Run(2);
        game.CloseTrack("Ride");

        for (var loss = 0; loss < 3; loss++)
            game.ReportAttempt("failAttempt");
        game.PressTrackBadge();
        game.WaitForTrack("Ride");
        game.CloseTrack("Ride");
        game.PressTrackBadge();
        game.WaitForTrack("Ride");
        Assert.Equal(0, game.TrackState().CurrentAmount);
        Assert.Equal(
            [RewardState.Claimable, RewardState.Claimable, RewardState.Claimed, RewardState.Shown],
            Enumerable.Range(0, 4).Select(island => game.Find($"Island {island}{island}")!.GetBelow<RewardTile>()!.State));
    }

    [Fact]
    public void A_ride_that_is_over_has_no_balloon_to_lose()
    {
        using var game = new TestGame { Toggles = { ["are_you_sure_new_logic"] = true } }.WithTracks(DayOfWeek.Thursday).Start();
        game.PressWhenReady("Ride/Info");
        game.ClosePopup("Track rules");
        game.CloseTrack("Ride");
        game.ReportWins(2);
        game.EnterLevel();
        game.Skip(TimeSpan.FromDays(3));
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(2);
        Assert.False(game.IsVisible("Balloons"));
    }

    [Fact]
    public void A_claim_that_is_scrolled_away_marks_no_other_mission_as_taken()
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.ReportWins(3);
        game.PressTrackBadge();
        game.WaitForTrack("Trail");
        game.Run(4);
        game.PressWhenReady("Mirrored loop2/Claim");
        var trail = game.Find("Trail")!;
        trail.GetBelow<RecyclingList>()!.NormalizedPosition = Vector2.One;
        game.Run(2);
        Assert.True(game.IsVisible("Mirrored loop18") && game.IsVisible("Mirrored loop16"));
        Assert.DoesNotContain(trail.GetAllBelow<RewardTile>(), tile => tile.IsActive && tile.State == RewardState.Claimed);
    }

    [Fact]
    public void A_win_offline_counts_later_and_an_end_in_mid_level_costs_no_prize()
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.LoseConnection();
        game.WinLevel();
        game.GoHome();
        game.RegainConnection();
        game.RunUntil(() => game.TrackState().CurrentAmount == 1);
        game.EnterLevel();
        game.Skip(TimeSpan.FromDays(3));
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
        game.PressWhenReady("Trail/Close");
        game.RunUntil(() => game.CanPress("CLAIM"));

        var coins = PlayerData.Coin;
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Track() == null);
        game.Run(4);
        Assert.Equal(coins + 10, PlayerData.Coin);
    }

    [Theory]
    [InlineData("theme", "theme assets are missing for gpe")]
    [InlineData("displayTriggers", "can't be read")]
    public void A_broken_track_shows_no_badge_and_leaves_the_lobby_alone(string member, string error)
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday, data => data[member] = member == "theme" ? new JsonObject() : "none");
        game.ExpectError(error);
        game.AllowErrors(nameof(GenericProgressLiveOp));
        game.Start();
        game.Run(3);
        Assert.Null(game.Track());
        game.EnterLevel();
    }
}
