using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Social.Friends;

/// <summary>The player wants to invite somebody: with which kind of dialog.</summary>
public sealed class OpenInviteFriendsDialogSignal : Signal<string>;
