using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Tools.Gallery;

/// <summary>What the menu, the settings and a profile show in games with more features than the shipped one.</summary>
internal static class AccountScenes
{
    [PlayedScene("accounts/menu-with-friends")]
    private static void Friends(TestGame game)
    {
        game.Toggles["invite_friends_general"] = true;
        game.Start().Get<TutorialsDataModel>().SetMetaData("InviteFriendsFtue", "is_feature_unlocked", true);
        game.PressWhenReady("Settings");
    }

    [PlayedScene("accounts/menu-with-partners")]
    private static void Partners(TestGame game)
    {
        game.Start().AnnouncePartners(hasButton: true);
        game.Get<ISettingsNotification>().SetNotificationMark(SettingsButton.InvitePartner, 2);
        game.PressWhenReady("Settings");
    }

    [PlayedScene("accounts/classic-sign-in")]
    private static void ClassicSignIn(TestGame game)
    {
        game.Toggles["new_menu"] = false;
        game.Backend.Edit("client-config", config => config["token_based_social_login"] = false);
        game.Start().PressWhenReady("Settings");
    }

    [PlayedScene("accounts/profile-with-team")]
    private static void ProfileWithTeam(TestGame game)
    {
        var header = game.Start().Get<IProfileHeaderDataProvider>().FromOtherPlayer("Tess", null, iconId: 3, frameIndex: 2, progress: 119, null);
        game.Get<IProfilePresenter>().Open(header with { TeamText = "Busy Bees", IsTeamClickable = true, EgtTrophiesText = "1,240" }, stats: null).Forget();
    }
}
