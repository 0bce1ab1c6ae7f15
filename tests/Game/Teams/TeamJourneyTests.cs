using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

/// <summary>Two players in one team, each with the real buttons.</summary>
public sealed class TeamJourneyTests : TeamsTest
{
    private const string Card = "toys_card1";

    [Fact]
    public void Two_players_meet_help_each_other_and_part()
    {
        // The first one founds a closed team, and the second one knocks.
        Game.StartWithAlbum().FoundTeam("Toy Tinkers", TeamType.Closed);
        Game.AddCards(Card, Card);
        Game.SwitchTo("second");
        Game.Dismiss("Album button");
        TeamsScreen.OpenFromLeaderboard(Game.FindTeam("Toy Tinkers"), join: false, "test");
        Game.PressWhenReady("Join team");
        Game.Settle();

        Game.SwitchTo("first");
        Game.OpenTeamChat();
        while (Game.CanPress("Accept"))
        {
            Game.Press("Accept");
            Game.Settle();
            Game.Run(0.5);
        }

        Game.Press("Write");
        Game.Type("Welcome! Need anything?");
        Game.PressKey(Engine.Input.Key.Enter);
        Game.Settle();

        Game.SwitchTo("second");
        Game.OpenTeamChat();
        Assert.Contains(Game.Get<ITeamsChatService>().Messages, message => message.Text == "Welcome! Need anything?");
        LifeSystemData.CurrentLifeCount = 2;
        Game.Press("Request lives");
        Game.Settle();
        Game.PressWhenReady("Request card");
        Game.PressWhenReady($"Card {Card}");
        Game.PressWhenReady("Confirm");
        Game.Settle();

        // The answer to the gift is lost, and the game dies: it is given all the same, and once.
        Game.SwitchTo("first");
        var coins = PlayerData.Coin;
        Game.OpenTeamChat();
        Game.PressInChat("Help");
        Game.Settle();
        Game.PressInChat("Send card");
        LoseAnswer("cards/donate");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => CallsTo("donate").Count > 0);
        Game.Run(0.1);
        Game.Kill();
        Game.Start().RunUntil(() => Game.Album().IsActive && Game.Copies(Card) == 1);
        Assert.Equal(coins + 5, PlayerData.Coin);

        Game.SwitchTo("second");
        Game.Run(3);
        Assert.Equal((1, 1), (Game.Get<ITeamsLivesService>().UnclaimedCount, Game.Copies(Card)));
        Game.SwitchTo("first");
        Game.OpenTeams().Press("Team info");
        Game.PressWhenReady("Leave team");
        Game.PressWhenReady("Confirm");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Game.SwitchTo("second");
        Assert.True(Teams is { IsInTeam: true, IsLeader: true });
    }
}
