using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Interface.Screens;

namespace Oravine.Harness;

/// <summary>The shipped daily puzzle, by its real buttons.</summary>
public static class TestDailyPuzzle
{
    /// <summary>Lets the backend count days of the latest month, in this order, without playing them.</summary>
    public static void WinDays(this TestGame game, params IEnumerable<int> days)
    {
        var (controller, wins) = (game.Get<IDailyPuzzleController>(), game.Get<UnsentWins>());
        var month = controller.DailyPuzzleLiveOps.Values.MaxBy(month => month.StartingMonth)!;
        foreach (var day in days)
            wins.Add(month, day);
        wins.SendAgain([month]);
        game.Settle();
    }

    public static void PlayChosenDay(this TestGame game)
    {
        game.Press("Play day");
        game.RunUntil(() => game.IsInLevel && !UIContainer.Instance!.Curtain.BlocksInput);
    }

    /// <summary>Takes the chest of a milestone that was reached since the page was last open.</summary>
    public static void TakeChest(this TestGame game)
    {
        game.PressWhenReady("CLAIM");
        game.Run(4);
    }

    public static void OpenDailyPage(this TestGame game)
    {
        game.PressWhenReady("TAB_DAILY");
        game.Run(1);
    }
}
