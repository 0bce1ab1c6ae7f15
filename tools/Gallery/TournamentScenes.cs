using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;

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

    [PlayedScene("tournament/climb")]
    private static void Climb(TestGame game)
    {
        game.WithTournaments(DayOfWeek.Tuesday, "cup").StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(3);
        game.Skip(TimeSpan.FromHours(20));
        game.PressBadge("cup");
        game.ClosePopup("Tournament table");
        game.ReportWins(5);
        game.PressBadge("cup");
        game.RunUntil(() => game.IsVisible("Own row"));
    }

    [PlayedScene("tournament/result")]
    private static void Result(TestGame game) => ShowResult(game, "cup", wins: 70);

    [PlayedScene("tournament/result-without-prize")]
    private static void PoorResult(TestGame game)
    {
        game.Toggles[TournamentLiveOpConst.AutoEndFlowToggleKey] = false;
        ShowResult(game, "cup", wins: 3);
    }

    [PlayedScene("tournament/league")]
    private static void League(TestGame game)
    {
        game.Level = 125;
        game.WithTournaments(DayOfWeek.Thursday, "league").StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(4);
        game.PressBadge("league");
    }

    [PlayedScene("tournament/badges")]
    private static void Badges(TestGame game)
    {
        game.Backend.Edit("calendar", calendar => calendar["events"]!["contest-ducklings"]!["runs"]![0]!["day"] = 2);
        game.WithTournaments(DayOfWeek.Tuesday, "cup", "race", "ducklings").StartNamed().ClosePopup("Tournament invitation");
        game.JoinFromBadge("ducklings");
        game.ClosePopup("Streak quest");
        game.ReportWins(4);
    }

    [PlayedScene("tournament/race-running")]
    private static void RaceRunning(TestGame game)
    {
        RaceInvitation(game);
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Rank > 0);
        game.ReportWins(1);
        game.Skip(TimeSpan.FromHours(3));
        game.PressBadge("race");
    }

    [PlayedScene("tournament/race-lost")]
    private static void RaceLost(TestGame game)
    {
        RaceInvitation(game);
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Rank > 0);
        game.ReportWins(2);
        game.Skip(TimeSpan.FromHours(30));
        game.RunUntil(() => game.Standing("race").IsLoser);
        game.PressBadge("race");
        game.Run(4);
    }

    [PlayedScene("tournament/race-banner")]
    private static void RaceBanner(TestGame game)
    {
        RaceInvitation(game);
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Rank > 0);
        game.ReportWins(1);
        game.PressWhenReady("Play");
    }

    [PlayedScene("tournament/rush-race")]
    private static void RushRace(TestGame game)
    {
        game.WithTournaments(DayOfWeek.Monday, "rush").StartNamed().JoinFromBadge("rush");
        game.ClosePopup("Race");
        game.ReportWins(3);
        game.Skip(TimeSpan.FromMinutes(12));
        game.PressBadge("rush");
        game.Run(3);
    }

    [PlayedScene("tournament/ducklings-banner")]
    private static void DucklingsBanner(TestGame game) => game.WithTournaments(DayOfWeek.Friday, "ducklings").StartNamed().PressWhenReady("Play");

    [PlayedScene("tournament/ducklings-competitors")]
    private static void DucklingsCompetitors(TestGame game)
    {
        DucklingsInvitation(game);
        game.PressWhenReady("Join");
    }

    [PlayedScene("tournament/ducklings-fallen")]
    private static void DucklingsFallen(TestGame game)
    {
        Ducklings(game);
        game.ReportAttempt("failAttempt");
        game.Run(5);
        game.ClosePopup("Streak quest");
        game.PressBadge("ducklings");
    }

    [PlayedScene("tournament/ducklings-result")]
    private static void DucklingsResult(TestGame game)
    {
        Ducklings(game);
        game.ReportWins(5);
        game.RunUntil(() => game.IsVisible("Streak quest result"));
    }

    [PlayedScene("tournament/ducklings-arriving")]
    private static void Arriving(TestGame game)
    {
        Ducklings(game);
        game.ReportWins(5);
        game.RunUntil(() => game.Text("Steps") == "7/7");
        game.Run(0.7);
    }

    [PlayedScene("tournament/stakes")]
    private static void Stakes(TestGame game)
    {
        game.Toggles[AreYouSureConst.Toggle] = true;
        PlayThree(game);
        game.Get<IAreYouSureService>().ShowPopup(GameState.NORMALSEQUENCE, AreYouSureReason.Quit, LevelDifficulty.Normal).Forget();
    }

    [PlayedScene("tournament/stakes-older")]
    private static void OlderStakes(TestGame game)
    {
        PlayThree(game);
        game.LoseLevel();
        game.Press("GIVE_UP");
    }

    [PlayedScene("tournament/next-round")]
    private static void NextRound(TestGame game)
    {
        RaceInvitation(game);
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Rank > 0);
        game.ReportWins(5);
        game.PressBadge("race");
        game.PressWhenReady("Own lane/Claim");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.CanPress("Join"));
    }

    private static void PlayThree(TestGame game)
    {
        Badges(game);
        game.PressBadge("race");
        game.PressWhenReady("Join");
        game.RunUntil(() => game.Standing("race").Status == LeaderboardUserStatus.Started);
        game.ReportWins(2);
        game.EnterLevel();
    }

    [PlayedScene("tournament/badges-count")]
    private static void BadgesCount(TestGame game)
    {
        Badges(game);
        game.WinLevel();
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        game.PressWhenReady("Streak quest/Continue");
    }

    private static void ShowResult(TestGame game, string name, int wins)
    {
        game.WithTournaments(DayOfWeek.Thursday, name).StartNamed().ClosePopup("Tournament invitation");
        game.ReportWins(wins);
        game.Skip(TimeSpan.FromHours(16));
        game.PressBadge(name);
    }
}
