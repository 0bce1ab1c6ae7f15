/*
 * Stages the collection screen and the level backgrounds for pictures. Scenes hand their levels to
 * one of two helpers: Open starts the game, moves the player's progress and then shows the screen,
 * while ShowBackground lays a single background over the started game. Rounds alone sets its state
 * through Prepare and stops at the start.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Collection;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Tools.Gallery;

/// <summary>The packs of levels, and their backgrounds.</summary>
internal static class CollectionScenes
{
    [PlayedScene("collection/claimable")]
    private static void Claimable(TestGame game) => Open(game, from: 15, to: 34);

    [PlayedScene("collection/end")]
    private static void End(TestGame game) => Open(game, from: 115, to: 121);

    [PlayedScene("collection/rounds")]
    private static void Rounds(TestGame game)
    {
        (game.Level, game.Prepare) = (121, () => PlayerData.Round = 3);
        game.Start();
    }

    [PlayedScene("collection/background-orchard")]
    private static void Orchard(TestGame game) => ShowBackground(game, 12);

    [PlayedScene("collection/background-snow")]
    private static void Snow(TestGame game) => ShowBackground(game, 95);

    [PlayedScene("collection/background-night")]
    private static void Night(TestGame game) => ShowBackground(game, 115);

    private static void Open(TestGame game, int from, int to)
    {
        game.Level = from;
        game.Start().Run(1);
        // Progress is one less than the level asked for, so 34 stores 33. It moves after the start
        // at the first level and before the screen opens.
        PlayerData.Progress = to - 1;
        game.Screens.OpenScreen(CollectionScreen.Name);
        game.Run(1);
        game.Settle();
    }

    private static void ShowBackground(TestGame game, int level)
    {
        game.Level = level;
        game.Start().Run(1);
        var background = game.Finish(game.Get<IContentBlockBackgroundController>().LoadBackgroundView()).Owner;
        // The assignment below evaluates its targets from left to right, so GetOrAdd has made the
        // canvas by the time Get looks for it.
        game.Get<IPopupService>().PopupsContainer!.Add(background);
        (background.GetOrAdd<Canvas>().OverrideSorting, background.Get<Canvas>()!.Layer, background.Active) = (true, SortingLayers.Popups, true);
    }
}
