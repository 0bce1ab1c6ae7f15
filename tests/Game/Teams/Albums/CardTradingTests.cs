using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Teams.Albums;

public sealed class CardTradingTests : AlbumTest
{
    private const string Card = "toys_card1";

    [Fact]
    public void A_spare_copy_goes_to_a_teammate_whose_game_shows_it_once()
    {
        Game.StartWithAlbum().FoundTeam("Collectors");
        SwitchToNewPlayer();
        Game.JoinTeam("Collectors");
        OpenCard(copies: 3);
        Game.Open("Card action", "Team tab");
        Game.Open("Team tab", "Choose");
        Game.Open("Choose", "Confirm send");
        Game.Press("Confirm send");
        Game.RunUntil(() => !Game.IsVisible("Card pop-up"));
        Assert.Equal((2, "+1", 4), (Game.Copies(Card), Game.Text("Spare copies"), Game.Get<ICardsTeamRecipientsService>().RemainingSends));

        ReceiveAsFirstPlayer();
        Assert.StartsWith("From", Game.Text("Sender"));
        Game.Kill();
        Game.Start().Run(3);
        Assert.Equal((1, false), (Game.Copies(Card), Game.IsVisible("Cards received")));
    }

    [Fact]
    public void A_teammates_card_is_shown_as_soon_as_it_comes()
    {
        Game.StartWithAlbum().FoundTeam("Collectors");
        Game.Settle();
        Office.GiveGift(Office.Players[0], CardsTeamGiftReceiver.SourceOf(FirstRound), $$"""{ "id": "g1", "type": "card", "name": "{{Card}}", "amount": 1 }""");
        Game.RunUntil(() => Game.IsVisible("Cards received"));
    }

    [Fact]
    public void A_send_whose_answer_never_reached_the_album_costs_one_copy_after_a_kill()
    {
        Game.StartWithAlbum().FoundTeam("Collectors");
        SwitchToNewPlayer();
        Game.JoinTeam("Collectors");
        Game.AddCards(Card, Card, Card);
        var mate = Game.Finish(Game.Get<ICardsTeamRecipientsService>().GetRecipientsAsync(CancellationToken.None)).Single();
        Game.Run(1);

        // Straight to the backend, so that the album hears nothing of it.
        Game.Finish(Game.Get<ITeamsGiftService>().SendAlbumCardAsync(
            Game.Get<ITeamsService>().CurrentTeam!.TeamId, mate.HashedUserId, $"{Guid.NewGuid()}", FirstRound, Card, analytics: null, parentAlbumId: null));
        Assert.Equal(3, Game.Copies(Card));
        Game.Kill();
        Game.Start().RunUntil(() => Game.Album().IsActive && Game.Copies(Card) == 2);
        Restart();
        Game.Run(2);
        Assert.Equal(2, Game.Copies(Card));

        ReceiveAsFirstPlayer();
        Assert.Equal(1, Game.Copies(Card));
    }

    [Fact]
    public void A_donation_leaves_the_album_only_when_it_is_confirmed_and_only_once()
    {
        Game.StartWithAlbum().AddCards(Card, Card);
        var trading = Game.Get<ICardsTeamTradingService>();
        Game.Internet.Answer("cards/donate", """{ "delivered": false }""");
        var refused = trading.DonateAsync("team", $"{Guid.NewGuid()}", FirstRound, Card);
        Game.RunUntil(() => refused.IsCompleted);
        Assert.Equal(("The card donation has not been confirmed.", 2), (refused.Exception!.InnerException!.Message, Game.Copies(Card)));

        Game.Internet.Forget("cards/donate");
        Game.Internet.Answer("cards/donate", """{ "delivered": true, "giftId": "g1" }""");
        Game.Finish(trading.DonateAsync("team", $"{Guid.NewGuid()}", FirstRound, Card));
        Assert.True(trading.ApplyConfirmedDonation(FirstRound, Card, "g1"));
        Assert.Equal((1, false), (Game.Copies(Card), trading.CanDonate(FirstRound, Card)));
        Game.Run(1);
        Assert.Equal((true, false), (Game.Finish(trading.AreDonationsPersistedAsync(FirstRound, ["g1"])), Game.Finish(trading.AreDonationsPersistedAsync(FirstRound, ["g2"]))));
    }

    [Fact]
    public void Without_teams_a_card_goes_to_a_friend_once_and_within_the_daily_limit()
    {
        Game.Bind = TestFriends.BindWithoutTeams;
        Game.Backend.Configure("""{ "cardsTrading": { "limit": "1" } }""");
        Game.StartWithAlbum();
        SwitchToNewPlayer();
        Game.Get<IPlayerCredentialsService>().UpdateCredentials("Acorn", 7);
        Game.Settle();
        Office.MakeFriends(Office.Players[0], Office.Players[1]);
        OpenCard(copies: 4);
        Game.Open("Card action", "Choose");
        Game.Open("Choose", "Confirm send");
        Game.Find("Send confirmation")!.Get<TradeConfirmationPopupView>()!.Close();
        Game.Open("Choose", "Confirm send");
        var confirmation = Game.Find("Send confirmation")!.Get<TradeConfirmationPopupView>()!;
        confirmation.Confirm();
        confirmation.Confirm();
        Game.Run(1);
        Assert.Equal(3, Game.Copies(Card));

        Game.Open($"Card {Card}", "Card pop-up");
        Assert.Equal((false, "Daily Limit: 0/1"), (Game.IsVisible("Card action"), Game.Text("Daily limit")));
        Game.Skip(TimeSpan.FromHours(13));
        Assert.Equal((true, "Daily Limit: 1/1"), (Game.IsVisible("Card action"), Game.Text("Daily limit")));

        ReceiveAsFirstPlayer();
        Assert.Equal((1, true), (Game.Copies(Card), Game.Text("Sender").Contains("Acorn")));
        Assert.Empty(Office.WaitingGifts(Office.Players[0]));
    }

