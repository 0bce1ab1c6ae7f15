using Oravine.Backend.States;

namespace Oravine.Backend.Tests;

public sealed class StateTests : BackendTest
{
    private const string Topic = "requestsAggregator";
    private const string Carrier = "clientActionsResponses";

    [Fact]
    public async Task Each_domain_comes_back_as_it_was_put_to_its_player_alone()
    {
        const string odd = """{"version":3,"Big":9007199254740993,"exact":1.10,"none":null,"list":[{"ä":"😀'\""}]}""";
        var put = await (await Connect("ann")).Ask(Topic, "putStates", $$"""{"states":{"level":{"level":41},"Never'heard":{{odd}}},"notifications":{} }""");
        await Start();

        const string asked = """{"nses":["Never'heard","never'heard"]}""";
        var (anns, bobs) = (await (await Connect("ann")).Ask(Topic, "getStates", asked), await (await Connect("bob")).Ask(Topic, "getStates", asked));

        AssertJson("""{"states":{},"failed":[],"edition":null}""", put);
        AssertJson($$"""{"Never'heard":{{odd}}}""", anns!["states"]);
        AssertJson("""[{"domain":"never'heard","error":{"status":404,"message":""} }]""", anns["failed"]);
        Assert.Contains("1.10", anns!.ToJsonString());
        Assert.Equal(2, bobs!["failed"]!.AsArray().Count);
        Assert.Equal(41, (int?)(await LogIn("ann")).Login["userData"]!["newSystemProgress"]);
    }

    [Fact]
    public async Task A_state_with_many_boards_comes_in_one_message()
    {
        var socket = await Connect("ann");
        await socket.Ask(Topic, "putStates", $$"""{"states":{"miniGame":{"board":"{{new string('x', 5_000_000)}}"} } }""");
        var state = await socket.Ask(Topic, "getStates", """{"nses":["miniGame"]}""");
        Assert.Equal(5_000_000, $"{state!["states"]!["miniGame"]!["board"]}".Length);
    }

    [Fact]
    public async Task Only_the_games_that_are_open_elsewhere_hear_that_the_state_has_changed()
    {
        var (here, there, bobs) = (await Connect("ann"), await Connect("ann"), await Connect("bob"));
        await here.Ask(Topic, "putStates", """{"states":{"level":{"level":3}}}""");

        Assert.Equal((0, 1, 0), ((await here.Heard("played-elsewhere")).Count, (await there.Heard("played-elsewhere")).Count, (await bobs.Heard("played-elsewhere")).Count));
    }

    /// <summary>Each start gives what is kept for a while a new end, and clears away what has expired.</summary>
    [Theory]
    [InlineData("""{"version":2,"events":{"new":{"points":1,"ttl":4900000000000}}}""", 0)]
    [InlineData("""{"version":2,"events":{"new":{"points":2,"ttl":4900000000000}}}""", 1)]
    [InlineData("""{"version":2,"events":{"old":{"points":1,"ttl":1000}}}""", 1)]
    public async Task Who_only_looks_makes_no_other_games_state_old(string seen, int told)
    {
        var (here, there) = (await Connect("ann"), await Connect("ann"));
        await here.Ask(Topic, "putStates", """{"states":{"miniGame":{"version":1,"events":{"old":{"points":1,"ttl":1000},"new":{"points":1,"ttl":4800000000000}}}}}""");
        await there.Heard("played-elsewhere");
        await here.Ask(Topic, "putStates", $$"""{"states":{"miniGame":{{seen}} } }""");
        Assert.Equal(told, (await there.Heard("played-elsewhere")).Count);
    }

    [Fact]
    public async Task Of_two_games_that_have_read_the_same_state_the_first_to_write_makes_the_other_ones_old()
    {
        await (await Connect("ann")).Ask(Topic, "putStates", Coins(1));
        var (here, there) = (await Connect("ann"), await Connect("ann"));
        var (heres, theres) = (await Read(here), await Read(there));

        Assert.True(await IsTaken(here, heres, Coins(2)));

        // The other one is not heard any more, whatever it says first. What it was given still waits.
        var ann = await LogIn("ann");
        Server.Office.HoldRewards(ann.Id, """[{"id":"prize","gifts":[],"source":{}}]""");
        await there.Ask("reward-service", "acknowledgeRewards", """{"ids":["prize"]}""");
        Assert.Single(Server.Office.HeldRewardIds(ann.Id));
        Assert.False(await IsTaken(there, theres, Coins(3)));
        Assert.False(await IsTaken(there, theres, """{"states":{}}"""));
        Assert.True(await IsTaken(here, heres, Coins(4)));

        // Once it has read the newer state, it is heard again.
        theres = await Read(there);
        await there.Ask("reward-service", "acknowledgeRewards", """{"ids":["prize"]}""");
        Assert.Empty(Server.Office.HeldRewardIds(ann.Id));
        Assert.True(await IsTaken(there, theres, Coins(5)));
        Assert.False(await IsTaken(here, heres, Coins(6)));
        AssertJson("""{"coins":5}""", JsonNode.Parse(Server.Office.GetState(ann.Id, "storeCoin")!));

        static string Coins(int amount) => $$"""{"states":{"storeCoin":{"coins":{{amount}} } } }""";
        static async Task<JsonNode> Read(PlayerSocket socket) => (await socket.Ask(Topic, "getStates", """{"nses":["storeCoin"]}"""))!["edition"]!;
        static async Task<bool> IsTaken(PlayerSocket socket, JsonNode edition, string states)
        {
            await socket.Heard("played-elsewhere");
            await socket.Send(Topic, "putStates", states, ("state_edition", $"{edition["number"]}"), ("state_basis", $"{edition["basis"]}"));
            return (await socket.Heard("played-elsewhere")).Count == 0;
        }
    }

