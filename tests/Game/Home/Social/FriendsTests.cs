using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Friends;

namespace Oravine.Game.Tests.Home.Social;

public sealed class FriendsTests
{
    [Fact]
    public void Two_players_are_friends_with_their_present_names_and_levels_also_after_the_backend_restarts()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.SwitchTo("second");
        var (first, second) = (game.Backend.Server.Office.Players[0], game.Backend.Server.Office.Players[1]);
        game.Backend.Server.Office.MakeFriends(first, second);
        game.Get<Oravine.Game.Base.PlayerData.IPlayerCredentialsService>().UpdateCredentials("Bea", 7);
        game.Settle();
        Assert.Equal(11, Assert.Single(game.Get<IFriendsService>().FriendsDataModels).FriendUserData!.UserPayload!.TotalScore);

        game.SwitchTo("first");
        game.Backend.Restart();
        game.Restart();
        var friend = Assert.Single(game.Get<IFriendsService>().FriendsDataModels);
        Assert.Equal(("Bea", "legacy.avatar.7"), (friend.FriendUserData!.UserPayload!.NickName, friend.FriendUserData.UserPayload.AvatarIconId));
        Assert.Equal([friend.HashedUserId], game.Get<ITeamsFriendsProvider>().GetFriendIds());
    }

    [Fact]
    public void Signing_in_with_the_network_brings_friends_whose_levels_rise()
    {
        using var game = new TestGame { Level = 12 }.Start();
        Assert.Equal(["1."], Board());
        game.PressWhenReady("Settings");
        game.PressWhenReady("SIGN_IN_WITH");
        game.RunUntil(() => game.Get<IFriendsService>().FriendsDataModels.Count > 0);
        Assert.Equal((9, 6), (Board().Count, PlayersRank()));

        game.Minimise();
        game.Skip(TimeSpan.FromDays(30));
        game.Restore();
        game.RunUntil(() => PlayersRank() > 6);
        Assert.Equal(9, PlayersRank());

        List<string> Board() => [.. game.Get<ILeaderboardService>().GetLeaderboardPlayers("friends")!.Select(row => $"{row.Rank}.{row.Name}")];

        int PlayersRank() => game.Get<ILeaderboardService>().TryGetPlayerInLeaderboard("friends")!.Rank;
    }

    [Fact]
    public void The_board_ranks_the_player_last_of_equals_and_leaves_out_who_is_incomplete()
    {
        var (a, b, c) = (new string('a', 64), new string('b', 64), new string('c', 64));
        var lookup = new Lookup();
        using var game = new TestGame { Level = 13, Bind = bind => bind.Instance<IFriendTeamLookup>(lookup) }.Start();
        var missing = new List<int>();
        using var listening = new Subscriptions().On(SignalBus.Get<LeaderboardFriendMissingDataSignal>(), missing.Add);
        List<FriendDataModel> friends = [Friend(a, 20, "Blues"), Friend(b, 12), Friend(c, 12), new() { HashedUserId = "d", FriendUserData = new() }];
        SignalBus.Get<UpdateFriendsLeaderboardSignal>().Invoke(friends);
        Assert.Equal([$"1 {a} Blues", $"2 {b} ", $"3 {c} ", "4  "], Board());
        Assert.Equal((3, 1), (friends.Count, Assert.Single(missing)));

        lookup.Answer.SetResult(new() { [a] = null, [b] = new("t1", "Reds", null) });
        game.Run(0.1);
        Assert.Equal([$"1 {a} ", $"2 {b} Reds", $"3 {c} ", "4  "], Board());

        // What is known of a team shows at once with the next list, and an answer to the former one is ignored.
        var late = lookup.Answer = new();
        SignalBus.Get<UpdateFriendsLeaderboardSignal>().Invoke([Friend(b, 12)]);
        Assert.Equal([$"1 {b} Reds", "2  "], Board());
        SignalBus.Get<UpdateFriendsLeaderboardSignal>().Invoke([]);
        late.SetResult(new() { [b] = null });
        game.Run(0.1);
        Assert.Equal(["1  "], Board());

        List<string> Board() =>
            [.. game.Get<ILeaderboardService>().GetLeaderboardPlayers("friends")!.Select(row => $"{row.Rank} {(row as FriendsLeaderBoardParticipantModel)!.HashedUserId} {row.TeamName}")];
    }

    [Fact]
    public void A_friend_from_the_network_carries_a_mark()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (avatar, friend) = (new FriendAvatar(200), Friend(new('a', 64), 20));
        UIContainer.Instance!.Owner.Add(avatar);
        foreach (var provider in (string[])["FB", "INNER"])
        {
            friend.FriendUserData!.RelationType = [provider];
            avatar.Show(friend, game.Get<IPlayerIconService>());
            Assert.Equal(provider == "FB", game.IsVisible("From a social network"));
        }
    }

    [Fact]
    public void Names_that_others_have_typed_arrive_clean()
    {
        var (typed, clean) = ($"\u202EBea{new string('!', 40)}", "Bea!!!!!!!!!!!!!");
        Assert.Equal(clean, JObject.FromObject(new { nickName = typed }).ToObject<FriendUserDataPayload>()!.NickName);
        Assert.Equal(clean, TeamsResponseParser.DisplayName(typed));
        Assert.Equal(clean, LeaderboardUserProfile.Of(new LeaderboardUserStateData { UserMetadata = JObject.FromObject(new { nickName = typed }) }).NickName);
    }

    [Fact]
    public void Teams_are_asked_for_in_batches_and_a_strange_answer_changes_nothing()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var lookup = game.Get<IFriendTeamLookup>();
        List<string> ids = [.. Enumerable.Range(0, 150).Select(number => $"{number:x64}")];
        game.Internet.Answer("team-leaderboard/players",
            $$$"""{"data":{"players":{"{{{ids[1].ToUpperInvariant()}}}":{"teamId":"t1","teamName":"Reds"},"{{{ids[2]}}}":null,"{{{ids[3]}}}":{"teamId":"t2","teamName":""} } } }""");
        var teams = game.Finish(lookup.FetchAsync(ids, CancellationToken.None));
        Assert.Equal((2, "Reds", null), (teams.Count, teams[ids[1]]!.TeamName, teams[ids[2]]));
        game.Internet.Forget("team-leaderboard/players");
        game.Internet.Answer("team-leaderboard/players", """{"players":[]}""");
        Assert.Throws<FormatException>(() => game.Finish(lookup.FetchAsync(ids, CancellationToken.None)));
    }

    private static FriendDataModel Friend(string hash, int score, string? team = null) =>
        new() { HashedUserId = hash, FriendUserData = new() { UserPayload = new() { TotalScore = score, TeamName = team } } };

    private sealed class Lookup : IFriendTeamLookup
    {
        public TaskCompletionSource<Dictionary<string, FriendTeamDetails?>> Answer { get; set; } = new();

        public Task<Dictionary<string, FriendTeamDetails?>> FetchAsync(IReadOnlyList<string> ids, CancellationToken token) => Answer.Task;
    }
}
