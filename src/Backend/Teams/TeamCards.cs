using Oravine.Backend.Accounts;
using Oravine.Backend.Cards;
using Oravine.Backend.Friends;
using Oravine.Backend.Gifts;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

/// <summary>A card of an album. The rounds of one season are albums with the same parent, and have the same cards.</summary>
internal sealed record AlbumCard(string AlbumId, string CardId, string? ParentAlbumId = null)
{
    /// <summary>What stays the same when a player begins the next round.</summary>
    public string Season => string.IsNullOrEmpty(ParentAlbumId) ? AlbumId : ParentAlbumId;
}

internal sealed record CardRequest(string Id, string TeamId, string Sender, AlbumCard Card, long CreatedAt, long ExpiresAt);

/// <summary>
/// Cards that players give each other. The receiver gets a gift; the giver's game hears of the donation until it
/// acknowledges that the card has left its album, so a lost answer doubles no card.
/// </summary>
internal sealed class TeamCards(
    Database database, TeamStore store, TeamRules rules, TeamClock clock, TeamNews news, PlayerProfiles profiles, MadeUpPlayers madeUp,
    Friendships friendships, GiftPost gifts, AccountStore accounts, CardCollections collections, PlayerEvents events) : IService
{
    private const string Cooldown = "cards";
    private const long Day = 24 * 60 * 60 * 1000;
    private const long DonationsKept = 60 * Day;

    private long DayStart => clock.Now / Day * Day;

    /// <summary>A request whose id is known is a repetition, and does nothing.</summary>
    public void Request(string hash, string teamId, string requestId, AlbumCard card)
    {
        TeamRefusals.RequireShort(requestId, card.AlbumId, card.CardId, card.Season);
        store.RequireMember(hash, teamId);
        if (database.Text($"SELECT sender FROM team_card_requests WHERE id = {requestId}") is { } sender)
        {
            if (sender != hash)
                throw TeamRefusals.InvalidInput("This request belongs to another player.");
            return;
        }

        if (profiles.Of(hash).Level < rules.CardsMinimumLevel)
            throw TeamRefusals.InsufficientLevel;
        if (store.Waits(hash, Cooldown))
            throw TeamRefusals.TooSoon("Please wait before requesting a card again.");

        // The next album begins without a wait.
        var wait = Math.Min(rules.CardsCooldown, TimeLeftInAlbum(hash));
        var request = new CardRequest(requestId, teamId, hash, card, clock.Now, clock.Now + wait);
        database.Execute($"DELETE FROM team_card_requests WHERE sender = {hash}");
        database.Execute($"""
            INSERT INTO team_card_requests
            VALUES ({requestId}, {teamId}, {hash}, {card.AlbumId}, {card.ParentAlbumId}, {card.CardId}, {request.CreatedAt}, {request.ExpiresAt}, 0)
            """);
        store.MakeWait(hash, Cooldown, wait);
        news.Refresh(teamId, "cards");
        news.Tell(listener => listener.OnCardRequested(request));
    }

    /// <summary>Answers a request, which one card settles.</summary>
    /// <returns>The id of the gift, the same on a repetition.</returns>
    public string Donate(string hash, string? teamId, string requestId, AlbumCard card)
    {
        if (EarlierGift(hash, requestId, card) is { } earlier)
            return earlier;

        store.RequireMember(hash, teamId);
        var request = Open(teamId).Find(open => open.Id == requestId && open.Sender != hash) ?? throw TeamRefusals.RequestNotFound;
        if (request.Card.CardId != card.CardId || request.Card.Season != card.Season)
            throw TeamRefusals.InvalidInput("Another card was asked for.");

        database.Execute($"UPDATE team_card_requests SET is_answered = 1 WHERE id = {requestId}");
        news.Refresh(request.TeamId, "cards", "team");
        return Give(hash, request.Sender, teamId, requestId, card, isAskedFor: true);
    }

    /// <summary>Sends a card to a team mate or a friend who has not asked for it.</summary>
    /// <inheritdoc cref="Donate"/>
    public string Send(string hash, string recipient, string requestId, AlbumCard card)
    {
        if (EarlierGift(hash, requestId, card, recipient) is { } earlier)
            return earlier;

        var teamId = store.MembershipOf(hash)?.TeamId;
        var isMate = teamId != null && store.MembershipOf(recipient)?.TeamId == teamId;
        if (recipient == hash || !(isMate || friendships.Of(hash).Contains(recipient)))
            throw TeamRefusals.UserNotInTeam;
        return Give(hash, recipient, isMate ? teamId : null, requestId, card, isAskedFor: false);
    }

    public void Acknowledge(string hash, List<string?> giftIds)
    {
        foreach (var id in giftIds)
            database.Execute($"UPDATE team_card_donations SET waits = 0 WHERE gift = {id} AND giver = {hash}");
    }

    public List<CardRequest> Open(string? teamId) => database.Query(
        $"SELECT * FROM team_card_requests WHERE team = {teamId} AND NOT is_answered AND expires_at > {clock.Now} ORDER BY created_at",
        row => new CardRequest(
            row.GetString(0), row.GetString(1), row.GetString(2), new(row.GetString(3), row.GetString(5), row.GetValue(4) as string),
            row.GetInt64(6), row.GetInt64(7)));

    public object DocumentOf(string hash) => new
    {
        serverTime = clock.Now,
        nextRequestAt = store.WaitsUntil(hash, Cooldown),
        dailyDonationLimit = rules.CardsPerDay,
        dailyDonationsRemaining = LeftToday(hash),
        dailyDonationResetAt = DayStart + Day,
        requests = Open(store.MembershipOf(hash)?.TeamId).ConvertAll(request => new
        {
            id = request.Id,
            albumId = request.Card.AlbumId,
            parentAlbumId = request.Card.ParentAlbumId,
            cardId = request.Card.CardId,
            senderId = request.Sender,
            senderName = profiles.Of(request.Sender).NickName,
            own = request.Sender == hash,
            createdAt = request.CreatedAt,
            expiresAt = request.ExpiresAt,
        }),
        donations = database.Query($"SELECT gift, request, team, recipient, album, card FROM team_card_donations WHERE giver = {hash} AND waits", row => new
        {
            giftId = row.GetString(0),
            requestId = row.GetString(1),
            teamId = row.GetValue(2) as string,
            recipientId = row.GetValue(3) as string,
            albumId = row.GetString(4),
            cardId = row.GetString(5),
            delivered = true,
        }),
    };

    private long TimeLeftInAlbum(string hash) =>
        accounts.PlayerWithHash(hash) is { } playerId && events.Running(playerId, AlbumSeasons.Type) is [var album, ..]
            ? album.Run.End.ToUnixTimeMilliseconds() - clock.Now
            : long.MaxValue;

    private long LeftToday(string hash) =>
        Math.Max(0, rules.CardsPerDay - database.Number($"SELECT count(*) FROM team_card_donations WHERE giver = {hash} AND created_at BETWEEN {DayStart} AND {DayStart + Day}")!.Value);

    private bool HasToGive(string hash, AlbumCard card)
    {
        var sent = database.Query(
            $"SELECT gift FROM team_card_donations WHERE giver = {hash} AND album = {card.AlbumId} AND card = {card.CardId}", row => row.GetString(0));
        return accounts.PlayerWithHash(hash) is { } playerId && collections.CopiesLeft(playerId, card.AlbumId, card.CardId, sent) > 0;
    }

    private string? EarlierGift(string hash, string requestId, AlbumCard card, string? recipient = null) =>
        database.Query(
            $"SELECT gift, card, recipient FROM team_card_donations WHERE giver = {hash} AND request = {requestId}",
            row => (row.GetString(0), row.GetString(1), row.GetValue(2) as string))
            is [var (giftId, given, receiver)]
            ? (given, receiver) == (card.CardId, recipient) ? giftId : throw TeamRefusals.InvalidInput("This request has sent another card, or to somebody else.")
            : null;

    private string Give(string hash, string recipient, string? teamId, string requestId, AlbumCard card, bool isAskedFor)
    {
        TeamRefusals.RequireShort(requestId, card.AlbumId, card.CardId, card.Season);
        if (LeftToday(hash) == 0)
            throw TeamRefusals.TooSoon("You have reached your daily card donation limit.");
        if (!madeUp.Has(hash) && !HasToGive(hash, card))
            throw TeamRefusals.InvalidInput("You do not have this card to donate.");

        var giftId = AccountStore.NewId();
        database.Execute($"DELETE FROM team_card_donations WHERE giver = {hash} AND created_at < {clock.Now - DonationsKept}");
        database.Execute($"""
            INSERT INTO team_card_donations VALUES (
                {giftId}, {hash}, {requestId}, {teamId}, {(isAskedFor ? null : recipient)}, {card.AlbumId}, {card.CardId}, {clock.Now}, {!madeUp.Has(hash)})
            """);

        var teamSender = profiles.Of(hash).ToDisplayData();
        var gift = new { id = giftId, type = "card", name = card.CardId, amount = 1, requestId, senderHashedId = hash, teamSender };
        gifts.Give(recipient, $"teams_cards:{card.Season}", hash, giftId, gift);
        return giftId;
    }
}
