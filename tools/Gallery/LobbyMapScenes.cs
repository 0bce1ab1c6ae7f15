using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Banners;
using Oravine.Game.Home.Lobby.Map;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Lives;

namespace Oravine.Tools.Gallery;

/// <summary>The four lobbies, the pages beside them, and the carousel of offers.</summary>
internal static class LobbyMapScenes
{
    [PlayedScene("lobby/map")]
    private static void Map(TestGame game) => StartWithPictures(game, level: 27);

    /// <summary>Look at it between 0 and 2 seconds.</summary>
    [PlayedScene("lobby/map-moving")]
    private static void Moving(TestGame game)
    {
        Map(game);
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
    }

    [PlayedScene("lobby/map-without-pictures")]
    private static void WithoutPictures(TestGame game) => game.Start();

    [PlayedScene("lobby/map-last-levels")]
    private static void LastLevels(TestGame game) => StartWithPictures(game, level: 119);

    [PlayedScene("lobby/map-rounds")]
    private static void Rounds(TestGame game)
    {
        game.Level = 121;
        game.Start().Get<IContentBlockService>().EnterEGT();
    }

    [PlayedScene("lobby/older-map")]
    private static void OlderMap(TestGame game)
    {
        game.Toggles["vi_ui_revamp_lobby"] = false;
        Map(game);
    }

    [PlayedScene("lobby/legacy")]
    private static void Legacy(TestGame game)
    {
        (game.Level, game.Toggles["vi_ui_revamp_lobby"]) = (27, false);
        game.Start();
    }

    [PlayedScene("lobby/new")]
    private static void New(TestGame game)
    {
        game.Toggles["new_lobby"] = true;
        Legacy(game);
    }

    [PlayedScene("lobby/album")]
    private static void Album(TestGame game) => game.Start().PressWhenReady("TAB_ALBUM");

    [PlayedScene("lobby/golden-tiles")]
    private static void GoldenTiles(TestGame game) => game.Start().Screens.OpenScreen(GoldenTileExplanationPopUp.Name);

    [PlayedScene("lobby/banners")]
    private static void Banners(TestGame game)
    {
        game.Toggles[BannerConst.CarouselToggleKey] = true;
        game.Start();
        while (LifeSystemData.CurrentLifeCount > 0)
            LifeSystemData.LooseLife();
        game.Screens.OpenScreen(NoLifesleftPopupScreen.Name);
    }

    [PlayedScene("lobby/banners-after-a-loss")]
    private static void BannersAfterLoss(TestGame game)
    {
        game.Toggles[BannerConst.CarouselToggleKey] = game.Toggles["are_you_sure_new_logic"] = true;
        game.Start().LoseLevel();
    }

    [PlayedScene("lobby/regular-board")]
    private static void RegularBoard(TestGame game)
    {
        game.Toggles["new_board_ui"] = false;
        game.Start().EnterLevel();
    }

    private static void StartWithPictures(TestGame game, int level)
    {
        (game.Level, game.HasPreviews) = (level, true);
        game.Start().RunUntil(() => game.Get<ILobbyMapAssetsController>().IsSpriteLoaded(level + 4));
    }
}
