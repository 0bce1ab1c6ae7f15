using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Tests.Teams;

/// <summary>The album's button that asks the team for a missing card.</summary>
public sealed class TeamCardAskTests : TeamsTest
{
    private const string Card = "toys_card1";

    private ITeamsCardsService Cards => Game.Get<ITeamsCardsService>();

    [Fact]
    public void The_album_asks_the_team_once_and_then_tells_how_long_the_next_time_takes()
    {
        Game.StartWithAlbum().JoinTeam();
        OpenCard(Card);
        Game.Press("Card action");
        Game.RunUntil(() => !Game.IsVisible("Card pop-up"));
        Assert.Equal((Card, true), (Cards.Requests.Single().CardId, Cards.Requests.Single().Own));

        Game.Open("Card toys_card2", "Card pop-up");
        Game.Press("Card action");
        Game.Settle();
        Assert.Equal((1, true, false), (Cards.Requests.Count, Game.IsVisible("Time left"), Game.IsVisible("Card action")));
    }

    [Fact]
    public void A_request_that_fails_is_told_and_keeps_the_card_open()
    {
        Game.StartWithAlbum().JoinTeam();
        OpenCard(Card);
        Game.Internet.Answer("cards/request", "", 500);
        Game.Press("Card action");
        Game.Settle();
        Assert.True(Game.IsVisible("Card pop-up"));
        Assert.NotEmpty(Game.Text("Warnings"));

        Game.Internet.Forget("cards/request");
        Game.Press("Card action");
        Game.RunUntil(() => !Game.IsVisible("Card pop-up"));
        Assert.Single(Cards.Requests);
    }

    [Fact]
    public void Who_has_no_team_is_led_to_the_list_of_teams()
    {
        Game.StartWithAlbum();
        OpenCard(Card);
        Game.Press("Card action");
        Game.RunUntil(() => Game.IsVisible("View team"));
        Game.Run(1);
        Assert.True(Game.CanPress("View team"));
        Assert.Empty(CallsTo("cards/request"));
    }

    private void OpenCard(string card)
    {
        Game.OpenAlbum();
        Game.Open("Set toys", "Page toys");
        Game.Open($"Card {card}", "Card pop-up");
    }
}
