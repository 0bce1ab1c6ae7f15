using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>The player's friends, as the backend knows them.</summary>
public interface IFriendsService
{
    /// <summary>Shared by all who read it; empty until the backend has answered.</summary>
    IReadOnlyList<FriendDataModel> FriendsDataModels { get; }

    /// <summary>Null until the backend has answered.</summary>
    string? MyHashedUserId { get; }

    bool TryGetFriend(string? hash, [NotNullWhen(true)] out FriendDataModel? friend);
}
