using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Teams.Service.Friends;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <inheritdoc cref="ITeamsFriendsProvider"/>
public sealed class TeamsFriendsProvider(IFriendsService friends) : ITeamsFriendsProvider
{
    public IEnumerable<string?> GetFriendIds() => friends.FriendsDataModels
        .Where(friend => !friend.IsPlayer && friend.HashedUserId != friends.MyHashedUserId)
        .Select(friend => friend.HashedUserId);
}
