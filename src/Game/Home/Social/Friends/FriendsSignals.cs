using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>Asks for the list of friends to be fetched again.</summary>
public sealed class RequestFriendsRefreshSignal : Signal;

/// <summary>The backend has sent the list of friends, which the friends' board may still shorten.</summary>
public sealed class UpdateFriendsLeaderboardSignal : Signal<List<FriendDataModel>>;
