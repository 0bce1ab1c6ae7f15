using Oravine.Backend.Accounts;
using Oravine.Backend.Hosting;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tests;

public sealed class TeamTests : BackendTest
{
    private const string Founding = """{"teamName":"Bees","teamBadge":"bee","teamType":"TYPE","teamMinimumScore":0}""";

    private string _teamId = "";

    [Fact]
    public async Task Only_the_leader_leads_and_only_members_reach_the_chat()
    {
        var (ann, bob, eve) = (await Found("Open"), await LogIn("bob"), await LogIn("eve"));
        await Operate(bob, "join");

        Assert.Equal("NOT_LEADER", await Operate(bob, "kick", new { memberToKick = HashOf(ann) }));
        Assert.Equal("NOT_LEADER", await Operate(bob, "join-request/approve", new { requestId = "any" }));
        Assert.Equal("CANNOT_KICK_SELF", await Operate(ann, "kick", new { memberToKick = HashOf(ann) }));
        Assert.Equal("NOT_IN_TEAM", await Chat(eve, "add", Message("1")));
        Assert.Equal("NOT_IN_TEAM", CodeOf(await eve.Get($"api/v1/chat/users/{eve.Id}/history?channelId={_teamId}")));
        Assert.DoesNotContain(ann.Id, (await eve.Get($"users/{eve.Id}/teams/{_teamId}")).Text);

        await Operate(ann, "leave");
        Assert.Equal("Leader", (string?)(await TeamOf(bob))["role"]);
    }

    [Fact]
    public async Task A_team_keeps_its_size_and_its_number_of_waiting_requests()
    {
        Configure("""{"teams_team_size":2,"teams_pending_requests_limit":2,"teams_pending_requests_ttl_hours":48}""");
        var (ann, bob, cid, eve) = (await Found("Closed"), await LogIn("bob"), await LogIn("cid"), await LogIn("eve"));
        await Operate(bob, "join-request");
        Assert.Equal("ALREADY_REQUESTED", await Operate(bob, "join-request"));
        await Operate(cid, "join-request");
        Assert.Equal("TEAM_MAX_REQUESTS_EXCEEDED", await Operate(eve, "join-request"));

        var ids = (await TeamOf(ann))["pendingRequests"]!.AsArray().Select(request => (string?)request!["requestId"]).ToList();
        Assert.Null(await Operate(ann, "join-request/approve", new { requestId = ids[0] }));
        Assert.Equal("TEAM_FULL", await Operate(ann, "join-request/approve", new { requestId = ids[1] }));
        Assert.Empty((await TeamOf(bob))["pendingRequests"]!.AsArray());
        Pass(2);
        Assert.Equal("REQUEST_NOT_FOUND", await Operate(ann, "join-request/deny", new { requestId = ids[1] }));
    }

    [Fact]
    public async Task A_repeated_request_acts_once_and_all_who_are_connected_hear_of_it()
    {
        var (ann, bob) = (await Found("Open"), await LogIn("bob"));
        var (annHears, bobHears) = (await Connect(), await Connect("bob"));
        var join = Json.Write(new { teamId = _teamId });
        var first = await bob.Post($"users/{bob.Id}/teams/join", join, ("X-Request-Id", "r1"));
        Assert.Equal(first.Text, (await bob.Post($"users/{bob.Id}/teams/join", join, ("X-Request-Id", "r1"))).Text);
        await Chat(bob, "add", Message("1"));
        await Chat(bob, "add", Message("1"));
        await Operate(ann, "kick", new { memberToKick = HashOf(bob) });

        Assert.Equal(3, (await annHears.Heard("chat")).Count);
        Assert.Equal(["refresh", "kickMember"], (await bobHears.Heard("teams")).Select(push => (string?)push["action"]));
        Assert.Equal("USER_BLOCKED", await Operate(bob, "join"));
    }

