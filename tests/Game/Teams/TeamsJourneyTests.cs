using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

/// <summary>A team's whole life between two players, with real buttons on the real backend.</summary>
public sealed class TeamsJourneyTests : TeamsTest
{
    [Fact]
    public void Two_players_found_a_team_help_each_other_and_part()
    {
        Game.Start();
        PlayerData.Coin = 100;
        Game.OpenTeams();
        Game.PressWhenReady("Create team");
        Game.PressWhenReady("Team form/Name");
        Game.Type("Night Owls");
        Game.Press("Next type");
        Game.Run(1);
        Game.PressWhenReady("Save team");
        Game.PressWhenReady("Write");
        Game.Type("Anybody here?");
        Game.Press("Send message");
        Game.Settle();
        Game.PressWhenReady("Request lives");
        Game.Settle();
        Assert.Equal(0, PlayerData.Coin);

        Game.Level = 40;
        Game.SwitchTo("friend");
        TeamsScreen.OpenDiscovery("test");
        Game.PressWhenReady("Search teams");
        Game.Type("night owl");
        Game.RunUntil(() => Game.IsVisible("Team") && Game.Text("Team name") == "Night Owls");
        Game.Run(0.2);
        Game.Press("View team");
        Game.RunUntil(() => Game.IsVisible("Member 1"));
        Game.PressWhenReady("Join team");
        Game.Settle();
        Assert.False(Teams.IsInTeam);

        Game.SwitchTo("first");
        Game.OpenTeams();
        Game.PressWhenReady("Accept");
        Game.RunUntil(() => Teams.CurrentTeam!.Members.Count == 2);

        Game.SwitchTo("friend");
        Game.OpenTeams();
        Assert.Contains(Game.Get<ITeamsChatService>().Messages, message => message.Text == "Anybody here?");
        var coins = PlayerData.Coin;
        Game.PressWhenReady("Help");
        Game.Settle();
        Assert.Equal(coins + 5, PlayerData.Coin);

        Game.SwitchTo("first");
        Assert.Equal((1, 0), (Game.Get<ITeamsLivesService>().UnclaimedCount, PlayerData.Coin));
        Game.OpenTeams();
        Game.PressWhenReady("Team info");
        Game.Settle();
        Game.PressWhenReady("Member 1");
        Game.Run(0.5);
        Game.Press("Remove");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => Teams.CurrentTeam!.Members.Count == 1);
        Game.Settle();
        Game.PressWhenReady("Leave team");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => !Teams.IsInTeam);

        Game.SwitchTo("friend");
        Assert.False(Teams.IsInTeam);
    }
}