    [Fact]
    public void The_last_card_of_the_day_for_a_team_leaves_the_wait_for_the_next()
    {
        Game.Backend.Configure("""{ "teamconfig": { "teams_cards_daily_donation_limit": 1 } }""");
        Game.StartWithAlbum().FoundTeam("Collectors");
        SwitchToNewPlayer();
        Game.JoinTeam("Collectors");
        OpenCard(copies: 4);
        Assert.Equal("Daily Limit: 1/1", Game.Text("Daily limit"));
        Game.Open("Card action", "Team tab");
        Game.Open("Team tab", "Choose");
        Game.Open("Choose", "Confirm send");
        Game.Press("Confirm send");
        Game.RunUntil(() => !Game.IsVisible("Card pop-up"));

        Game.Open($"Card {Card}", "Card pop-up");
        Assert.Equal((false, true, "Daily Limit: 0/1"), (Game.IsVisible("Card action"), Game.IsVisible("Time left"), Game.Text("Daily limit")));
        Game.SendReports();
        var press = Game.Events("teams_cards_action_clicked").First(report => (string?)report["source"] == "album_card");
        Assert.Equal(("send", "none", 1), ((string?)press["action"], (string?)press["reason"], (int)press["remained_cards_to_send"]!));
    }

    [Fact]
    public void A_compensation_shows_each_copy_and_is_granted_once()
    {
        Game.StartWithAlbum();
        Office.GiveGift(Office.Players[0], "mass_comp", """{ "id": "sorry", "type": "card", "name": "pond_card9", "amount": 7 }""");
        Restart();
        Game.RunUntil(() => Game.IsVisible("Cards received"));
        Assert.Equal(("+2", true, null), (Game.Text("More cards"), Game.IsVisible("CardReceived_5"), Game.Find("CardReceived_6")));
        Game.Dismiss("Claim cards");
        Restart();
        Game.Run(2);
        Assert.Equal((7, 0), (Game.Copies("pond_card9"), Office.WaitingGifts(Office.Players[0]).Count));
    }

    [Fact]
    public void A_send_that_loses_the_connection_keeps_the_copy_until_it_is_repeated()
    {
        Game.StartWithAlbum().FoundTeam("Collectors");
        SwitchToNewPlayer();
        Game.JoinTeam("Collectors");
        OpenCard(copies: 3);
        Game.Open("Card action", "Team tab");
        Game.Open("Team tab", "Choose");
        Game.Open("Choose", "Confirm send");
        Game.LoseConnection();
        Game.Open("Confirm send", "Choose");
        Assert.Equal((3, 0, false), (Game.Copies(Card), Office.WaitingGifts(Office.Players[0]).Count, Game.IsVisible("Sent")));
        Assert.NotEmpty(Game.Text("Warnings"));

        Game.RegainConnection();
        Game.Run(10);
        Game.Open("Choose", "Confirm send");
        Game.Press("Confirm send");
        Game.RunUntil(() => !Game.IsVisible("Card pop-up"));
        Assert.Equal((2, 1, true), (Game.Copies(Card), Office.WaitingGifts(Office.Players[0]).Count, Game.IsVisible("Sent")));
    }

    [Fact]
    public void A_confirmation_that_is_closed_while_it_comes_in_leaves_no_list_behind()
    {
        Game.StartWithAlbum().FoundTeam("Collectors");
        SwitchToNewPlayer();
        Game.JoinTeam("Collectors");
        OpenCard(copies: 3);
        Game.Open("Card action", "Team tab");
        Game.Open("Team tab", "Choose");
        Game.Press("Choose");
        Game.RunUntil(() => Game.Find("Send confirmation") != null);
        Game.Find("Send confirmation")!.Get<TradeConfirmationPopupView>()!.Close();
        Game.Run(1);
        Assert.Null(Game.Find("Recipients pop-up"));
    }

    private void SwitchToNewPlayer()
    {
        Game.SwitchTo("second");
        Game.Dismiss("Album button");
    }

    private void ReceiveAsFirstPlayer()
    {
        Game.SwitchTo("first");
        Game.RunUntil(() => Game.IsVisible("Cards received"));
        Game.Run(0.5);
    }

    private void OpenCard(int copies)
    {
        Game.AddCards([.. Enumerable.Repeat(Card, copies)]);
        Game.OpenAlbum();
        Game.Open("Set toys", "Page toys");
        Game.Open($"Card {Card}", "Card action");
    }
}
