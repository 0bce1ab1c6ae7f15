using Oravine.Backend.Accounts;
using Oravine.Backend.Content;
using Oravine.Backend.Players;

namespace Oravine.Backend.Friends;

/// <summary>A made-up friend, as a designer describes them.</summary>
/// <param name="Ahead">How many levels they are ahead of the player when they meet; behind if it is negative.</param>
/// <param name="Pace">The levels that they win on an average day.</param>
internal sealed record MadeUpFriend(string Name, int Ahead, int Pace, int Avatar);

internal sealed class NetworkFriendsDocument(BackendOptions options) : Document<List<MadeUpFriend>>(options, "network-friends")
{
    protected override List<MadeUpFriend> Read(Member root) =>
    [
        .. root.Members().Select(friend =>
        {
            friend.AllowOnly("ahead", "pace", "avatar");
            return new MadeUpFriend(friend.Name, friend["ahead"].Whole(least: -1000), friend["pace"].Whole(least: 0), friend["avatar"].Whole(least: 0));
        }),
    ];
}

/// <summary>
/// Stands in for the friends that a player has in the social network. Whoever has signed in there gets made-up ones, who go on
/// winning levels by this backend's clock.
/// </summary>
internal sealed class NetworkFriends(
    NetworkFriendsDocument document, AccountStore accounts, MadeUpPlayers madeUp, PlayerProfiles profiles, Friendships friendships) : IService
{
    private const string Provider = "FB";

    public void AddMissing(string playerId)
    {
        var hash = AccountStore.HashOf(playerId);
        if (!accounts.HasAccountAt("facebook", playerId))
            return;

        foreach (var friend in document.Value)
        {
            var friendHash = AccountStore.HashOf($"made up: {friend.Name}, friend of {hash}");
            if (madeUp.Has(friendHash))
                continue;

            var level = Math.Max(1, profiles.Of(hash).Level + friend.Ahead);
            madeUp.Add(new(friendHash, friend.Name, level, Rounds: 0, friend.Pace, friend.Avatar));
            friendships.Keep(hash, friendHash, Provider);
        }
    }
}
