using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;
using Oravine.Backend.Hosting;
using Oravine.Backend.Invitations;
using Oravine.Backend.Rewards;
using Oravine.Backend.Teams;

namespace Oravine.Backend.Tests;

public sealed class GuestTests : BackendTest
{
    [Fact]
    public async Task What_waits_for_a_guest_goes_over_once_to_the_account_that_they_sign_in_to()
    {
        WriteContent("compensations.json", """{"outage":{"gifts":[{"subType":4,"amount":300}]}}""");
        await Start();
        var ann = await SignIn("ann's device");
        await (await ann.Connect()).Ask("reward-service", "getRewards", "{}");
        Acknowledge(ann, "mass-comp-outage");
        Hold(ann, "hers", "shared");

        var guest = await Stranger.LogIn("new device");
        Server.Office.Do((Compensations compensations) => compensations.GrantTo(guest.Id));
        Hold(guest, "shared", "prize");
        Server.Office.GiveGift(guest.Id, "friends", """{"id":"g","type":"coin","name":"coin","amount":5}""");

        // The second time, nothing is left that could go over.
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(ann.Id, (await SignIn("new device")).Id);
            Assert.Equal(["hers", "shared", "prize"], HeldBy(ann));
            Assert.Equal((1, 0, 0), (Server.Office.WaitingGifts(ann.Id).Count, Server.Office.WaitingGifts(guest.Id).Count, HeldBy(guest).Count));
        }

