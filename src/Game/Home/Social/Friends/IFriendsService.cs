using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>The player's friends.</summary>
public interface IFriendsService
{
    IReadOnlyList<FriendDataModel> FriendsDataModels { get; }

    string? MyHashedUserId { get; }

    bool TryGetFriend(string? hash, [NotNullWhen(true)] out FriendDataModel? friend);
}

/// <summary>Knows who the player is. Nothing fetches friends yet, so there are none.</summary>
public sealed class FriendsService(IUserInfo user) : IFriendsService
{
    public IReadOnlyList<FriendDataModel> FriendsDataModels { get; } = [];

    public string? MyHashedUserId => user.UserIdHash;

    public bool TryGetFriend(string? hash, [NotNullWhen(true)] out FriendDataModel? friend) =>
        (friend = FriendsDataModels.FirstOrDefault(each => each.HashedUserId == hash)) != null;
}

[RootInstaller]
public sealed class FriendsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<FriendsService>().AsInterfaces().UnlessBound();
}
