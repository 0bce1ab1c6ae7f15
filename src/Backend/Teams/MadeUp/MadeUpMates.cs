using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Cards;
using Oravine.Backend.Http;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams.MadeUp;

/// <summary>
/// Brings made-up players to life in the teams that real players are in or knock at. They go through the same rules as
/// everybody, and take their time.
/// </summary>
internal sealed class MadeUpMates(
    Database database, Agenda agenda, TeamClock clock, TeamStore store, Memberships memberships, TeamChat chat, TeamLives lives, TeamCards cards,
    MadeUpTeamsDocument document, MadeUpTeams teams, MadeUpPlayers madeUp, PlayerProfiles profiles, AccountStore accounts, PlayerEvents events)
    : ITeamListener, ITicking
{
    private const int LivesAskedFor = 5;
    private const int MostWaitingApplicants = 3;
    private const int ApplicantPace = 8;

    // A real player's team keeps room for real players.
    private const int MostMadeUpGuests = 20;

    // After a long absence the chat holds an evening's worth, and not a month's.
    private const long LongestCatchUp = 6 * 60 * 60 * 1000;

    public void OnJoined(TeamMember member)
    {
        if (madeUp.Has(member.Hash))
            return;

        var dice = new Dice(member.Hash);
        if (!member.IsLeader)
            agenda.Plan(member.TeamId, Deed.Greet, member.Hash, dice.Seconds(8, 30));
        if (!agenda.Has(member.TeamId, Deed.Pastime))
            agenda.Plan(member.TeamId, Deed.Pastime, "0", dice.Seconds(40, 90));
    }

    public void OnJoinRequested(JoinRequest request) => agenda.Plan(request.TeamId, Deed.AnswerJoinRequest, request.Id, new Dice(request.Id).Seconds(20, 90));

    public void OnLivesRequested(LivesRequest request)
    {
        // A real player's first life comes soon. Among themselves they are slow and leave the last one, so that there is somebody to help.
        var (dice, isAmongThemselves) = (new Dice(request.Id), madeUp.Has(request.Sender));
        var wait = isAmongThemselves ? dice.Minutes(10, 30) : dice.Seconds(30, 90);
        for (var life = isAmongThemselves ? 1 : 0; life < request.Capacity; life++, wait += dice.Minutes(2, 15))
            agenda.Plan(request.TeamId, Deed.GiveLife, request.Id, wait);
    }

    public void OnCardRequested(CardRequest request)
    {
        if (!madeUp.Has(request.Sender))
            agenda.Plan(request.TeamId, Deed.GiveCard, request.Id, new Dice(request.Id).Minutes(10, 90));
    }

    public void Tick()
    {
        agenda.Mend();
        while (agenda.TakeDue() is { } intent)
        {
            var moment = intent.Deed == Deed.Pastime ? Math.Max(intent.Due, clock.Now - LongestCatchUp) : intent.Due;
            clock.AsOf(moment, () => Try(() => Do(intent)));
        }
    }

    private static IEnumerable<JsonObject> Objects(JsonNode? list) => (list as JsonArray ?? []).OfType<JsonObject>();

    private static bool IsTradable(JsonObject card) =>
        card["tradable"]?.ToString() == "true" && card["type"]?.ToString().ToLowerInvariant() is null or "0" or "common";

    // What was planned may have become impossible: a request is full, or its sender has left.
    private void Try(Action deed)
    {
        try
        {
            database.Transact(deed);
        }
        catch (Refusal)
        {
        }
    }

    private void Do(Intent intent)
    {
        var (teamId, subject) = (intent.TeamId, intent.Subject);
        var dice = new Dice($"{teamId} {subject} {intent.Due}");
        List<string> mates = [.. store.MembersOf(teamId).Select(member => member.Hash).Where(madeUp.Has)];
        switch (intent.Deed)
        {
            case Deed.AnswerJoinRequest:
                Answer(store.Require(teamId), subject);
                break;
            case Deed.Greet when dice.Pick(mates) is { } mate && store.MembershipOf(subject)?.TeamId == teamId:
                var name = profiles.Of(subject).NickName is { Length: > 0 } known ? known : "friend";
                chat.Say(mate, teamId, AccountStore.NewId(), dice.Pick(document.Value.Greetings)!.Replace("{name}", name));
                break;
            case Deed.GiveLife when dice.Pick(mates.FindAll(mate => !lives.HasHelped(mate, subject))) is { } helper:
                lives.Help(helper, teamId, subject);
                break;
            case Deed.GiveCard when dice.Pick(mates) is { } giver && cards.Open(teamId).Find(open => open.Id == subject) is { } request:
                cards.Donate(giver, teamId, subject, request.Card);
                break;
            case Deed.Pastime:
                PassTime(store.Require(teamId), int.Parse(subject, CultureInfo.InvariantCulture), mates, dice);
                break;
        }
    }

    private void Answer(Team team, string requestId)
    {
        var leader = memberships.LeaderOf(team.Id).Hash;
        if (!madeUp.Has(leader))
            return;

        if (memberships.HasRoom(team) && !teams.Declines(team.Id))
            memberships.Approve(leader, team.Id, requestId);
        else
            memberships.Deny(leader, team.Id, requestId);
    }

    private void PassTime(Team team, int turn, List<string> mates, Dice dice)
    {
        List<string> playerIds = [.. store.MembersOf(team.Id).Select(member => accounts.PlayerWithHash(member.Hash)).OfType<string>()];
        if (playerIds.Count == 0)
            return;

        agenda.Plan(team.Id, Deed.Pastime, $"{turn + 1}", turn < 3 ? dice.Minutes(2, 8) : dice.Minutes(15, 45));
        if (!madeUp.Has(memberships.LeaderOf(team.Id).Hash) && mates.Count < MostMadeUpGuests && store.JoinRequestsOf(team.Id).Count < MostWaitingApplicants)
            Try(() => memberships.Ask(teams.Invent($"{team.Id} guest {clock.Now}", team, ApplicantPace), team.Id));
        if (dice.Pick(mates) is not { } mate)
            return;

        Try(() =>
        {
            if (turn % 3 == 0)
                lives.Request(mate, team.Id, Guid.NewGuid().ToString(), LivesAskedFor);
            else if (turn % 6 == 1 && dice.Pick(TradableCards(dice.Pick(playerIds)!)) is { } card)
                cards.Request(mate, team.Id, Guid.NewGuid().ToString(), card);
            else
                chat.Say(mate, team.Id, AccountStore.NewId(), dice.Pick(document.Value.Chatter)!);
        });
    }

    /// <summary>Made-up mates collect the album that a real member collects.</summary>
    private List<AlbumCard> TradableCards(string playerId) =>
    [
        .. from album in events.Listed(playerId)
           where album.Entry.Type == AlbumSeasons.Type && album.Run.End.ToUnixTimeMilliseconds() > clock.Now
           let data = album.Describe()
           from set in Objects(data["config"]?["sets"])
           from card in Objects(set["cards"])
           where IsTradable(card)
           select new AlbumCard(album.Id, $"{card["id"]}", data["parentEventId"]?.ToString()),
    ];
}
