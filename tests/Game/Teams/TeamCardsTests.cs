using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamCardsTests : TeamsTest
{
    private readonly FakeAlbum _album;

    public TeamCardsTests()
    {
        _album = new(Game);
        Game.Bind = bind => bind.Instance<ICardsTeamTradingService>(_album).OnlyFor<TeamsCardsService>();
    }

    private ITeamsCardsService Cards => Game.Get<ITeamsCardsService>();

    [Fact]
    public void Two_taps_during_a_refresh_give_one_card()
    {
        var id = MeetAskingMate();
        var (refresh, first, second) = (Cards.RefreshAsync(), Cards.DonateAsync(id), Cards.DonateAsync(id));
        Game.Finish(Task.WhenAll(refresh, first, second));
        Game.Settle();

        Assert.Equal((true, false, 2, 1), (Game.Finish(first).Success, Game.Finish(second).Success, _album.Card.Amount, CallsTo("donate").Count));
        Assert.Equal((true, 0, 4), (Cards.Requests.Single().IsDonated, Cards.AvailableHelpCount, Cards.DailyDonationsRemaining));
        Assert.Equal("pond_card1", (string?)Game.Backend.Server.Office.WaitingGifts(Game.Backend.Server.Office.Players[0]).Single()!["gift"]!["name"]);

        Game.Skip(Cards.TimeUntilDonationReset + TimeSpan.FromSeconds(1));
        Assert.Equal(5, Cards.DailyDonationsRemaining);
    }

    [Fact]
    public void A_donation_whose_answer_was_lost_leaves_the_album_once_and_is_acknowledged_when_that_is_stored()
    {
        var id = MeetAskingMate();
        _album.IsStored = false;
        LoseAnswer("cards/donate");
        Assert.Equal("The card could not be sent. Please try again.", Game.Finish(Cards.DonateAsync(id)).ErrorMessage);
        Game.Settle();
        Game.Succeed(Cards.RefreshAsync());
        Assert.Equal((2, 0), (_album.Card.Amount, CallsTo("cards/acknowledge").Count));

        _album.IsStored = true;
        Game.Succeed(Cards.RefreshAsync());
        Game.Succeed(Cards.RefreshAsync());
        Assert.Equal((2, 1), (_album.Card.Amount, CallsTo("cards/acknowledge").Count));
    }

    [Fact]
    public void A_donation_that_waited_through_a_change_of_team_is_not_sent()
    {
        var id = MeetAskingMate();
        Game.Internet.Delay = 2;
        Game.Internet.Answer("teams/cards", "", 500);
        var (_, donation) = (Cards.RefreshAsync(), Cards.DonateAsync(id));
        Game.Succeed(Teams.LeaveTeamAsync(Teams.CurrentTeam!.TeamId));

        Assert.Equal(("The player or team changed.", 0, 0), (Game.Finish(donation).ErrorMessage, CallsTo("donate").Count, Cards.Requests.Count));
    }

    [Fact]
    public void A_made_up_mate_answers_a_request_that_was_sent_twice_under_one_id()
    {
        Game.Start().JoinTeam();
        Game.Internet.Answer("cards/request", "", 500);
        Assert.Equal(TeamError.InternalServerError, ErrorOf(Cards.RequestAsync("pond_card1")));
        Game.Internet.Forget("cards/request");
        Game.Succeed(Cards.RequestAsync("pond_card1"));

        Assert.Single(CallsTo("cards/request").Select(call => (string?)BodyOf(call)["requestId"]).Distinct());
        Assert.Equal((true, false), (Cards.Requests.Single().Own, Cards.CanRequest));
        Game.Skip(TimeSpan.FromHours(2));
        Assert.Empty(Cards.Requests);
        Assert.Contains(Game.Network.Received, message => message.Contains("teams_cards:pond"));
    }

    [Fact]
    public void The_album_is_offered_the_team_mates_but_never_the_player()
    {
        var team = Game.Start().JoinTeam();
        var recipients = Game.Get<ICardsTeamRecipientsService>();
        var mates = Game.Finish(recipients.GetRecipientsAsync(CancellationToken.None));

        Assert.Equal((team.MembersCount - 1, 5), (mates.Count, recipients.RemainingSends));
        Assert.True(recipients.TryGetRecipient(mates[0].HashedUserId.ToUpperInvariant(), out var found));
        Assert.Equal(team.Members[0].UserInfo!.NickName, found.FriendUserData!.UserPayload!.NickName);
        Assert.False(recipients.TryGetRecipient(Game.Get<IUserInfo>().UserIdHash, out _));
    }

    [Fact]
    public void A_donation_counts_while_the_backends_answers_lag_behind()
    {
        var id = MeetAskingMate();
        var stale = Game.Finish(Game.Get<ITeamsCardsTransport>().ExecuteAsync(null, CancellationToken.None)).Data;
        Game.Internet.Answer("teams/cards", Json.Write(stale, Json.CamelCase));
        Game.Succeed(Cards.DonateAsync(id));
        Game.Succeed(Cards.RefreshAsync());

        Assert.Equal((5, 4, true), (stale!.DailyDonationsRemaining, Cards.DailyDonationsRemaining, Cards.Requests.Single().IsDonated));
    }

    [Fact]
    public void Only_a_push_about_cards_or_gifts_has_them_read_again()
    {
        MeetAskingMate();

        Assert.Equal(0, ReadsAfter("teams", """{"action":"refresh","payload":{"scopes":["lives"]}}"""));
        Assert.Equal(1, ReadsAfter("teams", """{"action":"refresh","payload":{"scopes":["lives","cards"]}}"""));
        Assert.Equal(1, ReadsAfter("gifts", "{}"));

        int ReadsAfter(string topic, string push)
        {
            var before = CallsTo("teams/cards").Count;
            Game.Backend.Server.Office.Push(UserId, topic, push);
            Game.Run(1);
            return CallsTo("teams/cards").Count - before;
        }
    }

    [Fact]
    public void A_card_sent_from_the_album_names_the_team_only_for_a_team_mate()
    {
        var team = Game.Start().JoinTeam();
        var recipients = new TeamsCardRecipientsService(Teams, Game.Get<TeamsConfiguration>(), _album, Cards);
        var (mate, reads) = (team.Members.First(member => !Teams.IsCurrentUser(member.UserId)).UserId!, CallsTo("teams/cards").Count);
        Game.Finish(recipients.SendAsync(mate, "o1", _album.AlbumId, _album.Card.Id));
        Game.Finish(recipients.SendAsync("friend", "o2", _album.AlbumId, _album.Card.Id));

        Assert.Equal([(team.TeamId, mate), (null, "friend")], _album.Sent);
        Assert.Equal(2, CallsTo("teams/cards").Count - reads);
    }

    /// <summary>The first player asks in one round of the album; the second, in the next round, holds three copies.</summary>
    private string MeetAskingMate()
    {
        Game.Start().FoundTeam("Collectors");
        Game.Succeed(Cards.RequestAsync("pond_card1"));
        (_album.AlbumId, _album.Card.Amount) = ("pond-2", 3);
        Game.SwitchTo("second");
        Game.JoinTeam("Collectors");
        // The backend lets only those give who have told it of their cards.
        var told = Game.Get<AlbumSeasonsDataModel>();
        told.Initialize(_album.AlbumId, long.MaxValue);
        for (var copy = 0; copy < _album.Card.Amount; copy++)
            told.AddCard(_album.AlbumId, _album.Card.Id);
        Game.Run(1);
        Assert.Equal((1, "pond-2"), (Cards.AvailableHelpCount, Cards.Requests[0].AlbumId));
        return Cards.Requests.Single().Id;
    }

    /// <summary>An album of one card, which donates through the real backend.</summary>
    private sealed class FakeAlbum(TestGame game) : ICardsTeamTradingService
    {
        private readonly HashSet<string?> _gifts = [];

        public CardViewData Card { get; } = new() { Id = "pond_card1", Tradable = true };

        public List<(string? TeamId, string RecipientId)> Sent { get; } = [];

        public bool IsStored { get; set; } = true;

        public string AlbumId { get; set; } = "pond-1";

        public string? ParentAlbumId => "pond";

        public int UnclaimedCardsCount => 0;

        public IReadOnlyList<CardViewData> GetRequestableCards() => Card.Amount == 0 ? [Card] : [];

        public IReadOnlyList<SetViewData> GetRequestableSets() => [];

        public SetViewData? GetSet(string? albumId, string? cardId) => null;

        public CardViewData? GetCard(string? albumId, string? cardId) => albumId == AlbumId && cardId == Card.Id ? Card : null;

        public bool CanDonate(string? albumId, string? cardId) => GetCard(albumId, cardId)?.Amount > 1;

        public bool IsRequestVisible(string? albumId, string? cardId, bool own) => own || CanDonate(albumId, cardId);

        public void CollectReceived()
        {
        }

        public bool ApplyConfirmedDonation(string? albumId, string? cardId, string? giftId)
        {
            if (_gifts.Add(giftId))
                Card.Amount--;
            return true;
        }

        public Task<bool> AreDonationsPersistedAsync(string albumId, IEnumerable<string> giftIds) => Task.FromResult(IsStored);

        public async Task DonateAsync(string? teamId, string requestId, string albumId, string cardId)
        {
            var address = game.Get<IBackendConfiguration>().Address($"users/{game.Get<IUserInfo>().UserId}/teams/cards/donate");
            var http = game.Get<HttpProxyFactory>().Create(new() { RetryAttempts = 0 });
            var answer = await http.Post<JObject>(address, new { teamId, requestId, albumId, cardId, ParentAlbumId });
            ApplyConfirmedDonation(albumId, cardId, (string?)answer!["giftId"]);
        }

        public Task SendFromAlbumAsync(string? teamId, string recipientId, string operationId, string albumId, string cardId)
        {
            Sent.Add((teamId, recipientId));
            return Task.CompletedTask;
        }
    }
}
