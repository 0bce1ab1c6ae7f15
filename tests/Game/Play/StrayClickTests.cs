using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play;

/// <summary>What the mouse does in a level, and clicks that were meant for something else.</summary>
public sealed class StrayClickTests
{
    private const int Coins = 5000;

    [Fact]
    public void Clicking_the_front_shooters_on_and_on_after_a_loss_buys_nothing()
    {
        using var game = InLevel(40);
        var front = Row(game, 0);
        Assert.NotEmpty(front);
        game.Run(0.5);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        for (var click = 0; click < 60; click++)
        {
            game.PressAt(front[click % front.Count]);
            game.Run(0.1);
        }

        Assert.Equal((Coins, PlayOnScreenLifeSystem.Name), (PlayerData.Coin, game.TopScreen));
        game.Press("PLAY_ON");
        Assert.Equal(Coins - 900, PlayerData.Coin);
    }

    [Theory, InlineData(0.1), InlineData(0.25), InlineData(0.4)]
    public void A_double_click_on_cancel_does_not_buy_the_booster_beneath(double pause)
    {
        using var game = InLevel(20);
        game.Press("Propeller");
        game.Run(1);
        var cancel = MiddleOf(game, "Cancel booster");
        game.PressAt(cancel);
        game.Run(pause);
        game.PressAt(cancel);
        game.Run(1);
        Assert.Equal(Coins, PlayerData.Coin);

        // The same place does sell something to who has seen it, and means it.
        game.Run(0.5);
        game.PressAt(cancel);
        game.Run(1);
        Assert.True(PlayerData.Coin < Coins);
    }

    [Fact]
    public void The_store_can_be_closed_if_the_first_lesson_comes_while_it_opens()
    {
        using var game = new TestGame { HasLessons = true };
        _ = game.BeginStart();
        game.RunUntil(() => game.IsRunning && game.IsInLevel && game.CanPress("Coins"));
        game.Press("Coins");
        game.RunUntil(() => game.IsVisible("TUTORIAL_FIRST_SHOOTER"));
        game.Run(1);
        game.Press("Close");
        game.Run(1);
        game.PressAt(Row(game, 0)[0]);
        game.RunUntil(() => game.IsVisible("TUTORIAL_NEXT_SHOOTER"));
    }

    [Fact]
    public void The_pointer_is_a_hand_over_shooters_that_can_be_sent()
    {
        using var game = InLevel(12);
        game.PointAt(Row(game, 0)[0]);
        Assert.True(Hover.ShowsHand);
        game.PointAt(Row(game, 1)[0]);
        Assert.False(Hover.ShowsHand);

        game.LoseLevel();
        game.PointAt(Row(game, 0)[0]);
        Assert.False(Hover.ShowsHand);
    }

    private static TestGame InLevel(int level)
    {
        var game = new TestGame { Level = level, Prepare = () => PlayerData.Coin = Coins }.Start();
        game.EnterLevel();
        game.Run(1);
        return game;
    }

    private static Vector2 MiddleOf(TestGame game, string name) => ((Element)game.Find(name)!).WorldRect.Center + Display.Size / 2;

    private static List<Vector2> Row(TestGame game, int row)
    {
        var view = game.Get<IVedevIvuveController>().LevelView!;
        return game.Get<IVedevIvuveController>().CurrentLevelState!.MachineQueue
            .Select(column => view.LevelCamera.WorldToScreen(view.MachinesView.GetView(column[row])!.Owner.WorldPosition))
            .Select(point => new Vector2(point.X, point.Y)).ToList();
    }
}
