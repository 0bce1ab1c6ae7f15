/*
 * Plays the expedition with the game's own input and services, at level 50 on a fixed date. Most
 * scenes go through Enter and then add one press, drag, signal or call. The two lessons don't use
 * Enter, because their switch must be in the calendar before the game starts, and the second
 * lesson goes on from where the first one ends.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>What the shipped expedition opens over its map.</summary>
internal static class ExpeditionRunScenes
{
    [PlayedScene("expedition/run-lesson")]
    private static void FirstLesson(TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        // Edited before Start, so the switch is there the first time the game reads the calendar.
        game.Backend.Edit("calendar", calendar => calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = true);
        game.Start();
        game.RunUntil(() => game.IsVisible("Expedition lesson"));
        game.PressWhenReady("Expedition badge");
        // Ends the scene only when the state is idle again, which is also where the second lesson
        // picks up.
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE);
    }

    [PlayedScene("expedition/run-lesson-obstacle")]
    private static void SecondLesson(TestGame game)
    {
        FirstLesson(game);
        game.RunUntil(() => game.IsVisible("Expedition lesson"));
        game.Run(1);
        game.PressAt(40, 40);
        // The lesson was already visible before the press, so waiting for it alone could end at
        // once; the tooltip is what marks the next step.
        game.RunUntil(() => game.IsVisible("Tooltip") && game.IsVisible("Expedition lesson"));
    }

    [PlayedScene("expedition/run-away")]
    private static void CameraAway(TestGame game)
    {
        Enter(game);
        game.Drag(new Vector2(560, 1500), new(300, 1300), 0.3);
    }

    [PlayedScene("expedition/run-time")]
    private static void TimeHint(TestGame game)
    {
        Enter(game);
        game.Press("Time");
    }

    /// <summary>What rises out of a treasure.</summary>
    [PlayedScene("expedition/run-treasure")]
    private static void Treasure(TestGame game)
    {
        Enter(game);
        // Plays the fly-up straight from the holder, with rewards made up here, so no treasure has
        // to be reached. The holder is looked up on the stage, so Enter must have run.
        Stage.Find<ExpeditionUiHolder>()!.PlayTreasureRewardFlyUpScenario(new([GenericRewardConfigData.CreateBasic(150), new GenericRewardPackData("pack_blue", 1)])).Forget();
    }

    [PlayedScene("expedition/run-map")]
    private static void WorldMap(TestGame game)
    {
        Enter(game);
        game.Get<IExpeditionWorldMapPopupController>().ShowPopupUntilClosed(chapterCompleteMode: false).Forget();
    }

    /// <summary>What a chapter asks for.</summary>
    [PlayedScene("expedition/run-tasks")]
    private static void Tasks(TestGame game)
    {
        Enter(game);
        var data = game.Get<IExpeditionDataProvider>();
        // The signal only asks for the opening, hence the wait for the Close button after it.
        SignalBus.Get<PromotionRequestToOpenSignal>().Invoke(data.GetChapterAchievementsInstanceId(data.CurrentChapterId)!, "gallery", SequenceKind.Expedition);
        game.RunUntil(() => game.IsVisible("Close"));
    }

    private static void Enter(TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        game.EnterExpedition();
    }
}
