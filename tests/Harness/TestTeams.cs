using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Harness;

/// <summary>Short ways into a team, through the real services and the real backend.</summary>
public static class TestTeams
{
    /// <summary>Runs an operation that must succeed, and all that follows from it.</summary>
    public static T Succeed<T>(this TestGame game, Task<TeamOperationResult<T>> operation)
    {
        var result = game.Finish(operation);
        game.Settle();
        return result.Success ? result.Data! : throw new InvalidOperationException($"{result.Error}: {result.ErrorMessage}");
    }

    /// <summary>The id of the one team with this name.</summary>
    public static string FindTeam(this TestGame game, string name) => game.Succeed(game.Get<ITeamsService>().SearchTeamsAsync(name, 10)).Single().TeamId;

    /// <summary>Joins an open team, by default a made-up one that takes everybody.</summary>
    public static TeamData JoinTeam(this TestGame game, string name = "Busy Bees") =>
        game.Succeed(game.Get<ITeamsService>().JoinTeamAsync(game.FindTeam(name)));

    /// <summary>Founds a team without paying for it.</summary>
    public static TeamData FoundTeam(this TestGame game, string name = "Test Team", TeamType type = TeamType.Open) =>
        game.Succeed(game.Get<ITeamsService>().CreateTeamAsync(name, "bee", null, type, 0));

    /// <summary>Joins a made-up team, asks it for lives, and lets two hours pass, in which all five arrive.</summary>
    public static void ReceiveTeamLives(this TestGame game)
    {
        game.JoinTeam();
        game.Succeed(game.Get<ITeamsLivesService>().RequestAsync());
        game.Skip(TimeSpan.FromHours(2));
    }

    /// <summary>Opens the lobby's page of the teams.</summary>
    public static TestGame OpenTeams(this TestGame game)
    {
        TeamsScreen.OpenFromLeaderboard(null, join: false, "test");
        game.Run(1);
        return game;
    }
}