    [Fact]
    public async Task The_chat_keeps_its_rate_and_its_length_and_drops_what_enough_players_report()
    {
        Configure("""{"teams_user_max_messages_per_minute":2,"teams_max_messages_per_chat":3,"teams_chat_remove_message_threshold":2}""");
        var (ann, bob, cid) = (await Found("Open"), await LogIn("bob"), await LogIn("cid"));
        await Operate(bob, "join");
        await Operate(cid, "join");
        await Chat(ann, "add", Message("1"));
        await Chat(ann, "add", Message("2"));
        Assert.Equal("TOO_MANY_REQUESTS", await Chat(ann, "add", Message("3")));
        Assert.Equal([3, 4, 5], await Offsets(ann));

        var report = new { channelId = _teamId, messageId = AccountStore.HashOf($"{ann.Id}:{_teamId}:1")[..32] };
        await Chat(bob, "report", report);
        await Chat(bob, "report", report);
        Assert.Equal([3, 4, 5], await Offsets(ann));
        await Chat(cid, "report", report);
        Assert.Equal([3, 5], await Offsets(ann));
    }

    [Fact]
    public async Task What_was_written_and_asked_while_the_clock_was_ahead_comes_back_with_it()
    {
        Configure("""{"teams_user_max_messages_per_minute":1}""");
        var ann = await Found("Open");
        Pass(30);
        Assert.Null(await Chat(ann, "add", Message("1")));
        Assert.Null(await Chat(ann, "lives/request", new { teamId = _teamId, requestId = "r1", capacity = 2 }));
        Pass(-30);
        var lives = await LivesOf(ann);
        Assert.Equal((Now.ToUnixTimeMilliseconds(), 4), ((long)lives["requests"]![0]!["createdAt"]!, Hours(lives["nextRequestAt"])));
        Assert.Equal(4, Hours(lives["requests"]![0]!["expiresAt"]));
        Pass(0.001);
        Assert.Null(await Chat(ann, "add", Message("2")));
        var messages = (await ann.Get($"api/v1/chat/users/{ann.Id}/history?channelId={_teamId}")).Body["messages"]!.AsArray();
        Assert.Equal(messages.OrderBy(message => (long)message!["createdAt"]!), messages);

        double Hours(JsonNode? moment) => ((long)moment! - Now.ToUnixTimeMilliseconds()) / 3_600_000.0;
    }

    [Fact]
    public async Task A_request_for_lives_takes_one_help_of_each_mate_until_it_is_full()
    {
        var (ann, bob, cid, eve) = (await Found("Open"), await LogIn("bob"), await LogIn("cid"), await LogIn("eve"));
        var request = new { teamId = _teamId, requestId = "r1", capacity = 2 };
        await Chat(ann, "lives/request", request);
        Assert.Equal("TOO_MANY_REQUESTS", await Chat(ann, "lives/request", request with { requestId = "r2" }));
        var codes = new List<string?>();
        foreach (var helper in (Player[])[ann, bob, bob, cid, eve])
        {
            await Operate(helper, "join");
            codes.Add(await Chat(helper, "lives/help", request));
        }

        Assert.Equal(["REQUEST_NOT_FOUND", null, null, null, "REQUEST_NOT_FOUND"], codes);
        var donations = (await LivesOf(ann))["donations"]!.AsArray().Select(donation => (string?)donation!["id"]).ToList();
        await Chat(bob, "lives/acknowledge", new { donations, rewards = donations });
        Assert.Equal((2, 1, 0), (await Count(ann, "donations"), await Count(cid, "rewards"), await Count(bob, "rewards")));

        async Task<int> Count(Player player, string list) => (await LivesOf(player))[list]!.AsArray().Count;
    }

    [Fact]
    public async Task A_team_names_as_many_helps_as_the_players_profile()
    {
        var (ann, bob) = (await Found("Open"), await LogIn("bob"));
        await Tell("ann", 3);
        await Tell("bob", 5);
        await Operate(bob, "join");

        var members = (await ann.Get($"users/{ann.Id}/teams/{_teamId}")).Body["payload"]!["members"]!.AsArray();
        Assert.Equal([3, 5], members.Select(member => (int)member!["helpsAmount"]!).Order());

        async Task Tell(string player, int helps) => await (await Connect(player)).Ask(
            "requestsAggregator", "putStates", $$"""{"states":{"userStats":{"stats":{"general":{"helpsMade":{{helps}} } } } } }""");
    }

