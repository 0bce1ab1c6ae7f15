/*
 * Shows the expedition's pop-ups, its map and its stage strips, each without a run being played up
 * to them. A scene gets a game that has not started; Open starts a test expedition in it and
 * enters it, and the scene then asks the game for one controller and has it show its pop-up. These
 * show calls are not awaited, so the scene returns while its pop-up is still up. Two map scenes
 * first move the expedition to another chapter, and one scene lays out strips on the stage by
 * hand.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.WorldMap;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The pop-ups of an expedition, and its world map.</summary>
internal static class ExpeditionPopupScenes
{
    [PlayedScene("expedition/start")]
    private static void Invitation(TestGame game) => Open(game).Game.Get<IExpeditionStartEventPopupController>().ShowUntilClosedAsync().Forget();

    [PlayedScene("expedition/info")]
    private static void Info(TestGame game) => Open(game).Game.Get<IExpeditionInfoPopupController>().Show().Forget();

    [PlayedScene("expedition/stage-completed")]
    private static void StageCompleted(TestGame game) => Open(game).Game.Get<IExpeditionStageCompletePopupController>().ShowStageCompletePopup().Forget();

    /// <summary>
    /// The prize is made up here, a basic reward of 5000 and one blue pack, so no chapter has to be
    /// finished to win it.
    /// </summary>
    [PlayedScene("expedition/grand-prize")]
    private static void GrandPrize(TestGame game) => Open(game).Game.Get<IExpeditionGrandPrizePopupController>()
        .ShowPopupUntilClosed(new([GenericRewardConfigData.CreateBasic(5000), new GenericRewardPackData("pack_blue", 1)])).Forget();

    [PlayedScene("expedition/completed")]
    private static void EventCompleted(TestGame game) => Open(game).Game.Get<IExpeditionEventCompletedPopupController>().ShowPopupUntilClosed().Forget();

    [PlayedScene("expedition/ended")]
    private static void EventEnded(TestGame game) => Open(game).Game.Get<IExpeditionEndEventPopupController>().ShowEndEventPopup(default).Forget();

    [PlayedScene("expedition/curtain")]
    private static void Curtain(TestGame game) => Open(game).Game.Get<IExpeditionTransitionPopupController>().LoadAndShowPopup().Forget();

    [PlayedScene("expedition/chapter-completed")]
    private static void ChapterCompleted(TestGame game) => Open(game).Game.Get<IExpeditionChapterCompletedPopupController>().LoadAndShowPopup().Forget();

    [PlayedScene("expedition/chapter-transition")]
    private static void ChapterTransition(TestGame game) => Open(game).Game.Get<IExpeditionChapterTransitionPopupController>().LoadAndShowPopup().Forget();

    [PlayedScene("expedition/loading")]
    private static void Loading(TestGame game) => Open(game).Game.Get<IExpeditionLoadingPopupController>().LoadAndShowPopup().Forget();

    [PlayedScene("expedition/map")]
    private static void Map(TestGame game) => Open(game).Game.Get<IExpeditionWorldMapPopupController>().ShowPopupUntilClosed(chapterCompleteMode: false).Forget();

    /// <summary>
    /// Differs from the map-travel scene only in chapterCompleteMode: both stand in chapter c2 when
    /// the map opens.
    /// </summary>
    [PlayedScene("expedition/map-unlocks")]
    private static void MapUnlocks(TestGame game)
    {
        // Has to come first, as it starts the game that the next lines ask for services. Its
        // result can be dropped, since the expedition works on this same game.
        Open(game);
        // Finish sees the change through before the map is asked for, so the map opens with c2
        // already current.
        game.Finish(game.Get<INonLinearExpeditionNetworkManager>().ChangeChapter("c2"));
        game.Get<IExpeditionWorldMapPopupController>().ShowPopupUntilClosed(chapterCompleteMode: true).Forget();
    }

    [PlayedScene("expedition/map-travel")]
    private static void MapTravel(TestGame game)
    {
        Open(game);
        game.Finish(game.Get<INonLinearExpeditionNetworkManager>().ChangeChapter("c2"));
        game.Get<IExpeditionWorldMapPopupController>().ShowPopupUntilClosed(chapterCompleteMode: false).Forget();
    }

    /// <summary>
    /// Opens the map as a screen by its name, not through the pop-up controller that the other map
    /// scenes use.
    /// </summary>
    [PlayedScene("expedition/map-page")]
    private static void MapPage(TestGame game) => Open(game).Game.Screens.OpenScreen(ExpeditionMapScreen.Name);

    [PlayedScene("expedition/stages")]
    private static void Stages(TestGame game)
    {
        Open(game);
        // Clears what entering the expedition opened, so that only the strips added below are
        // seen.
        game.Screens.CloseAllScreensNow();
        var column = new Column(60) { Inset = default };
        Engine.Scenes.Stage.Add(new Slot("Strips") { Inset = default, Content = [new Valley(), column] });
        List<IGenericRewardData> prize = [GenericRewardConfigData.CreateBasic(100)];
        // One prize list goes with each of the 5 stages, as four go with the 4 in the next call;
        // change the number and the list together. The same prize object stands in all places.
        Show(strip => strip.InitializeCurrentChapterStages(3, 5, [prize, prize, prize, prize, prize]));
        Show(strip => strip.InitializeIntroModeCurrentChapterStages(4, [prize, prize, prize, prize]));
        Show(strip => strip.InitializeUpcomingChapterStages(3));
        Show(strip => strip.InitializePassedChapterStages(5, includeChapterExitPath: true));

        // Adds one strip to the column for each call, so the strips stand in the order of the
        // calls above. The view gets its logger before the callback fills it.
        void Show(Func<ChapterStagesView, Task> show)
        {
            var strip = game.Services.Spawn("Expedition/Stages", column);
            ((Element)strip).MinSize = new(1000, 330);
            var view = strip.Get<ChapterStagesView>()!;
            view.Initialize(game.Get<IExpeditionLogger>());
            show(view).Forget();
        }
    }

    /// <summary>
    /// HasPopups is set before Start, and Enter follows it. The expedition is returned so that a
    /// scene can go on to its Game in a single expression.
    /// </summary>
    private static TestExpedition Open(TestGame game)
    {
        var expedition = new TestExpedition(game) { HasPopups = true }.Start();
        expedition.Enter();
        return expedition;
    }
}
