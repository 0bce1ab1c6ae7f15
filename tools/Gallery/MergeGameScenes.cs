using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Harness.Merge;

namespace Oravine.Tools.Gallery;

/// <summary>The merge games as the lobby opens them, and what opens from their pages.</summary>
internal static class MergeGameScenes
{
    [PlayedScene("merge-games/orchard")]
    private static void Orchard(TestGame game) => Open(game, MergeGameVisit.Orchard);

    [PlayedScene("merge-games/workshop")]
    private static void Workshop(TestGame game) => Open(game, MergeGameVisit.Workshop);

    [PlayedScene("merge-games/badge")]
    private static void Badge(TestGame game) => new MergeGameVisit(game, MergeGameVisit.Orchard).Start();

    [PlayedScene("merge-games/rules")]
    private static void Rules(TestGame game)
    {
        Open(game, MergeGameVisit.Workshop);
        game.Press("Game info");
        game.Run(0.6);
    }

    [PlayedScene("merge-games/rewards")]
    private static void Rewards(TestGame game)
    {
        Play(game, MergeGameVisit.Orchard, orders: 4);
        game.Press("Reward map");
        game.Run(1);
        game.Press("Claim reward");
        game.Run(1);
    }

    [PlayedScene("merge-games/item")]
    private static void Item(TestGame game)
    {
        var visit = Open(game, MergeGameVisit.Orchard);
        SignalBus.Get<ItemInfoClickedSignal>().Invoke(visit.Data.MergeGameEngineController.Query.GetFirstItemEntity(item => item is { hasItemId: true, itemId.Id: "orchard-5" })!);
        game.Run(0.6);
    }

    [PlayedScene("merge-games/orchard/playing")]
    private static void Playing(TestGame game) => Play(game, MergeGameVisit.Orchard, orders: 5);

    [PlayedScene("merge-games/workshop/opening")]
    private static void Opening(TestGame game)
    {
        var visit = Play(game, MergeGameVisit.Workshop, orders: 3);
        game.RunUntil(() => visit.Page.IsClosed || game.Find("Flying key") != null);
        game.Run(0.8);
    }

    [PlayedScene("merge-games/lesson")]
    private static void Lesson(TestGame game)
    {
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard, hasLessons: true);
        foreach (var control in (string[])[visit.Icon, "Main producer"])
        {
            if (!game.IsRunning)
                game.Start();
            game.RunUntil(() => Stage.Find<LobbyTutorialCanvas>() != null);
            game.Run(1);
            game.PressWhenReady(control);
            game.Run(1);
        }

        game.RunUntil(() => Stage.Find<LobbyTutorialCanvas>() != null);
        game.Run(1);
    }

    /// <summary>Plays until so many orders are completed.</summary>
    private static MergeGameVisit Play(TestGame game, string name, int orders)
    {
        var visit = Open(game, name);
        while (visit.Data.OrdersController.CompletedOrders.Count < orders && visit.MakeMove())
            game.Run(0.3);
        return visit;
    }

    private static MergeGameVisit Open(TestGame game, string name)
    {
        var visit = new MergeGameVisit(game, name, entry => HittingGame.Settings(entry)["initialCurrency"] = 86);
        visit.Start();
        visit.Open();
        return visit;
    }
}