    [Fact]
    public async Task Cards_go_to_mates_and_friends_within_the_daily_limit_and_wait_until_they_are_acknowledged()
    {
        Configure("""{"teams_cards_daily_donation_limit":1}""");
        var (ann, bob) = (await Found("Open"), await LogIn("bob"));
        Assert.Equal("USER_NOT_IN_TEAM", CodeOf(await Send("r1")));
        Server.Office.MakeFriends(ann.Id, bob.Id);
        await Collect(copies: 1);
        var giftId = (string?)(await Send("r1")).Body["giftId"];
        Assert.Equal(giftId, (string?)(await Send("r1")).Body["giftId"]);
        Assert.Equal("INVALID_INPUT", CodeOf(await Send("r1", to: await LogIn("cat"))));
        Assert.Equal("TOO_MANY_REQUESTS", CodeOf(await Send("r2")));

        var socket = await Connect("bob");
        await socket.Send("gifts-service", "getAll");
        var parcel = (await socket.Heard("gifts")).Single()["gifts"]!.AsArray().Single()!;
        Assert.Equal(("teams_cards:pond", HashOf(ann), giftId), ((string?)parcel["source"], (string?)parcel["fromUser"], (string?)parcel["gift"]!["id"]));
        await socket.Send("gifts-service", "ack", $$"""{"AppliedGifts":[{"Id":"{{giftId}}"}]}""");
        Assert.Empty(Server.Office.WaitingGifts(bob.Id));

        Task<Answer> Send(string requestId, Player? to = null) =>
            ann.Post($"users/{ann.Id}/teams/cards/send", Json.Write(new { requestId, recipientId = HashOf(to ?? bob), albumId = "pond", cardId = "c1" }));
    }

    [Fact]
    public async Task A_card_can_be_given_only_as_often_as_the_giver_has_it()
    {
        var (ann, bob) = (await Found("Open"), await LogIn("bob"));
        await Operate(bob, "join");
        Assert.Equal("INVALID_INPUT", await Send("r1"));
        await Collect(copies: 2);
        Assert.Equal([null, null, "INVALID_INPUT", null], [await Send("r1"), await Send("r2"), await Send("r3"), await Send("r1")]);

        // Once the game has taken a sent copy out of its album, that gift counts no more.
        var first = (string?)(await ann.Get($"users/{ann.Id}/teams/cards")).Body["donations"]![0]!["giftId"];
        await Collect(copies: 1, first!);
        Assert.Equal("INVALID_INPUT", await Send("r4"));
        await Collect(copies: 2, first!);
        Assert.Null(await Send("r4"));

        async Task<string?> Send(string requestId) =>
            CodeOf(await ann.Post($"users/{ann.Id}/teams/cards/send", Json.Write(new { requestId, recipientId = HashOf(bob), albumId = "pond", cardId = "c1" })));
    }

    [Theory]
    [InlineData(true, "cards", 1)]
    [InlineData(true, "cards", 0, 0)]
    [InlineData(false, "cards", 0)]
    [InlineData(true, "mass_comp", 0)]
    public async Task A_player_gives_only_what_is_there_and_only_to_friends_and_never_in_the_backends_name(bool areFriends, string source, int arrived, int copies = 1)
    {
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        await Collect(copies);
        if (areFriends)
            Server.Office.MakeFriends(ann.Id, bob.Id);
        var gifts = new[] { new { id = "g1", type = "card", name = "c1", amount = 1, ttl = Now.AddDays(2).ToUnixTimeMilliseconds() } };
        await (await Connect()).Send("gifts-service", "send", Json.Write(new { targetUserId = HashOf(bob), source, gifts }));

        Assert.Equal((arrived, 1 - arrived), (Server.Office.WaitingGifts(bob.Id).Count, TakeErrors().Count));
        Pass(2);
        Assert.Empty(Server.Office.WaitingGifts(bob.Id));
    }

    [Fact]
    public async Task A_card_is_given_as_often_as_it_is_there()
    {
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        Server.Office.MakeFriends(ann.Id, bob.Id);
        await Collect(2);
        Assert.Equal((2, 1), await Give("g1", "g2", "g3"));
        await Collect(1);
        Assert.Equal((3, 1), await Give("g4", "g5"));

        async Task<(int Arrived, int Refused)> Give(params string[] ids)
        {
            // The game that told its cards last: an earlier one may give nothing more.
            var socket = await Connect();
            foreach (var id in ids)
                await socket.Send("gifts-service", "send", Json.Write(new { targetUserId = HashOf(bob), source = "cards", gifts = new[] { new { id, type = "card", name = "c1", amount = 1 } } }));
            return (Server.Office.WaitingGifts(bob.Id).Count, TakeErrors().Count);
        }
    }

