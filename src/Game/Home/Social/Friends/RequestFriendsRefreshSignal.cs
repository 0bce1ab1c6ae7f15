using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>Asks for the list of friends to be fetched again.</summary>
public sealed class RequestFriendsRefreshSignal : Signal;
