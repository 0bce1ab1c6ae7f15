using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Tools.Gallery;

/// <summary>The shipped tracks of missions.</summary>
internal static class TrackScenes
{
    [PlayedScene("track/trail-first-look")]
    private static void TrailFirstLook(TestGame game)
    {
        game.WithTracks(DayOfWeek.Monday).Start();
        game.RunUntil(() => game.IsVisible("Trail"));
    }

    [PlayedScene("track/trail")]
    private static void Trail(TestGame game) => Revisit(game.WithTracks(DayOfWeek.Monday), "Trail", "WWWWWWWW");

    [PlayedScene("track/trail-claim")]
    private static void TrailClaim(TestGame game)
    {
        Revisit(game.WithTracks(DayOfWeek.Monday), "Trail", "WW");
        game.RunUntil(() => game.CanPress("Claim"));
        game.Run(1);
        game.Press("Claim");
    }

    [PlayedScene("track/trail-badge")]
    private static void TrailBadge(TestGame game)
    {
        game.WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.ReportWins(6);
        game.WinLevel();
        game.GoHome();
    }

    [PlayedScene("track/trail-rules")]
    private static void TrailRules(TestGame game)
    {
        TrailFirstLook(game);
        game.PressWhenReady("Trail/Info");
    }

    [PlayedScene("track/trail-lesson")]
    private static void TrailLesson(TestGame game)
    {
        game.WithTracks(DayOfWeek.Monday, data => data["ftue"] = true).Start();
        game.RunUntil(() => game.IsVisible("Hand"));
    }

    [PlayedScene("track/trail-end")]
    private static void TrailEnd(TestGame game)
    {
        game.WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        game.ReportWins(40);
        game.PressTrackBadge();
    }

    [PlayedScene("track/ride")]
    private static void Ride(TestGame game) => Revisit(game.WithTracks(DayOfWeek.Thursday), "Ride", "WWWWWWWWL");

    [PlayedScene("track/ride-end")]
    private static void RideEnd(TestGame game) => Revisit(game.WithTracks(DayOfWeek.Thursday), "Ride", new('W', 25));

    [PlayedScene("track/ride-badge")]
    private static void RideBadge(TestGame game)
    {
        game.WithTracks(DayOfWeek.Thursday).Start();
        game.CloseTrack("Ride");
        game.ReportWins(3);
        game.ReportAttempt("failAttempt");
        game.WinLevel();
        game.GoHome();
    }

    [PlayedScene("track/ride-fall")]
    private static void RideFall(TestGame game) => Revisit(game.WithTracks(DayOfWeek.Thursday), "Ride", "WWWWWWWWWLLL");

    [PlayedScene("track/ride-older-steps")]
    private static void RideOlderSteps(TestGame game) => Revisit(
        game.WithTracks(DayOfWeek.Thursday, data => data["settings"]!["popupControllerType"] = GenericProgressControllerFactory.LifeBasedPopup), "Ride", "WWWWWWWWWLLLW");

    [PlayedScene("track/ride-rules")]
    private static void RideRules(TestGame game)
    {
        game.WithTracks(DayOfWeek.Thursday).Start();
        game.PressWhenReady("Ride/Info");
    }

    [PlayedScene("track/ride-time-up")]
    private static void RideTimeUp(TestGame game)
    {
        Revisit(game.WithTracks(DayOfWeek.Thursday), "Ride", "W");
        game.Run(4);
        game.Skip(TimeSpan.FromDays(3));
        game.Run(2);
    }

    [PlayedScene("track/ride-are-you-sure")]
    private static void RideAreYouSure(TestGame game)
    {
        game.Toggles["are_you_sure_new_logic"] = true;
        RideStake(game);
    }

    [PlayedScene("track/ride-fail-screen")]
    private static void RideFailScreen(TestGame game) => RideStake(game);

    private static void Revisit(TestGame game, string page, string attempts)
    {
        game.Start();
        game.CloseTrack(page);
        foreach (var attempt in attempts)
            game.ReportAttempt(attempt == 'W' ? "winAttempt" : "failAttempt");
        game.PressTrackBadge();
    }

    private static void RideStake(TestGame game)
    {
        game.WithTracks(DayOfWeek.Thursday).Start();
        game.CloseTrack("Ride");
        foreach (var attempt in (string[])["winAttempt", "winAttempt", "failAttempt", "failAttempt"])
            game.ReportAttempt(attempt);
        game.LoseLevel();
        game.PressWhenReady("GIVE_UP");
    }
}
