using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class SuperBoosterTests
{
    [Fact]
    public void Won_levels_charge_it_and_a_charged_one_gives_a_slot_until_a_loss()
    {
        using var game = new TestGame { Level = 36, HasSuperBooster = true };
        game.Backend.Edit("game-config", config => config["viGameplayGameSettings"]!["viSuperBooster"]!["WinsRequired"] = 2);
        game.Start();
        game.EnterLevel();
        Assert.Equal((0, false), (Streak(game), game.Get<SuperBoosterInLevelService>().WasAppliedThisLevel));
        var usual = Capacity(game);
        WinAndGoHome(game);
        Assert.Equal(1, Streak(game));

        // Leaving a level costs nothing while it is being charged.
        game.EnterLevel();
        game.GoHome();
        game.Run(1);
        Assert.Equal(1, Streak(game));
        game.EnterLevel();
        WinAndGoHome(game);
        game.PressWhenReady("Great");
        game.Run(1);

        game.EnterLevel();
        Assert.Equal((usual + 1, true), (Capacity(game), game.Get<SuperBoosterInLevelService>().WasAppliedThisLevel));
        game.GoHome();
        game.Run(1);
        game.EnterLevel();
        Assert.Equal((usual, 0), (Capacity(game), Streak(game)));
    }

    private static int Streak(TestGame game) => game.Get<SuperboosterService>().GetAccumulationData().Streak;

    private static int Capacity(TestGame game) => game.Get<IVedevIvuveController>().CurrentLevelState!.CurrentHolderCapacity.Value;

    private static void WinAndGoHome(TestGame game)
    {
        game.WinLevel();
        game.PressWhenReady("CONTINUE");
        game.Run(3);
    }
}
