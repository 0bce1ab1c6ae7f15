using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>Knows whether the main pop-up has a reason to open by itself.</summary>
public sealed class AutomaticPopupShowChecker(IInviteFriendsService inviteFriendsService, InviteFriendsTutorialFlowService tutorialFlowService) : IListener
{
    private bool _isInviteeWelcomeMetPopupJustShown;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LobbyReturnActionsEndSignal>(), DisableInviteeWelcomeMetPopupShown)
        .On(SignalBus.Get<WelcomeManagerEndSignal>(), DisableInviteeWelcomeMetPopupShown);

    public bool ShouldShowInviteFriendsPopupAutomatically() =>
        inviteFriendsService.IsThereUnclaimedFriend() || inviteFriendsService.IsThereUnclaimedFacebookFriend()
        || tutorialFlowService.IsTutorialActive(InviteFriendsConst.InviteFriendsTutorialId) || _isInviteeWelcomeMetPopupJustShown;

    /// <summary>The player has just got the gift of the invited; until the lobby is done, the invitations may follow.</summary>
    public void SetInviteeWelcomeMetPopupShown() => _isInviteeWelcomeMetPopupJustShown = true;

    public void DisableInviteeWelcomeMetPopupShown() => _isInviteeWelcomeMetPopupJustShown = false;
}