    [Fact]
    public async Task A_game_that_reads_the_state_just_before_the_other_one_saves_again_may_not_write_what_it_has_read()
    {
        var (here, there) = (await Connect("ann"), await Connect("ann"));
        await here.Ask(Topic, "putStates", """{"states":{"storeCoin":{"coins":1}}}""");
        var edition = (await there.Ask(Topic, "getStates", """{"nses":["storeCoin"]}"""))!["edition"]!;
        await here.Send(Topic, "putStates", """{"states":{"storeCoin":{"coins":2}}}""", ("state_edition", $"{edition["basis"]}"));
        await there.Ask(Topic, "getStates", """{"nses":["cards"]}""");
        await there.Send(Topic, "putStates", """{"states":{"storeCoin":{"coins":3}}}""", ("state_edition", $"{edition["number"]}"), ("state_basis", $"{edition["basis"]}"));
        AssertJson("""{"coins":2}""", JsonNode.Parse(Server.Office.GetState((await LogIn("ann")).Id, "storeCoin")!));
    }

    [Fact]
    public async Task An_odd_level_state_does_not_stop_the_login()
    {
        await (await Connect()).Send(Topic, "putStates", """{"states":{"level":{"level":"many"}}}""");

        Assert.Equal(0, (int?)(await LogIn()).Login["userData"]!["newSystemProgress"]);
    }

    [Fact]
    public async Task A_cloud_save_is_its_players_alone_and_counts_at_the_login_until_it_is_deleted()
    {
        const string save = """{"progress":12,"data":{"Data.DataBaseNS.PlayerModel":"{\"coin\":7}"}}""";
        var (ann, bob) = (await LogIn("ann"), await LogIn("bob"));
        var path = $"{ann.Own}/state/progress";
        async Task<(HttpStatusCode, int?)> Stored() => ((await ann.Get(path)).Status, (int?)(await LogIn("ann")).Login["userData"]!["progress"]);

        Assert.Equal((HttpStatusCode.NotFound, 0), await Stored());
        Assert.Equal(HttpStatusCode.BadRequest, (await ann.Put(path, """{"progress":12,"data":null}""")).Status);
        Assert.Equal((HttpStatusCode.Forbidden, HttpStatusCode.OK), ((await bob.Put(path, save)).Status, (await ann.Put(path, save)).Status));
        AssertJson(save, (await ann.Get(path)).Body);
        AssertJson("""{"progress":12,"forceFetch":false}""", (await ann.Get(path + "/info")).Body);
        Assert.Equal((HttpStatusCode.OK, 12), await Stored());

        await ann.Delete(path);
        Assert.Equal((HttpStatusCode.NotFound, 0), await Stored());
    }

    [Fact]
    public async Task Owned_states_have_growing_timestamps_and_a_kept_one_comes_again_after_a_reconnect()
    {
        var (ann, socket) = (await LogIn(), await Connect(sessionId: "s"));
        await socket.Heard(Carrier);

        Server.Office.Do((OwnedStates states) => states.Send(ann.Id, "GPE", new { events = 1 }));
        Now -= TimeSpan.FromHours(1);
        Server.Office.Do((OwnedStates states) => states.Keep(ann.Id, "rewardsV2", new { rewards = 2 }));

        var pushed = await socket.Heard(Carrier);
        Assert.True((long)pushed[1]["states"]!["rewardsV2"]!["timestamp"]! > (long)pushed[0]["states"]!["GPE"]!["timestamp"]!);
        var again = await Connect(sessionId: "s");
        again.Index = socket.Index;
        AssertJson(pushed[1].ToJsonString(), Assert.Single(await again.Heard(Carrier)));

        Server.Office.Do((OwnedStates states) => states.Forget(ann.Id, "rewardsV2"));
        Assert.Empty(Server.Office.With((OwnedStates states) => states.Reply(ann.Id, "rewardsV2")));
    }
}
