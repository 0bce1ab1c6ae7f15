using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Screens.Leaderboard;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;

namespace Oravine.Tools.Gallery;

/// <summary>The teams' page in each of its states, and what opens over it.</summary>
internal static class TeamScenes
{
    private const string LongestName = "Wonderful Wanderers1";

    [PlayedScene("teams/locked")]
    private static void Locked(TestGame game)
    {
        game.Level = 12;
        game.Start().OpenTeams();
    }

    [PlayedScene("teams/unlock")]
    private static void Unlock(TestGame game)
    {
        game.Level = 23;
        game.Start().Get<TutorialsDataModel>().SetFtueState("teams", false);
        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => game.IsVisible("Teams tutorial"), limit: 90);
    }

    [PlayedScene("teams/list")]
    private static void List(TestGame game) => Start(game).OpenTeams().RunUntil(() => game.IsVisible("View team"));

    [PlayedScene("teams/search")]
    private static void Search(TestGame game)
    {
        List(game);
        game.Press("Search teams");
        game.Type("be");
        game.Run(1);
    }

    [PlayedScene("teams/found")]
    private static void Found(TestGame game)
    {
        Search(game);
        game.Type("e");
        game.Run(3);
    }

    [PlayedScene("teams/not-found")]
    private static void NotFound(TestGame game)
    {
        Search(game);
        game.Type("zzz");
        game.Run(3);
    }

    [PlayedScene("teams/offline")]
    private static void Offline(TestGame game)
    {
        List(game);
        game.Network.IsConnected = false;
        game.Run(30);
    }

    [PlayedScene("teams/info")]
    private static void Info(TestGame game) => ShowTeam(game, "Hive Five");

    [PlayedScene("teams/info-closed")]
    private static void InfoClosed(TestGame game) => ShowTeam(game, "Berry Patch");

    [PlayedScene("teams/pending")]
    private static void Pending(TestGame game)
    {
        InfoClosed(game);
        game.Press("Join team");
        game.Run(1);
    }

    [PlayedScene("teams/my-team")]
    private static void MyTeam(TestGame game)
    {
        Start(game).JoinTeam();
        game.OpenTeams();
    }

    [PlayedScene("teams/members")]
    private static void Members(TestGame game)
    {
        MyTeam(game);
        game.Press("Team info");
        game.Run(1);
    }

    /// <summary>A member looks at the other teams.</summary>
    [PlayedScene("teams/others")]
    private static void Others(TestGame game)
    {
        Members(game);
        game.Press("Find teams");
        game.RunUntil(() => game.IsVisible("View team"));
    }

    [PlayedScene("teams/longest-name")]
    private static void Founded(TestGame game)
    {
        Start(game).FoundTeam(LongestName);
        game.Skip(TimeSpan.FromHours(8));
        game.OpenTeams();
    }

    [PlayedScene("teams/leader")]
    private static void Leader(TestGame game)
    {
        Founded(game);
        game.Press("Team info");
        game.Run(1);
    }

    [PlayedScene("teams/tooltip")]
    private static void Tooltip(TestGame game)
    {
        Info(game);
        game.Press("Member 1");
        game.Run(1);
    }

    [PlayedScene("teams/leave")]
    private static void Leave(TestGame game)
    {
        Members(game);
        game.Press("Leave team");
        game.Run(1);
    }

    [PlayedScene("teams/switch")]
    private static void Switch(TestGame game)
    {
        MyTeam(game);
        TeamsScreen.OpenFromLeaderboard(game.FindTeam("Wishing Well"), join: true, "gallery");
        game.RunUntil(() => game.IsVisible("Switch teams"));
    }

    [PlayedScene("teams/create")]
    private static void Create(TestGame game)
    {
        List(game);
        game.Press("Create team");
        game.RunUntil(() => game.IsVisible("Team form"));
    }

    [PlayedScene("teams/edit")]
    private static void Edit(TestGame game)
    {
        Leader(game);
        game.Press("Edit team");
        game.RunUntil(() => game.IsVisible("Team form"));
    }

    [PlayedScene("teams/choose-badge")]
    private static void ChooseBadge(TestGame game)
    {
        Create(game);
        game.Press("Choose badge");
        game.RunUntil(() => game.IsVisible("Badges"));
    }

    /// <summary>A team over another screen, as a leaderboard shows it.</summary>
    [PlayedScene("teams/overlay")]
    private static void Overlay(TestGame game)
    {
        Start(game);
        var leaderboard = new TeamsLeaderboardInfoPresentationService(game.Get<ITeamsTutorialService>(), game.Get<ITeamsService>(), game.Get<IPopupService>(), tooltip: null);
        leaderboard.Open(new(game.FindTeam("Hive Five"), "Hive Five", "bee", 1, 50, 50, null, 3082), anchor: null);
        game.RunUntil(() => game.IsVisible("Member 1"));
    }

    [PlayedScene("teams/kick")]
    private static void Kick(TestGame game)
    {
        Leader(game);
        game.Press("Member 1");
        game.Run(1);
        game.Press("Remove");
        game.Run(1);
    }

    private static TestGame Start(TestGame game)
    {
        game.Level = 60;
        return game.Start();
    }

    private static void ShowTeam(TestGame game, string name)
    {
        Start(game);
        TeamsScreen.OpenFromLeaderboard(game.FindTeam(name), join: false, "gallery");
        game.RunUntil(() => game.IsVisible("Member 1"));
    }
}
