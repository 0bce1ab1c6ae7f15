using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Harness;

/// <summary>Friends that a test or a scene names.</summary>
public sealed class TestFriends : IFriendsService
{
    public List<FriendDataModel> Friends { get; } = [];

    public IReadOnlyList<FriendDataModel> FriendsDataModels => Friends;

    public string? MyHashedUserId => QiroApplication.RootContainer.Resolve<IUserInfo>().UserIdHash;

    public void Add(string hash, string name) => Friends.Add(new() { HashedUserId = hash, FriendUserData = new() { UserPayload = new() { NickName = name, UserInternalAvatar = Friends.Count + 1 } } });

    public bool TryGetFriend(string? hash, [NotNullWhen(true)] out FriendDataModel? friend) => (friend = Friends.Find(each => each.HashedUserId == hash)) != null;

    /// <summary>Installs these friends, and an album that knows no teams.</summary>
    public void BindWithoutTeams(Container bind)
    {
        bind.Instance<IFriendsService>(this);
        bind.Instance(new CardsTeamServices(new(() => []), new(() => [])));
    }
}