    [Fact]
    public async Task Made_up_mates_ask_for_a_tradable_card_of_the_album_that_the_player_collects()
    {
        WriteContent("calendar/album.json", """
            {"events":{"album":{"type":"seasonal_album","needsActivation":false,"runs":[{"day":1,"days":28}],"data":{"config":{"sets":[{"cards":[
                {"id":"golden","type":1,"tradable":true},{"id":"bound","type":0,"tradable":false},{"id":"plain","type":0,"tradable":true}]}]}}}}}
            """);
        var ann = await LogIn();
        await Connect();
        Server.Office.Do((PlayerEvents events) => events.Refresh(ann.Id));
        _teamId = (string)(await ann.Post($"users/{ann.Id}/teams/discover")).Body["payload"]!["teams"]![0]!["teamId"]!;
        await Operate(ann, "join");
        Pass(0.9);

        var requests = (await ann.Get($"users/{ann.Id}/teams/cards")).Body["requests"]!.AsArray();
        Assert.Equal(["plain"], requests.Select(request => (string?)request!["cardId"]).Distinct());
        Assert.InRange((await Offsets(ann)).Count, 4, 20);
    }

    [Fact]
    public async Task Who_has_asked_for_a_card_waits_a_day_or_until_the_next_album()
    {
        WriteContent("calendar/album.json", """{"events":{"album":{"type":"seasonal_album","needsActivation":false,"runs":[{"day":1,"days":28}],"data":{"config":{"sets":[]}}}}}""");
        Configure("""{"teams_min_level_cards_request":0}""");
        var ann = await Found("Open");
        Server.Office.Do((PlayerEvents events) => events.Refresh(ann.Id));
        Pass(days: 26);

        List<bool> answers = [];
        foreach (var days in (double[])[0.1, 0.9, 0.2, 0.4])
        {
            Pass(days);
            var request = Json.Write(new { teamId = _teamId, requestId = $"at {Now:s}", albumId = "album", cardId = "c1" });
            answers.Add(CodeOf(await ann.Post($"users/{ann.Id}/teams/cards/request", request)) == null);
        }

        Assert.Equal([true, false, true, true], answers);
    }

    private static string HashOf(Player player) => AccountStore.HashOf(player.Id);

    private static string? CodeOf(Answer answer) => (string?)JsonNode.Parse(answer.Text)!["errorCode"];

    private static async Task<string?> Chat(Player player, string action, object body) =>
        CodeOf(await player.Post($"api/v1/chat/users/{player.Id}/{action}", Json.Write(body)));

    private static async Task<JsonNode> TeamOf(Player player) => (await player.Get($"users/{player.Id}/teams/get-my-team")).Body["payload"]!;

    private static async Task<JsonNode> LivesOf(Player player) => (await player.Get($"api/v1/chat/users/{player.Id}/lives")).Body;

    /// <summary>Ann's game tells how many copies of a card it has.</summary>
    private async Task Collect(int copies, params string[] donatedTeamGiftIds)
    {
        var pond = new { collectedCards = new { c1 = new { amount = copies } }, donatedTeamGiftIds };
        await (await Connect()).Ask("requestsAggregator", "putStates", Json.Write(new { states = new { cards = new { seasons = new { pond } } } }));
    }

    private void Configure(string section) => WriteContent("game-config/teams.json", $$"""{"teamconfig":{{section}}}""");

    private object Message(string messageId) => new { channelId = _teamId, messageId, content = new { text = "Hi" } };

    private async Task<Player> Found(string type)
    {
        var leader = await LogIn();
        _teamId = (string)(await leader.Post($"users/{leader.Id}/teams/create", Founding.Replace("TYPE", type))).Body["payload"]!["teamId"]!;
        return leader;
    }

    /// <returns>The code of its refusal; null when it was done.</returns>
    private async Task<string?> Operate(Player player, string operation, object? more = null)
    {
        var body = Json.ToNode(more ?? new { })!;
        body["teamId"] = _teamId;
        return CodeOf(await player.Post($"users/{player.Id}/teams/{operation}", body.ToJsonString()));
    }

    private async Task<List<int>> Offsets(Player player) =>
        [.. (await player.Get($"api/v1/chat/users/{player.Id}/history?channelId={_teamId}")).Body["messages"]!.AsArray()
            .Select(message => (int)message!["offset"]!)];
}
