namespace Oravine.Tools.Gallery;

/// <summary>The shipped tournaments, races and streak quests.</summary>
internal static class TournamentScenes
{
    [PlayedScene("tournament/table")]
    private static void Table(TestGame game)
    {
        game.WithTournaments(DayOfWeek.Tuesday, "cup", "race").StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(3);
        game.Skip(TimeSpan.FromHours(1));
        game.PressBadge("cup");
    }

    [PlayedScene("tournament/help")]
    private static void Help(TestGame game)
    {
        Table(game);
        game.PressWhenReady("Tournament table/Info");
    }

    [PlayedScene("tournament/race-invitation")]
    private static void RaceInvitation(TestGame game) => game.WithTournaments(DayOfWeek.Tuesday, "race").StartNamed().PressBadge("race");

    [PlayedScene("tournament/race-won")]
    private static void RaceWon(TestGame game)
    {
        RaceInvitation(game);
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Rank > 0);
        game.Skip(TimeSpan.FromMinutes(25));
        game.ReportWins(5);
        game.PressBadge("race");
    }

    [PlayedScene("tournament/rush-banner")]
    private static void RushBanner(TestGame game) => game.WithTournaments(DayOfWeek.Monday, "rush").StartNamed().PressWhenReady("Play");

    [PlayedScene("tournament/ducklings-invitation")]
    private static void DucklingsInvitation(TestGame game) => game.WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed().PressBadge("ducklings");

    [PlayedScene("tournament/ducklings")]
    private static void Ducklings(TestGame game)
    {
        DucklingsInvitation(game);
        game.PressWhenReady("Join");
        game.PressWhenReady("Continue");
        game.RunUntil(() => game.CanPress("Streak quest/Close"));
        game.ReportWins(2);
    }

    [PlayedScene("tournament/ducklings-level")]
    private static void DucklingsLevel(TestGame game)
    {
        Ducklings(game);
        game.Press("Streak quest/Close");
        game.EnterLevel();
    }
}
