using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Community;
using Oravine.Game.Home.Profile.Editing;

namespace Oravine.Tools.Gallery;

/// <summary>A profile in its rarer states, the banners of hard levels and the invitation to the players' group.</summary>
internal static class ProfileScenes
{
    [PlayedScene("profile/team-locked")]
    private static void Locked(TestGame game)
    {
        var presenter = Open(game, header => header with { ShowLockedTeamButton = true, TeamUnlockLevel = 24 });
        presenter.ShowStatsError(presenter.OpenVersion);
    }

    [PlayedScene("profile/join-team")]
    private static void Join(TestGame game) => Open(game, header => header with { ShowJoinTeamButton = true });

    [PlayedScene("profile/locked-items")]
    private static void LockedItems(TestGame game)
    {
        game.Backend.Configure("""{ "avatarCosmetics": { "items": [{ "id": "avatar.icon.2", "type": "AvatarIcon" }] } }""");
        game.Start();
        ProfileEditOpener.Open();
    }

    [PlayedScene("profile/signed-in")]
    private static void SignedIn(TestGame game)
    {
        game.Start();
        ProfileEditOpener.Open();
        game.PressWhenReady("SIGN_IN_WITH");
    }

    [PlayedScene("profile/community")]
    private static void Community(TestGame game) =>
        game.Start().Screens.OpenScreen(FBCommunityPopUp.Name, new FBCommunityPopUpArguments(CommunityPopUpOpenLocation.SessionStart, null));

    [PlayedScene("social-proof/hard")]
    private static void Hard(TestGame game) => Enter(game, level: 30);

    [PlayedScene("social-proof/super-hard")]
    private static void SuperHard(TestGame game) => Enter(game, level: 55);

    [PlayedScene("social-proof/expert")]
    private static void Expert(TestGame game) => Enter(game, level: 27);

    private static IProfilePresenter Open(TestGame game, Func<ProfileHeaderData, ProfileHeaderData> change)
    {
        var presenter = game.Start().Get<IProfilePresenter>();
        game.Finish(presenter.Open(change(game.Get<IProfileHeaderDataProvider>().GetLocalPlayer()), stats: null));
        return presenter;
    }

    private static void Enter(TestGame game, int level)
    {
        (game.Level, game.Toggles["social_proof_enabled"]) = (level, true);
        game.Start().EnterLevel();
        game.RunUntil(() => game.IsVisible("Social proof banner"));
    }
}
