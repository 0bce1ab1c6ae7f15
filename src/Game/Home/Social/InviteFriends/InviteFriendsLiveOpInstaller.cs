/*
 * Registers the invitation feature's services with the root container, from the two event
 * registries and the controller to the tutorial steps. Classes that are asked for by their own
 * type are bound with themselves, the others only by their interfaces.
 */
using Oravine.Game.Home.Social.InviteFriends.Backend;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Home.Social.InviteFriends.LiveOps;
using Oravine.Game.Home.Social.InviteFriends.Opening;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends;

[RootInstaller]
public sealed class InviteFriendsLiveOpInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PermanentInviteFriendsLiveOpRegistry>().AsInterfaces();
        bind.Single<InviteFriendsBonusLiveOpRegistry>().AsInterfaces();
        // One instance has to answer for all its interfaces, since the merged data that the events
        // write and the pop-ups read lives in its fields.
        bind.Single<InviteFriendsController>().AsInterfaces();
        bind.Single<InviteFriendsTriggerListener>().AsInterfaces();
        // Shared by the events, which start downloads, and the controller, which asks for the
        // finished pop-ups; separate instances would not see each other's handlers.
        bind.Single<InviteFriendsAssetService>().AsInterfaces();
        bind.Single<InviteFriendsManualOpenService>().AsInterfacesAndSelf();
        bind.Single<InviteFriendsAcknowledgeService>().AsInterfaces();
        bind.Single<LiveOpModelProvider<InviteFriendsLocalModel>>().AsInterfaces();
        bind.Single<InviteFriendsRewardClaimService>().AsInterfaces();
        bind.Single<InviteFriendsDeeplinkService>().AsInterfacesAndSelf();
        bind.Single<InviteFriendsDeepLinkModel>();
        // The controller takes this class itself and not an interface, so it needs the binding to
        // self.
        bind.Single<InviteFriendsGoalLevelProvider>().AsInterfacesAndSelf();
        bind.Single<InviteFriendsAnalyticsService>().AsInterfaces();
        bind.Single<InviteFriendsParameters>().AsInterfaces();
        bind.Single<InviteFriendsServerStateService>().AsInterfaces();
        bind.Single<AutomaticPopupShowChecker>().AsInterfacesAndSelf();
        bind.Single<InviteFriendsLiveOpTimeCounterProvider>().AsInterfacesAndSelf();
        bind.Single<InviteFriendsTutorialFlowService>();
        bind.Single<TutorialFlowController<InviteFriendsTutorialFlowService>>();
        bind.Single<InviteeWelcomeStep>().AsInterfaces();
        bind.Single<InviteFriendsStep>().AsInterfaces();
    }
}
