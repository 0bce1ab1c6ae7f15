using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;
using Oravine.Backend.Hosting;
using Oravine.Backend.Invitations;
using Oravine.Backend.Rewards;
using Oravine.Backend.Teams;
using Oravine.Clients;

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
