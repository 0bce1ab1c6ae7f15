using Oravine.Game.Base.Common;
using Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>The main pop-up has opened, and begins its story with this job.</summary>
public sealed class InviteFriendsPopupImpressionSignal : Signal<InviteFriendsPopupImpressionSignal.Parameters>
{
    public sealed record Parameters(IInviteFriendsPopupJob? Job, InviteFriendsMainPopupData MainPopupData);
}

/// <summary>The story shows friends who have joined.</summary>
public sealed class InviteFriendsAddedAnimationSignal : Signal<InviteFriendsAddedAnimationSignal.Parameters>
{
    public sealed record Parameters(InviteFriendsMainPopupData MainPopupData);
}

/// <summary>The story shows a mission as complete; once for each.</summary>
public sealed class InviteFriendsMissionCompletedSignal : Signal<InviteFriendsMissionCompletedSignal.Parameters>
{
    public sealed record Parameters(InviteFriendsMainPopupData MainPopupData, int completedMissionIndex);
}

/// <summary>"X", "generic_invite", "facebook_login" or "facebook_invite" was pressed in the main pop-up.</summary>
public sealed class InviteFriendsPopupClickedSignal : Signal<InviteFriendsPopupClickedSignal.Parameters>
{
    public sealed record Parameters(IInviteFriendsPopupJob? Job, string ButtonType, InviteFriendsMainPopupData MainPopupData);
}

public sealed class InviteFriendsPopupClosedSignal : Signal<InviteFriendsPopupClosedSignal.Parameters>
{
    public sealed record Parameters(IInviteFriendsPopupJob? Job, InviteFriendsMainPopupData MainPopupData);
}

/// <summary>An invited player is told of the challenge, or that it is met.</summary>
public sealed class InviteFriendsWelcomeChallengeImpressionSignal : Signal<InviteFriendsWelcomeChallengeImpressionSignal.Parameters>
{
    public sealed record Parameters(InviteFriendsWelcomeChallengeViewData MainPopupData);
}

/// <summary>"X", "Claim" or "Let's Go!" was pressed there.</summary>
public sealed class InviteFriendsWelcomeChallengeClickedSignal : Signal<InviteFriendsWelcomeChallengeClickedSignal.Parameters>
{
    public sealed record Parameters(string ButtonType, InviteFriendsWelcomeChallengeViewData MainPopupData);
}

public sealed class InviteFriendsWelcomeChallengeClosedSignal : Signal<InviteFriendsWelcomeChallengeClosedSignal.Parameters>
{
    public sealed record Parameters(InviteFriendsWelcomeChallengeViewData ViewData);
}

/// <summary>The link was handed on: "native", "facebook", or who has asked for it.</summary>
public sealed class InviteFriendsShareDialogOpenSignal : Signal<string>;

/// <summary>The player meets the feature: from which level on it is open.</summary>
public sealed class InviteFriendsUnlockLevelSignal : Signal<int>;

/// <summary>The step in which the player met the feature is over.</summary>
public sealed class InviteFriendsTutorialActionCompletedSignal : Signal;

/// <summary>True when the button asks for a sign-in, false when it shares.</summary>
public sealed class InviteFriendsFacebookButtonClickedSignal : Signal<bool>;
