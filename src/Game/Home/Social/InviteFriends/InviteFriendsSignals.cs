using Oravine.Game.Base.Common;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>What both events say together was built anew.</summary>
public sealed class InviteFriendsCommonDataUpdatedSignal : Signal<InviteFriendsCommonData>;

/// <summary>The backend has sent how far the player's invitations have come.</summary>
public sealed class InviteFriendsServerStateDataUpdateSignal : Signal<InviteFriendsServerStateData>;

/// <summary>What the device has shown of the progress has changed.</summary>
public sealed class OnInviteFriendsStateDataChanged : Signal;

/// <summary>The event with more rewards was activated.</summary>
public sealed class InviteFriendsSpecialEventActivatedSignal : Signal;

/// <summary>The event with more rewards is over.</summary>
public sealed class InviteFriendsSpecialEventEndedSignal : Signal;
