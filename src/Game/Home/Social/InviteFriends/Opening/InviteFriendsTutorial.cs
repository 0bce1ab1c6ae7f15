/*
 * Decides whether the feature's tutorial is due, records that it has been seen and builds its
 * canvas. It is due while the feature is available, the unlock level is passed and the tutorials
 * model has no seen mark, so saving it ends it for the automatic pop-up too.
 */
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>The first meeting with the feature: its pop-up opens by itself, and a canvas shows where to find it again.</summary>
public sealed class InviteFriendsTutorialFlowService(IInviteFriendsService inviteFriendsService, TutorialsDataModel tutorialsDataModel) : TutorialFlowService
{
    public override bool IsTutorialActive(string tutorialId) =>
        inviteFriendsService.IsFeatureAvailable() && inviteFriendsService.IsUnlockLevelPassed() && !tutorialsDataModel.IsSeenFtue(InviteFriendsConst.InviteFriendsTutorialId);

    public override string[] GetTutorialIdList() => [InviteFriendsConst.InviteFriendsTutorialId];

    public override void SaveTutorialAsShown(string tutorialId)
    {
        // This mark is the one IsTutorialActive reads; the line after it adds the unlocked mark to
        // the same tutorial's metadata.
        tutorialsDataModel.SetFtueState(tutorialId, true);
        tutorialsDataModel.SetMetaData(tutorialId, InviteFriendsConst.UnlockedMark, true);
    }

    public void SaveTutorialAsShown() => SaveTutorialAsShown(InviteFriendsConst.InviteFriendsTutorialId);

    [Template(TutorialAssetMap.Folder + InviteFriendsConst.InviteFriendsTutorialId)]
    private static SceneObject Build() => TutorialCanvas.Build(
        "Invite friends tutorial",
        new CanvasStep(Text.Of("TUTORIAL_INVITE_FRIENDS"), SettingsScreenOpenButton.LobbyTarget) { Id = InviteFriendsConst.InviteFriendsTutorialId });
}
