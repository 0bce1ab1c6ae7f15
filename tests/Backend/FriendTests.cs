using Oravine.Backend.Accounts;
using Oravine.Backend.Hosting;
using Oravine.Backend.Invitations;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tests;

public sealed class FriendTests : BackendTest
{
    [Fact]
    public async Task New_friends_hear_of_each_other_at_once_and_still_know_each_other_after_a_restart()
    {
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        var socket = await Connect("bob");
        Assert.Empty(await socket.Heard("getFriends"));
        Server.Office.MakeFriends(ann.Id, bob.Id);
        Assert.Equal((HashOf(ann), "INNER", 0), Only(Assert.Single(await socket.Heard("getFriends"))));

        await Start();
        socket = await Connect();
        await socket.Win(6, "w1");
        await (socket = await Connect("bob")).Send("getFriends", "getFriends");
        Assert.Equal((HashOf(ann), "INNER", 7), Only(Assert.Single(await socket.Heard("getFriends"))));

        static (string?, string?, int) Only(JsonNode list)
        {
            var friend = list["friends"]!.AsArray().Single()!;
            return ((string?)friend["userId"], (string?)friend["data"]!["friendshipProviders"]!.AsArray().Single(), (int)friend["data"]!["user"]!["totalScore"]!);
        }
    }

    [Fact]
    public async Task The_social_network_brings_made_up_friends_who_go_on_winning()
    {
        WriteContent("network-friends.json", """{ "Wren": { "ahead": 5, "pace": 2, "avatar": 3 }, "Toad": { "ahead": -5, "pace": 0, "avatar": 4 } }""");
        await Start();
        var device = await Device("d1");
        var ann = new Player(Stranger.Address, (await device.Post("api/v1/users/login/facebook", """{"token":"me.1"}""")).Body);
        using var socket = await ann.Connect();
        Assert.Equal([("Wren", 5), ("Toad", 0)], await Friends());
        Pass(3);
        Assert.Equal([("Wren", 11), ("Toad", 0)], await Friends());

        async Task<IEnumerable<(string?, int)>> Friends()
        {
            await socket.Send("getFriends", "getFriends");
            return (await socket.Heard("getFriends"))[^1]["friends"]!.AsArray()
                .Select(friend => friend!["data"]!["user"]!).Select(user => ((string?)user["nickName"], (int)user["totalScore"]!)).ToList();
        }
    }

    [Fact]
    public async Task A_partner_hears_which_levels_count_and_the_one_who_invited_them_of_each_win()
    {
        WriteContent("calendar/partners.json", """
            {"promotions":{"partners":{"type":"invite_partner","repeat":"never","data":{"places":2,"offers":[
                {"id":"a","mission":{"targetProgress":3}},{"id":"b","mission":{"targetProgress":9}}]}}}}
            """);
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        var (annHears, bobPlays) = (await Connect(), await Connect("bob"));
        await annHears.Heard("liveopsUpdates");
        Server.Office.Do((PlayerEvents events) => events.Refresh(ann.Id));
        AssertJson("""{"isInvitee":false,"levelThreshold":3,"maxLevelGoal":9}""", await bobPlays.Ask("invite-service", "getInviteeData"));
        Server.Office.Do((InvitationStore invitations) => invitations.Add(bob.Id, ann.Id));
        Server.Office.MakeFriends(bob.Id, ann.Id);
        AssertJson("""{"isInvitee":true,"levelThreshold":3,"maxLevelGoal":9}""", await bobPlays.Ask("invite-service", "getInviteeData"));

        await bobPlays.Win(4, "w1");
        var config = (await annHears.Heard("liveopsUpdates")).Single()["promotions"]![0]!["config"]!;
        Assert.Equal(["a-1 3", "b-1 5", "a-2 0", "b-2 0"], config["offers"]!.AsArray().Select(offer => $"{offer!["id"]} {offer["mission"]!["progress"]}"));
        Assert.Equal(["place-2 futureGroup", $"{HashOf(bob)} activeGroup"], config["offersGroups"]!.AsArray().Select(group => $"{group!["id"]} {group["type"]}"));
    }

    [Fact]
    public async Task A_social_id_alone_is_taken_only_from_a_device_of_its_player()
    {
        await Start();
        var (own, other) = (await Device("d1"), await Device("d2"));
        var ann = (string?)(await own.Post("api/v1/users/login/facebook", """{"token":"me.1"}""")).Body["userId"];
        Assert.Equal(ann, (string?)(await own.Post("api/v1/users/login/by-id/facebook", """{"socialId":"me"}""")).Body["userId"]);
        Assert.Equal(HttpStatusCode.Forbidden, (await other.Post("api/v1/users/login/by-id/facebook", """{"socialId":"me"}""")).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await other.Post("api/v1/users/login/facebook", """{"token":"me"}""")).Status);
        Assert.Equal(ann, (string?)(await other.Post("api/v1/users/login/facebook", """{"token":"me.2"}""")).Body["userId"]);
    }

    [Fact]
    public async Task The_teams_of_some_players_are_told_at_once()
    {
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        await ann.Post($"users/{ann.Id}/teams/create", """{"teamName":"Reds","teamBadge":"bee","teamType":"Open","teamMinimumScore":0}""");
        var players = (await bob.Post("api/v1/team-leaderboard/players", Json.Write(new { userIds = new[] { HashOf(ann), HashOf(bob) } }))).Body["players"]!;
        Assert.Equal(("Reds", true, null), ((string?)players[HashOf(ann)]!["teamName"], players.AsObject().ContainsKey(HashOf(bob)), players[HashOf(bob)]));
    }

    private static string HashOf(Player player) => AccountStore.HashOf(player.Id);

    private async Task<Caller> Device(string id) =>
        new(Server.Address, (string?)(await Stranger.Post("api/v1/devices", $$"""{"clientDeviceId":"{{id}}"}""")).Body["deviceToken"]);
}