        // What an account has stays there when somebody else signs in on its device.
        var ben = await SignIn("ben's device", "ben");
        Assert.Equal(ben.Id, (await SignIn("new device", "ben")).Id);
        Assert.Equal((0, 3), (HeldBy(ben).Count(id => id != "mass-comp-outage"), HeldBy(ann).Count));
    }

    [Fact]
    public async Task An_account_gets_the_guests_friends_and_link_and_their_place_in_a_team_unless_it_has_one()
    {
        await Start();
        var (ann, ben, mate) = (await SignIn("ann's device"), await SignIn("ben's device", "ben"), await LogIn("mate"));
        Team Found(Player founder, string name) => Server.Office.With((Memberships teams) => teams.Create(Hash(founder), name, new()));
        Found(ben, "Bens");
        foreach (var (account, expectedTeam, expectedLeader) in new[] { (ann, "Guests of ann", ann), (ben, "Bens", mate) })
        {
            var guest = await Stranger.LogIn($"new device for {account.Id}");
            var team = Found(guest, account == ann ? "Guests of ann" : "Guests of ben");
            Server.Office.Do((Memberships teams) => teams.Join(Hash(mate), team.Id));
            Server.Office.Do((Friendships friendships) => friendships.Add(Hash(guest), Hash(mate)));
            var link = Server.Office.With((InvitationStore invitations) => invitations.TokenOf(guest.Id));
            await SignIn($"new device for {account.Id}", account == ann ? "ann" : "ben");

            Assert.Equal(expectedTeam, Server.Office.With((TeamStore teams) => teams.Require(teams.MembershipOf(Hash(account))!.TeamId).Name));
            Assert.Equal(Hash(expectedLeader), Server.Office.With((Memberships teams) => teams.LeaderOf(team.Id)).Hash);
            Assert.Contains(Hash(account), Server.Office.With((Friendships friendships) => friendships.Of(Hash(mate))));
            Assert.Equal(account.Id, Server.Office.With((InvitationStore invitations) => invitations.OwnerOf(link)));
            Server.Office.Do((Memberships teams) => teams.Leave(Hash(mate), team.Id));
        }

        static string Hash(Player player) => AccountStore.HashOf(player.Id);
    }

    [Fact]
    public async Task What_was_paid_for_a_guests_friends_is_not_paid_again_and_what_was_not_still_is()
    {
        WriteInvitations();
        await Start();
        var ann = await SignIn("ann's device");
        var guest = await Stranger.LogIn("new device");
        Server.Office.BringFriends(guest.Id, 1);
        Server.Office.BringFriends(ann.Id, 2);
        await ShowFriends(guest, 1);
        await ShowFriends(ann, 2);
        var (partners, friend) = (await PartnersOf(guest), AccountStore.HashOf(Server.Office.Players[^3]));
        var collected = new Dictionary<string, object> { [(string)partners["id"]!] = new { offersPurchaseCounter = new Dictionary<string, int> { ["a-1"] = 1, ["b-1"] = 0 } } };
        Server.Office.PutState(guest.Id, "promotions", Json.Write(new { promotions = collected }));

        await SignIn("new device");
        var config = (await PartnersOf(ann))["config"]!;
        Assert.Equal([friend, "activeGroup"], new[] { "id", "type" }.Select(name => (string?)config["offersGroups"]![0]![name]));
        Assert.Equal(["a-1 1", "b-1 1", "a-2 1", "b-2 1", "a-3 0", "b-3 1"], config["offers"]!.AsArray().Select(offer => $"{offer!["id"]} {offer["limit"]!["max"]}"));

        // Both had one friend; the third is new to the account.
        var progress = Server.Office.With((InvitationStore invitations) => invitations.ProgressOf(ann.Id));
        Assert.Equal((2, 1, friend), (progress.Points, progress.PendingPoints, Assert.Single(progress.PendingInvitees)));
    }

    [Fact]
    public async Task A_guests_gift_for_coming_by_a_link_is_not_paid_again_to_the_account_that_takes_their_place()
    {
        WriteInvitations();
        await Start();
        var (ann, guest, bob) = (await SignIn("ann's device"), await Stranger.LogIn("new device"), await LogIn("bob"));
        Server.Office.Do((InvitationStore invitations) =>
        {
            invitations.TokenOf(guest.Id);
            invitations.Add(guest.Id, bob.Id);
            invitations.MarkChallengeClaimed(guest.Id);
        });
        await SignIn("new device");
        Assert.Equal((bob.Id, true), Server.Office.With((InvitationStore invitations) => (invitations.InviterOf(ann.Id), invitations.ProgressOf(ann.Id).ChallengeClaimed)));
    }

    [Fact]
    public async Task Helps_that_a_guest_has_collected_but_not_acknowledged_are_not_paid_again()
    {
        await Start();
        var (ann, guest, mate) = (await SignIn("ann's device"), await Stranger.LogIn("new device"), await LogIn("mate"));
        var (guestHash, mateHash) = (AccountStore.HashOf(guest.Id), AccountStore.HashOf(mate.Id));
        var team = Server.Office.With((Memberships teams) => teams.Create(mateHash, "Mates", new()));
        Server.Office.Do((Memberships teams) => teams.Join(guestHash, team.Id));
        foreach (var request in (string[])["paid", "waits"])
        {
            Server.Office.Do((TeamLives lives) => lives.Request(mateHash, team.Id, request, 5));
            Server.Office.Do((TeamLives lives) => lives.Help(guestHash, team.Id, request));
            Pass(1);
        }

        var paid = RewardsOf(guestHash).Single(reward => (string?)reward["requestId"] == "paid");
        Server.Office.PutState(guest.Id, "storeCoin", $$"""{"teamHelpRewardIds":["{{paid["id"]}}"]}""");
        await SignIn("new device");
        Assert.Equal("waits", (string?)Assert.Single(RewardsOf(AccountStore.HashOf(ann.Id)))["requestId"]);

        List<JsonNode> RewardsOf(string hash) => [.. Json.ToNode(Server.Office.With((TeamLives lives) => lives.DocumentOf(hash)))!["rewards"]!.AsArray().Select(reward => reward!)];
    }

    [Fact]
    public async Task Also_the_hundredth_guest_brings_their_friends_along()
    {
        await Start();
        Server.Office.Do((InvitationStore invitations) =>
        {
            for (var guest = 1; guest <= 100; guest++)
            {
                invitations.TokenOf($"guest {guest}");
                invitations.Add($"friend {guest}", $"guest {guest}");
                invitations.HandOver($"guest {guest}", "ann");
            }

            Assert.Equal("ann", invitations.InviterOf("friend 100"));
        });
    }

    private static async Task ShowFriends(Player player, int count)
    {
        using var socket = await player.Connect();
        var pending = (await socket.Ask("events", "getAllEvents"))!["events"]![0]!["data"]!["invite"]!["progress"]!["pendingInvitees"]!;
        await socket.Send("invite-service", "acknowledge", new JsonObject { ["pendingPoints"] = count, ["pendingInvitees"] = pending.DeepClone() }.ToJsonString());
        await socket.Ask("events", "getAllEvents");
    }

    private static async Task<JsonNode> PartnersOf(Player player)
    {
        using var socket = await player.Connect();
        return (await socket.Ask("events", "getAllEvents"))!["promotions"]![0]!;
    }

    private void WriteInvitations()
    {
        WriteContent("calendar/partners.json", """
            {"promotions":{"partners":{"type":"invite_partner","repeat":"never","data":{"places":3,"offers":[
                {"id":"a","limit":{"max":1},"mission":{"targetProgress":3}},{"id":"b","limit":{"max":1},"mission":{"targetProgress":9}}]}}}}
            """);
        WriteContent("calendar/invitations.json", """
            {"events":{"invitations":{"type":"invite_friends","repeat":"never","data":{"invite":{
                "unlockLevel":1,"inviteeGoalLevel":3,"missions":[{"missionIndex":1,"points":1,"rewards":[{}]}]}}}}}
            """);
    }

    private async Task<Player> SignIn(string device, string account = "ann")
    {
        var registration = await Stranger.Post("api/v1/devices", new JsonObject { ["clientDeviceId"] = device }.ToJsonString());
        var caller = new Caller(Server.Address, (string?)registration.Body["deviceToken"]);
        return new Player(Server.Address, (await caller.Post("api/v1/users/login/facebook", $$"""{"token":"{{account}}.1"}""")).Body);
    }

    private void Hold(Player player, params string[] ids) =>
        Server.Office.HoldRewards(player.Id, Json.Write(ids.Select(id => new { id, gifts = Array.Empty<object>(), source = new { } })));

    private void Acknowledge(Player player, string id) => Server.Office.Do((HeldRewards held) => held.Acknowledge(player.Id, [id]));

    private IReadOnlyList<string> HeldBy(Player player) => Server.Office.HeldRewardIds(player.Id);
}
