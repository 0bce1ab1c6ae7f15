using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Tools.Gallery;

/// <summary>The bingo game as the lobby opens it, in each of its states.</summary>
internal static class PicnicScenes
{
    /// <summary>All that the first card asks for.</summary>
    private static readonly string[] Laid =
    [
        "bread-1 lemonade-2 bakery-1 . bread-4", "bakery-2 bread-2 lemonade-1 . .", ". hamper . cool-box .", "lemonade-2 bakery-1 bread-2 . lemonade-5", ". . . bakery-3 .",
    ];

    [PlayedScene("picnic")]
    private static void Fresh(TestGame game) => Open(game);

    /// <summary>Some cells are filled, some could be, and a row is full.</summary>
    [PlayedScene("picnic/playing")]
    private static void Playing(TestGame game)
    {
        Open(game, Laid).Fill(4, 5, 6, 8);
        game.Run(2);
    }

    [PlayedScene("picnic/won")]
    private static void Won(TestGame game)
    {
        Open(game, Laid).Fill(Enumerable.Range(1, 9));
        game.RunUntil(() => game.CanPress("Next card"));
    }

    /// <summary>On the largest card a row is just won.</summary>
    [PlayedScene("picnic/last-card")]
    private static void LastCard(TestGame game)
    {
        Open(game, ["lemonade-2 bread-1 bakery-3 lemonade-1 bread-3", ". . . . .", ". hamper . cool-box .", ". . . . .", ". . . . ."], cards: [5]).Fill(1, 2, 4, 5, 3);
        game.Run(0.9);
    }

    [PlayedScene("picnic/prizes")]
    private static void Prizes(TestGame game) => OpenAndPress(game, "Prizes");

    [PlayedScene("picnic/rules")]
    private static void Rules(TestGame game) => OpenAndPress(game, "Game info");

    [PlayedScene("picnic/item")]
    private static void Item(TestGame game)
    {
        var visit = Open(game);
        game.PressAt(visit.PointOf(visit.Card.CurrentLevel.Cells[1]));
        game.Run(0.6);
    }

    [PlayedScene("picnic/producer")]
    private static void Producer(TestGame game)
    {
        var visit = Open(game);
        SignalBus.Get<ItemInfoClickedSignal>().Invoke(visit.Data.MergeGameEngineController.Query.GetProducerEntities()[0]);
        game.Run(0.6);
    }

    [PlayedScene("picnic/badge")]
    private static void Badge(TestGame game) => new PicnicVisit(game).Start();

    [PlayedScene("picnic/badge-lesson")]
    private static void BadgeLesson(TestGame game) => Teach(game);

    [PlayedScene("picnic/lesson")]
    private static void Lesson(TestGame game)
    {
        var visit = Teach(game);
        visit.Open();
        game.Run(1);
        game.PressAt(visit.PointOf(visit.Card.CurrentLevel.Cells[0]));
        game.Run(1);
    }

    [PlayedScene("picnic/choose")]
    private static void Choose(TestGame game)
    {
        var visit = Open(game, Laid);
        for (var tap = 0; tap < 2; tap++)
            game.PressAt(visit.PointOf(new BoardElementPosition(0, 1)));
        game.Run(0.5);
    }

    private static PicnicVisit Teach(TestGame game)
    {
        var visit = new PicnicVisit(game, hasLessons: true);
        visit.Start();
        game.Run(1);
        return visit;
    }

    private static PicnicVisit Open(TestGame game, string[]? rows = null, params int[] cards)
    {
        var visit = new PicnicVisit(game, rows, cards.Length > 0 ? cards : null, energy: 86);
        visit.Start();
        visit.Open();
        return visit;
    }

    private static void OpenAndPress(TestGame game, string button)
    {
        Open(game);
        game.Press(button);
        game.Run(0.6);
    }
}
