using Oravine.Backend.Accounts;
using Oravine.Backend.Friends;

namespace Oravine.Backend.Tests;

public sealed class InvitationTests : BackendTest
{
    private const string Calendar = """
        {
          "events": {
            "invitations": {
              "type": "invite_friends", "repeat": "never",
              "data": {
                "invite": {
                  "unlockLevel": 24, "inviteeGoalLevel": 3,
                  "missions": [
                    { "missionIndex": 1, "points": 1, "rewards": [{}] }, { "missionIndex": 2, "points": 2, "rewards": [{}] },
                    { "missionIndex": 3, "points": 9, "rewards": [{}] }
                  ],
                  "inviteeChallenge": { "showLevel": 2, "challengeLevel": 3, "rewards": [{}] }
                }
              }
            }
          }
        }
        """;

    [Fact]
    public async Task Only_a_new_player_is_linked_and_only_once_and_to_somebody_else()
    {
        WriteContent("calendar/invitations.json", Calendar);
        var (ann, bob, cid) = (await Connect(), await Connect("bob"), await Connect("cid"));
        var (annsHash, bobsHash) = (await HashOf("ann"), await HashOf("bob"));
        var (annsToken, bobsToken) = (await TokenOf(ann), await TokenOf(bob));

        Assert.Null(await Link(ann, annsToken));
        Assert.Null(await Link(bob, "made-up"));
        Assert.Equal(3, await Link(bob, annsToken));
        Assert.Null(await Link(bob, await TokenOf(cid)));
        Assert.Null(await Link(ann, bobsToken));
        for (var level = 0; level < 3; level++)
            await cid.Win(level, $"{level}");
        Assert.Null(await Link(cid, annsToken));
        Assert.Equal([bobsHash], Server.Office.With((Friendships friendships) => friendships.Of(annsHash)));
        Assert.Equal((3, null), ((int?)(await Invite(bob))["goalLevel"], (await Invite(ann))["inviteeChallenge"]));
    }

    [Fact]
    public async Task A_friend_counts_at_the_goal_until_the_game_has_shown_it_and_the_list_ends_with_the_mission_in_progress()
    {
        WriteContent("calendar/invitations.json", Calendar);
        var (ann, bob) = (await Connect(), await Connect("bob"));
        await Link(bob, await TokenOf(ann));
        await bob.Win(0, "0");
        await bob.Win(1, "1");
        Assert.Equal((0, 1), await Standing(ann));
        await bob.Win(2, "2");
        await bob.Win(3, "3");
        Assert.Equal((1, 2), await Standing(ann));

        await ann.Send("invite-service", "acknowledge", $$"""{"missionIndex":2,"pendingPoints":9,"pendingInvitees":["{{await HashOf("bob")}}"]}""");
        var progress = (await Invite(ann))["progress"]!;
        Assert.Equal((1, 0, 0), ((int)progress["points"]!, (int)progress["pendingPoints"]!, progress["pendingInvitees"]!.AsArray().Count));
    }

    [Fact]
    public async Task An_invited_guest_who_signs_in_to_an_account_counts_once()
    {
        WriteContent("calendar/invitations.json", Calendar);
        var ann = await Connect();
        foreach (var (name, winsBefore) in new[] { ("bob", 3), ("cid", 1) })
        {
            var (guest, account) = (await Connect(name), await Connect($"{name}'s account"));
            await Link(guest, await TokenOf(ann));
            for (var level = 0; level < winsBefore; level++)
                await guest.Win(level, $"{level}");
            var (guestId, accountId) = ((await LogIn(name)).Id, (await LogIn($"{name}'s account")).Id);
            Server.Office.Do((Invitations.Invitations invitations) => invitations.OnSignedIn(guestId, accountId));
            for (var level = winsBefore; level < 5; level++)
                await account.Win(level, $"{level}");
        }

        Assert.Equal(2, (await Standing(ann)).Pending);
    }

    private static async Task<JsonNode> Invite(PlayerSocket socket) => (await socket.Ask("events", "getAllEvents"))!["events"]![0]!["data"]!["invite"]!;

    private static async Task<string> TokenOf(PlayerSocket socket) => ((string)(await Invite(socket))["inviteUrl"]!).Split('=')[1];

    private static async Task<int?> Link(PlayerSocket socket, string token) => (int?)(await socket.Ask("invite-service", "linkInvitee", $$"""{"inviteToken":"{{token}}"}"""))!["goalLevel"];

    private async Task<string> HashOf(string name) => AccountStore.HashOf((await LogIn(name)).Id);

    private static async Task<(int Pending, int Missions)> Standing(PlayerSocket socket)
    {
        var invite = await Invite(socket);
        return ((int)invite["progress"]!["pendingPoints"]!, invite["missions"]!.AsArray().Count);
    }
}
