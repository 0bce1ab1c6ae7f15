namespace Oravine.Tools.Gallery;

/// <summary>The shipped tracks of missions.</summary>
internal static class TrackScenes
{
    [PlayedScene("track/trail")]
    private static void Trail(TestGame game)
    {
        game.WithTracks(DayOfWeek.Monday).Start();
        game.ReportWins(8);
        game.CloseTrack("Trail");
        game.PressTrackBadge();
        game.WaitForTrack("Trail");
    }

    [PlayedScene("track/ride")]
    private static void Ride(TestGame game)
    {
        game.WithTracks(DayOfWeek.Thursday).Start();
        game.ReportWins(8);
        game.ReportAttempt("failAttempt");
        game.CloseTrack("Ride");
        game.PressTrackBadge();
        game.WaitForTrack("Ride");
    }
}
