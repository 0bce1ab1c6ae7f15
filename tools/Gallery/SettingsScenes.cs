using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Home.Profile.Rewards;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>Screens as a player meets them: opened by the running services in front of the lobby.</summary>
internal static class SettingsScenes
{
    [Template("opened/settings")]
    private static SceneObject Settings() => Open("SettingsPopUpLifeSystem");

    /// <summary>With a backend that knows social accounts.</summary>
    [PlayedScene("opened/settings-accounts")]
    private static void Accounts(TestGame game) => WithAccounts(game, () => Open("SettingsPopUpLifeSystem"));

    /// <summary>On a device that shows notifications, in a country with privacy choices.</summary>
    [PlayedScene("opened/settings-full")]
    private static void Full(TestGame game) => WithAllChoices(game).Start().Screens.OpenScreen("SettingsPopUpV3");

    /// <summary>All that settings can ever hold.</summary>
    [PlayedScene("opened/settings-everything")]
    private static void Everything(TestGame game) => WithAccounts(WithAllChoices(game), () => Open("SettingsPopupInviteFriends"));

    [Template("opened/daily-error")]
    private static SceneObject DailyError() =>
        Open("GeneralErrorPopUp", arguments: new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.DailyPuzzle));

    [PlayedScene("opened/menu")]
    private static void Menu(TestGame game) => WithAccounts(game, () => Open("HamburgerMenuPopup"));

    [Template("opened/pause")]
    private static SceneObject Pause() => Open("SettingsPopupInLevel");

    [Template("opened/profile")]
    private static SceneObject Profile()
    {
        var scene = Open(null);
        scene.Add(new Later(() =>
        {
            var game = QiroApplication.RootContainer;
            var stats = game.Resolve<IUserStatsStore>();
            foreach (var (name, value) in UserStatsConst.AllStats.Zip([38, 1274, 21, 0, 3, 412, 2, 187, 12_430]))
                stats.Report(UserStatsConst.EgtStats.Contains(name) ? UserStatsConst.EgtCategory : UserStatsConst.GeneralCategory, name, value);
            game.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["vi_profile_popup"] = true }, null);
            game.Resolve<IProfileDisplayService>().OpenProfilePopup(game.Resolve<IUserInfo>().UserIdHash);
        }, 0.1f));
        return scene;
    }

    [Template("opened/new-badge")]
    private static SceneObject NewBadge()
    {
        var scene = Open(null);
        scene.Add(new Later(() => QiroApplication.RootContainer.Resolve<IPopupService>().ShowAsync<ICosmeticItemConfig>(
            new AddressableAsset(CosmeticRewardPopupView.Asset), new CosmeticItemConfig { id = "avatar.badge.crown", type = CosmeticType.AvatarBadge }).Forget(), 0.1f));
        return scene;
    }

    /// <summary>The same badge on its way from there to the player's picture.</summary>
    [Template("opened/new-badge-collected")]
    private static SceneObject CollectedBadge()
    {
        var scene = LevelScenes.InGame(() =>
        {
            QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
            QiroApplication.RootContainer.Resolve<ICosmeticsService>().TryGrant("avatar.badge.crown", null, null);
        });
        scene.Add(new Later(() => Stage.FindAll<Button>().First(button => button.Name == "CONTINUE").OnPointerClick(new()), 1.2f));
        return scene;
    }

    /// <summary>A player who chooses a name for the first time.</summary>
    [Template("opened/profile-new")]
    private static SceneObject NewProfile() => Open(EnterCredentialsPopUp.Name, isDressed: false);

    [Template("opened/profile-faces")]
    private static SceneObject Faces() => EditProfile();

    /// <summary>Where players may bring name and picture from their social account.</summary>
    [PlayedScene("opened/profile-social")]
    private static void Social(TestGame game)
    {
        game.Toggles["social_profile_enabled"] = game.Toggles["edit_profile_fb_login"] = true;
        WithAccounts(game, () => Open(null));
        ProfileEditOpener.Open();
    }

    [Template("opened/profile-frames")]
    private static SceneObject Frames() => EditProfile("PROFILE_FRAMES");

    [Template("opened/profile-badges")]
    private static SceneObject Badges() => EditProfile("PROFILE_BADGES");

    [PlayedScene("opened/profile-name")]
    private static void NameStyles(TestGame game)
    {
        game.Bind = new TestPerks("goldenFrameAndName").BindTo;
        game.Start();
        Stage.Add(EditProfile("PROFILE_NAME_STYLE"));
    }

    private static void WithAccounts(TestGame game, Func<SceneObject> build)
    {
        game.Backend.Edit("client-config", config => (config["token_based_social_login"], config["google_play_login"]) = (true, true));
        game.Start();
        Stage.Add(build());
    }

    private static SceneObject EditProfile(string? tab = null)
    {
        var scene = Open(EnterCredentialsPopUp.Name, arguments: new EnterCredentialsPopUpArguments(isInitializedCredentials: true));
        if (tab != null)
            scene.Add(new Later(() => Stage.FindAll<Button>().First(button => button.Name == tab).OnPointerClick(new()), 0.5f));
        return scene;
    }

    private static TestGame WithAllChoices(TestGame game)
    {
        game.Toggles["onesignal_push_notifications"] = true;
        game.Defaults["clientCCPASettings"] = "true";
        return game;
    }

    private static SceneObject Open(string? screen, ScreenArguments? arguments = null, bool isDressed = true) =>
        new Slot("Opened") { Inset = default, Content = [new Opens(screen, arguments, isDressed)] };

    private sealed class Opens(string? screen, ScreenArguments? arguments, bool isDressed) : Component
    {
        protected override void OnCreate()
        {
            var services = QiroApplication.RootContainer;
            if (isDressed)
                AvatarScenes.DressPlayer();
            services.Resolve<EnvironmentManager>().ReturnToLobbyNow();
            if (screen != null)
                UIContainer.Instance!.ScreenManager.OpenScreen(screen, arguments);
        }
    }
}
